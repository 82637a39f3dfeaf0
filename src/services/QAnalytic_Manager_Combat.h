// What there is to tell of a fight.
#pragma once

#include "services/QAnalytic_Manager.h"

namespace QAnalytic_Manager {

// Nobody looks at these milestones yet: the length of a fight, told in every frame, and epic stages that were won.
inline void EventDureeCombat(float /*seconds*/) {}
inline void EventCombatEpiqueGagne() {}

}  // namespace QAnalytic_Manager
