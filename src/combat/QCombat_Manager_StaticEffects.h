// Rules that a lesson or a scripted fight suspends for a while.
#pragma once

#include "core/QData_Enum_Combat.h"
#include "engine/type/List.h"

namespace QCombat_Manager {

using QData_Enum::TypeEtatStaticCombat;

bool CheckStatisEffect(TypeEtatStaticCombat effect);
// These and no others from now on.
void ApplyStatisEffects(const List<TypeEtatStaticCombat>& effects);
void AddStaticEffect(TypeEtatStaticCombat effect);
void RemoveStaticEffect(TypeEtatStaticCombat effect);

}  // namespace QCombat_Manager
