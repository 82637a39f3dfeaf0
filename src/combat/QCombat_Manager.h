// The fight that is going on.
#pragma once

#include "combat/Comp_Systems.h"
#include "core/Data_StatsCombat.h"

namespace QCombat_Manager {

inline Ref<Comp_Systems> compSystem;
inline Ptr<Data_StatsCombat> statsCombat;  // what happened so far
inline float timeSession;                  // seconds since it began

}  // namespace QCombat_Manager
