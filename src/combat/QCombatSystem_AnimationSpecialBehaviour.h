// Slows the whole fight down, or hurries it, during a part of one movement.
#pragma once

#include "engine/object/Component.h"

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
