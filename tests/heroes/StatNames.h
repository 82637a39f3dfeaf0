// Short names for what tests of heroes ask for most.
#pragma once

#include "core/QData_Enum_Combat.h"

inline constexpr int health = +QData_Enum::StatsValName::HP, most = +QData_Enum::StatsValName::HPMax,
                     force = +QData_Enum::StatsValName::Force, defense = +QData_Enum::StatsValName::Defense;
