// Small things that movements may call for, besides blows and throws.
#pragma once

#include "engine/anim/Animator.h"

// "events": [[0.3, "body.InstantiateObject", "effects/spark", 1]]: something that flies to who stands at place 1.
class QComp_AnimationEvent final : public Component {
 public:
  DESCRIBED(QComp_AnimationEvent, Component)
  Ref<Object> ptMagic;  // where it begins

  void InstantiateObject(std::string effect, int place);
};

// Slows the whole fight down, or hurries it, during a part of one movement.
class QCombatSystem_AnimationSpecialBehaviour final : public Component {
 public:
  DESCRIBED(QCombatSystem_AnimationSpecialBehaviour, Component)
  std::string state;
  Vec2 _activeInterval;  // parts of its length
  float CombatTimeScale = 1;

  void onLateFrame() override;
  void onDisabled() override { set(false); }

 private:
  void set(bool active);
  bool active = false;
  float before = 1;
};
