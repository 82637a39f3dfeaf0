// A picture in the world: a fighter's arm, a gem, the ground. It stands on its pivot.
#pragma once

#include "engine/draw/Drawable.h"

class SpriteRenderer : public Drawable {
 public:
  DESCRIBED(SpriteRenderer, Drawable)
  // The length of one of the picture's units in the world.
  static constexpr float unit = 0.01f;

  Picture picture;
  Picture soon;  // What it may show from one frame to the next, as eyes that blink. It is read along.
  Vec2 size;     // In the world; that of the picture where it is 0.
  bool flipX = false, flipY = false;
  bool shines = false;  // Its white silhouette stands ready, too: a fighter that is struck can't wait for it.
  bool dozes = false;   // So does its grey copy: a board of gems falls asleep all at once.
  float grey = 0;
  Spread spread = Spread::Stretched;

  // The upright box around it in the world.
  Box bounds() const;

  void preload() const override;
  void draw(Painter& painter, Color tint) override;

 private:
  // In the picture's units, from the pivot.
  Box box() const;
  Matrix place() const;
};
