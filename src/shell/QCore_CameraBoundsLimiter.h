// Keeps what a camera shows inside the bounds of a picture: the land's edge, the ground of a fight.
#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"

class QCore_CameraBoundsLimiter : public Component {
 public:
  DESCRIBED(QCore_CameraBoundsLimiter, Component)

  Ref<Camera> camera;  // on the same object where none is set
  Ref<SpriteRenderer> limits;
  bool AutoSetBounds = false;  // corrects the camera itself, at the end of each frame

  // What has to be added to a position, or to a size, so that the view stays inside. Another picture may take the place
  // of `limits`; `side` widens it to both sides. With `both` a view that is too small grows, too.
  Vec2 ClampToBounds(Vec2 desired, const Ref<SpriteRenderer>& custom = nullptr, float side = 0) const;
  float ClampZoomToBounds(float zoom, const Ref<SpriteRenderer>& custom = nullptr, bool both = false,
                          float side = 0) const;

  void onStart() override;
  void onLateFrame() override;
};
