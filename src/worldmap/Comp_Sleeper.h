// Somebody on the map who sleeps until a stage is won, and is awake from then on.
#pragma once

#include "engine/draw/SpriteRenderer.h"

class Comp_Sleeper final : public Component {
 public:
  DESCRIBED(Comp_Sleeper, Component)

  int IdContinent = 0, stage = 0;  // without a land it is the map's own
  Picture asleep, awake;

  void onEnabled() override;
};
