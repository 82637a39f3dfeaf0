#include "combat/QCombatSystem_HeroContainerComp.h"

#include "engine/ui/Parts.h"

FIELDS(QCombatSystem_HeroContainerComp, HipsObject, offsetY, fxDefenseAnimation, fxAttackAnimation)

Vec3 QCombatSystem_HeroContainerComp::GetBonesPosition() const {
  return (HipsObject ? *HipsObject : object()).worldPosition() + Vec3{0, offsetY};
}
void QCombatSystem_HeroContainerComp::ActivateDefense(bool activate) { show(fxDefenseAnimation, activate); }
void QCombatSystem_HeroContainerComp::ActivateAttack(bool activate) { show(fxAttackAnimation, activate); }
