#include "heroes/QData_Warrior.h"

#include "heroes/Data_Skill.h"

FIELDS(QData_Warrior, hitCancelParam, aptitudes, skillAttakID, skillAttak, skillEnCours, mort, playerCombat,
       hitCancelDiviseur, regenChrono, regenBonus, superArmorMax, superArmorStunRecoveryTime, superArmorHitRecoveryTime,
       fxsUsed, HitBlockState)
