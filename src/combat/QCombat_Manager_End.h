// How a fight ends: who has won is decided here, once; the last window comes a few seconds later.
//
// A win is judged, paid and saved here too, before any window: stars into the player's, the fight's points into his
// score, also those that the board's fireworks add. So a phone that dies costs nothing, and windows only count up:
// `scoreCombat` holds what this fight has earned, until the next one begins.
#pragma once

#include "engine/task/Task.h"

struct Data_Heros;

namespace QCombat_Manager {

Task<> EndGame();
Task<> ShowEndCombatMenu();
// Pays and saves what was earned since the last time: the last gems may fall while the window is already there.
void PayOut();
// Takes away what a fight has left on the hero: guards, Force and the like.
void DropEffects(Data_Heros& hero);

}  // namespace QCombat_Manager
