// A line of one colour around all of a fighter, on the root of his body. He stands in front of it.
#pragma once

#include "engine/draw/Drawable.h"

class FighterOutline final : public Drawable {
 public:
  DESCRIBED(FighterOutline, Drawable)
  FighterOutline() { order = -100; }

  float thickness = 0;  // in the world

  void draw(Painter& painter, Color tint) override;
};
