#include "shell/SafeAreaMatcher.h"

#include "engine/Clock.h"
#include "engine/anim/Tween.h"
#include "engine/draw/Screen.h"

FIELDS(SafeAreaMatcher, Offset, tr)

void SafeAreaMatcher::onFrame() {
  if (!tr) tr = object();
  Box safe = Screen::safeArea();
  Offset.y = std::clamp(Offset.y, 0.f, std::max(0.f, Screen::size().y - safe.height()));
  if (isTweened(*tr)) return;
  Vec3 now = tr->worldPosition();
  if (!std::exchange(shifted, true)) now.x += Offset.x;  // Again in each frame, it would leave the screen.
  Vec3 target = now;
  target.y = (now.y > safe.centre().y ? safe.max.y : safe.min.y) + Offset.y;
  tr->worldPosition(lerp(now, target, std::clamp(theClock().realDelta() * 20, 0.f, 1.f)));
}
