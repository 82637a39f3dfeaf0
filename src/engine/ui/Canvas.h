// The ground on which screens are built, in units of the same 720 x 1280 on every phone. It lies on the glass, in front
// of the world: what stands on it has its place in pixels as its place in the world. Or it fills what a camera sees.
// A higher order lies in front.
#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"

class Canvas final : public DrawGroup {
 public:
  DESCRIBED(Canvas, DrawGroup)

  Ref<Camera> camera;
  Vec2 reference = {720, 1280};
  float match = 0;  // Which side of the reference the screen keeps: 0 its width, 1 its height; or something between.

  // The length of one unit, in pixels or in the camera's world.
  float unit() const { return object().scale().x; }
  // Where a point of the screen lies for the things that stand on it.
  Vec2 toWorld(Vec2 pixel) const { return camera ? camera->toWorld(pixel) : pixel; }

  // Takes the present measures of the screen. Happens by itself in each frame.
  void fit();

  void onCreated() override { fit(); }
  void onEnabled() override { fit(); }
  void onBeforeDrawing() override { fit(); }
};
