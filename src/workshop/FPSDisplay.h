// How long frames take, in the upper left corner of the screen. Any scene may carry it.
#pragma once

#include "engine/draw/Label.h"

class FPSDisplay final : public Component {
 public:
  DESCRIBED(FPSDisplay, Component)

  float deltaTime = 0;  // seconds, smoothed

  static std::string textFor(float deltaTime);

  void onCreated() override;
  void onFrame() override;

 private:
  Ref<Label> label;
};
