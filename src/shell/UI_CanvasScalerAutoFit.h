// Lets an interface made for 720 x 1280 fit every screen: narrow ones keep its width, wide ones its height.
#pragma once

#include "engine/ui/Canvas.h"

class UI_CanvasScalerAutoFit final : public Component {
 public:
  DESCRIBED(UI_CanvasScalerAutoFit, Component)

  Ref<Canvas> canvasScaler;  // That of its own object where none is named.
  float AspectRatio = 0;     // Of the screen, when it was last measured.

  void MatchRatio();

  void onCreated() override;
  void onEnabled() override { MatchRatio(); }
  void onFrame() override { MatchRatio(); }
};
