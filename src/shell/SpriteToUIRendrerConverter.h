// Shows in the interface what a sprite of the world shows.
#pragma once

#include "engine/draw/Image.h"
#include "engine/draw/SpriteRenderer.h"

class SpriteToUIRendrerConverter final : public Component {
 public:
  DESCRIBED(SpriteToUIRendrerConverter, Component)

  Ref<SpriteRenderer> _spriteRenderer;
  Ref<Image> _image;

  void onFrame() override;
};
