#include "workshop/TestPanZoom.h"

#include "engine/Clock.h"
#include "engine/draw/Camera.h"
#include "engine/object/World.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(TestPanZoom, zoomOutMin, zoomOutMax, camSpeed, delay, (container, optional))

namespace {

bool mapIsHeld() {
  auto* map = theWorld().find<UI_WinContinent>();
  return map && map->disableCameraMove;
}

}  // namespace

void TestPanZoom::onStart() {
  cam = Camera::main();
  delayChrono = delay;
}

void TestPanZoom::onFrame() {
  if (!cam || mapIsHeld()) return;
  auto& input = theInput();
  if (input.pressed()) {
    touchStart = cam->toWorld(input.pointer());
    canMove = false;
  }
  auto& fingers = input.touches();
  if (fingers.size() == 2) {
    float now = (fingers[0].point - fingers[1].point).length();
    float before = (fingers[0].point - fingers[0].movement - fingers[1].point + fingers[1].movement).length();
    zoom((now - before) * 0.01f);
    canMove = false;
  } else {
    if (input.held()) {
      direction = touchStart - cam->toWorld(input.pointer());
      canMove = canMove || direction != Vec2();
    }
    if (canMove && (delayChrono -= theClock().delta()) > 0) {
      cam->object().worldPosition(cam->object().worldPosition() + Vec3(direction * (theClock().delta() * camSpeed)));
    } else if (canMove) {
      canMove = false;
      delayChrono = delay;
    }
  }
  keepInBounds();
}

bool TestPanZoom::onWheel(float lines) {
  if (!mapIsHeld()) zoom(lines);
  return true;
}

void TestPanZoom::zoom(float increment) {
  if (cam) cam->orthographicSize = std::clamp(cam->orthographicSize - increment, zoomOutMin, zoomOutMax);
}

void TestPanZoom::keepInBounds() {
  if (!container) return;
  Box view = cam->view(), all = container->bounds();
  auto shift = [](float low, float high, float least, float most) {
    return high > most ? most - high : low < least ? least - low : 0;
  };
  Vec2 by{shift(view.min.x, view.max.x, all.min.x, all.max.x), shift(view.min.y, view.max.y, all.min.y, all.max.y)};
  cam->object().worldPosition(cam->object().worldPosition() + Vec3(by));
}
