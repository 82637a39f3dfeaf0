#include "shell/QInput.h"

#include <limits>

#include "engine/Clock.h"
#include "engine/draw/Camera.h"
#include "engine/input/Touchable.h"

namespace {

Ref<Object> hit(const Ref<Camera>& camera, Vec2 pixel) {
  Touchable* found = camera ? Touchable::seenBy(*camera, pixel) : nullptr;
  return found ? &found->object() : nullptr;
}

void resolve(Vec2 pixel) {
  using namespace QInput;
  touchObject = nullptr;
  if (theInput().selected()) return;  // The touch belongs to a control.
  for (auto& camera : {mainCamera, secondCamera}) {
    if (!camera) continue;
    touchPos2D = camera->toWorld(pixel);
    if ((touchObject = hit(camera, pixel))) return;
  }
}

int playingFinger = 0;
double playsSince = 0;

}  // namespace

void QInput::Init() {
  if (!mainCamera) mainCamera = Camera::main();
}

void QInput::Update() {
  if (!mainCamera && !secondCamera) return;
  isTouchDown = isTouch = isTouchUp = false;
  auto& touches = theInput().touches();
  if (touches.size() != 1) return;
  const Touch& touch = touches[0];
  isTouchDown = touch.phase == TouchPhase::Began;
  isTouch = touch.phase == TouchPhase::Moved || touch.phase == TouchPhase::Stationary;
  isTouchUp = touch.phase == TouchPhase::Ended;
  if (isTouchDown || isTouch) resolve(touch.point);
  if (mainCamera) touchPos2D = mainCamera->toWorld(touch.point);
}

const Touch* QInput::player() {
  constexpr double resting = 0.5;
  auto& touches = theInput().touches();
  auto plays = [](const Touch& touch) { return touch.finger == playingFinger; };
  double now = theClock().realNow();
  // Who thinks with a finger on a gem loses it only to one that touches something, too.
  auto takesOver = [&](const Touch& touch) { return now - playsSince > resting && hit(mainCamera, touch.point); };
  for (const Touch& touch : touches)
    if (touch.phase == TouchPhase::Began &&
        (plays(touch) || std::none_of(touches.begin(), touches.end(), plays) || takesOver(touch)))
      playingFinger = touch.finger, playsSince = now;
  auto found = std::find_if(touches.begin(), touches.end(), plays);
  return found == touches.end() ? nullptr : &*found;
}

void QInput::letOthersPlay() { playsSince = std::numeric_limits<double>::lowest(); }

void QInput::Update3D() {
  if (!mainCamera) return;
  const Touch* first = player();
  if (!first) {
    // Told once more after the finger has gone, so that nobody keeps hold of anything.
    if (TouchedObject) OnTouchEnd(std::exchange(TouchedObject, nullptr));
    return;
  }
  const Touch& touch = *first;
  inputPosCache = mainCamera->toWorld(touch.point);
  TouchedObject = touch.phase == TouchPhase::Cancelled ? nullptr : hit(mainCamera, touch.point);
  switch (touch.phase) {
    case TouchPhase::Began: OnTouchStart(TouchedObject); break;
    case TouchPhase::Moved:
    case TouchPhase::Stationary: OnTouch(TouchedObject); break;
    case TouchPhase::Ended: OnTouchEnd(TouchedObject); break;
    case TouchPhase::Cancelled: break;
  }
}

void QInput::Reset() {
  mainCamera = secondCamera = nullptr;
  isTouchDown = isTouch = isTouchUp = false;
  touchObject = TouchedObject = nullptr;
  OnTouchStart.clear();
  OnTouch.clear();
  OnTouchEnd.clear();
}
