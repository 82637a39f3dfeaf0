// Saving and loading, as the rest of the game asks for it.
#pragma once

namespace GameManager {

// Asks for a save, which follows in one of the next frames. Only `prioritySave` counts: it waits for no other save.
void SavePartie(int numslotsave = 0, bool backup_save = false, int _attemptIdx = 0, bool prioritySave = false);

}  // namespace GameManager
