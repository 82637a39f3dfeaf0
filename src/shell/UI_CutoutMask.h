// A dark overlay with a hole in it.
#pragma once

#include "engine/draw/Image.h"

class UI_CutoutMask final : public Drawable {
 public:
  DESCRIBED(UI_CutoutMask, Drawable)

  Ref<Image> hole;  // Its box and picture are cut out. Without a picture, its whole box is.

  void draw(Painter& painter, Color tint) override;
};
