// How a save becomes the live game.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/Ptr.h"

struct QData_GameManager;
struct QData_SaveEvo;

namespace GameManager {

// Makes the player's save the live state: whether there was one, and whether it came from the very first format.
// Fails when there are saves but the game's data can't bring them to life; nothing is written in that run then.
Task<std::pair<bool, bool>> ChargerPartie(int numslotsave = 0);

// Another game of the same player takes the place of this one: from the cloud, or mended by the studio. It is brought
// up to date and saved.
Task<> PlayOnWith(Ptr<QData_GameManager> game);

// The last load found saves, and none of them was whole.
inline bool savesWereDamaged;

// What the files of this device hold: none when there is no save.
Task<Ptr<QData_GameManager>> ChargePartieLocaleTambour();

// Brings a save to life: a new state, with the save as its root. Throws when the game's data can't do it.
Task<Ptr<QData_GameManager>> CompleteData(Ptr<QData_SaveEvo> save);

}  // namespace GameManager
