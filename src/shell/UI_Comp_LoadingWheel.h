// A picture that turns while the player waits.
#pragma once

#include "engine/draw/Image.h"

class UI_Comp_LoadingWheel final : public Component {
 public:
  DESCRIBED(UI_Comp_LoadingWheel, Component)

  float rotationSpeed = -160;  // Degrees a second.
  Ref<Image> img_loadingWheel;

  void onFrame() override;
};
