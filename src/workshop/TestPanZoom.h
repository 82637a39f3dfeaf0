// A camera that a finger drags along, and that two fingers or the wheel bring closer; it never looks past the
// container.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Touchable.h"

class TestPanZoom final : public Touchable {
 public:
  DESCRIBED(TestPanZoom, Touchable)

  float zoomOutMin = 1, zoomOutMax = 8, camSpeed = 2.5f;
  float delay = 0.5f;  // seconds that a drag lasts
  Ref<SpriteRenderer> container;

  void zoom(float increment);

  void onStart() override;
  void onFrame() override;
  bool onWheel(float lines) override;
  std::optional<float> distance(Vec2) const override { return 0; }  // It feels the whole screen.

 private:
  void keepInBounds();

  Ref<Camera> cam;
  Vec2 touchStart, direction;
  bool canMove = false;
  float delayChrono = 0;
};
