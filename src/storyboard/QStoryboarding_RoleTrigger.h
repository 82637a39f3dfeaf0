// Tells the scripted scenes what happens in a fight; their pages wait for it.
#pragma once

#include "core/QData_Enum_Story.h"

namespace QStoryboarding_RoleTrigger {

// No script is played yet, so nobody listens.
inline void TriggerEvent(QData_Enum::TipePageDeclencheur) {}

}  // namespace QStoryboarding_RoleTrigger
