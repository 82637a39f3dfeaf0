#include "engine/ui/Canvas.h"

#include "engine/draw/Screen.h"

FIELDS(Canvas, camera, reference, match)

void Canvas::fit() {
  onScreen = !camera;
  Box area = camera ? camera->view() : Box{{}, Screen::size()};
  Vec2 whole = area.size(), share{whole.x / reference.x, whole.y / reference.y};
  float unit = match <= 0 ? share.x : match >= 1 ? share.y : std::pow(share.x, 1 - match) * std::pow(share.y, match);
  if (!(unit > 0)) return;
  object().scale({unit, unit});
  object().extra({whole.x / unit, whole.y / unit});
  Vec3 now = object().worldPosition();
  Vec2 centre = area.centre();
  if ((centre - Vec2(now)).length() > 0.01f * unit) object().worldPosition({centre, now.z});
}
