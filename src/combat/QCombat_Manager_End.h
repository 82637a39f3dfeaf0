// How a fight ends: who has won is decided here, once; the last window comes a few seconds later.
#pragma once

#include "engine/task/Task.h"

namespace QCombat_Manager {

Task<> EndGame();
Task<> ShowEndCombatMenu();

}  // namespace QCombat_Manager
