// Counts the hits in a row, larger and warmer with each.
#pragma once

#include "engine/draw/Label.h"

class UI_hudHitCombo final : public Component {
 public:
  DESCRIBED(UI_hudHitCombo, Component)

  Ref<Label> textHitCombo;

  void onFrame() override;

 private:
  int shown = 0;
};
