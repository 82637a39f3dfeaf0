// A picture in the world: a fighter's arm, a gem, the ground. It stands on its pivot.
#pragma once

#include "engine/draw/Drawable.h"

class SpriteRenderer : public Drawable {
 public:
  DESCRIBED(SpriteRenderer, Drawable)
  // The length of one of the picture's units in the world.
  static constexpr float unit = 0.01f;

  Picture picture;
  Vec2 size;  // In the world; that of the picture where it is 0.
  bool flipX = false, flipY = false;
  float grey = 0;
  Spread spread = Spread::Stretched;

  // The upright box around it in the world.
  Box bounds() const;

  void preload() const override { picture.preload(); }
  void draw(Painter& painter, Color tint) override;

 private:
  // In the picture's units, from the pivot.
  Box box() const;
  Matrix place() const;
};
