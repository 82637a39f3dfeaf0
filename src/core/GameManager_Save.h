// Saving, as the whole game asks for it. How a save comes back to life stands in save/GameManager_Load.h.
#pragma once

#include "engine/type/Ptr.h"

struct PlayerRunSave_Data;

namespace GameManager {

// Asks for a save, which follows in one of the next frames. None of the arguments counts.
void SavePartie(int numslotsave = 0, bool backup_save = false, int _attemptIdx = 0, bool prioritySave = false);

// The player's profile; none while nobody keeps it.
Ptr<PlayerRunSave_Data> dataProfilPlayer();

}  // namespace GameManager
