// Stands around a hero whose body has bones: where his hips are, and two auras of his own. Heroes of today have none;
// Comp_Heros lets their auras follow their feet.
#pragma once

#include "engine/object/Component.h"

class QCombatSystem_HeroContainerComp final : public Component {
 public:
  DESCRIBED(QCombatSystem_HeroContainerComp, Component)

  Vec3 GetBonesPosition() const;
  void ActivateDefense(bool activate);
  void ActivateAttack(bool activate);

 private:
  Ref<Object> HipsObject;
  float offsetY = 0;
  Ref<Object> fxDefenseAnimation, fxAttackAnimation;
};
