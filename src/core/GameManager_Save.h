// Saving and loading, as the rest of the game asks for it.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/Ptr.h"

struct PlayerRunSave_Data;
struct QData_GameManager;
struct QData_SaveEvo;

namespace GameManager {

// Asks for a save, which follows in one of the next frames. None of the arguments counts.
void SavePartie(int numslotsave = 0, bool backup_save = false, int _attemptIdx = 0, bool prioritySave = false);

// Makes the player's save the live state: whether there was one, and whether it came from the very first format.
// Fails when there are saves but the game's data can't bring them to life; nothing is written in that run then.
Task<std::pair<bool, bool>> ChargerPartie(int numslotsave = 0);

// Another game of the same player takes the place of this one: from the cloud, or mended by the studio. It is brought up
// to date and saved.
Task<> PlayOnWith(Ptr<QData_GameManager> game);

// The last load found saves, and none of them was whole.
inline bool savesWereDamaged;

// What the files of this device hold: none when there is no save.
Task<Ptr<QData_GameManager>> ChargePartieLocaleTambour();

// Brings a save to life: a new state, with the save as its root. Throws when the game's data can't do it.
Task<Ptr<QData_GameManager>> CompleteData(Ptr<QData_SaveEvo> save);

// The player's profile; none while nobody keeps it.
Ptr<PlayerRunSave_Data> dataProfilPlayer();

}  // namespace GameManager
