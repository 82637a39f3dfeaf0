// The words that open a fight. While they play the board takes no finger; when they are over, it does.
#pragma once

#include "engine/object/Component.h"

class Animator;

class UI_hudReadyGo final : public Component {
 public:
  DESCRIBED(UI_hudReadyGo, Component)

  Ref<Object> animHud;   // What plays; it has an animator.
  float delayAfter = 0;  // Seconds that the board still waits when the animation is over.
  bool isFinish = false;

  void onCreated() override;
  void onFrame() override;

 private:
  float chronoDelayAfter = 0;
};
