#include "shell/QCore_CameraBoundsLimiter.h"

#include "engine/Clock.h"

FIELDS(QCore_CameraBoundsLimiter, camera, limits, AutoSetBounds)

void QCore_CameraBoundsLimiter::onStart() {
  if (!camera) camera = object().get<Camera>();
}

Vec2 QCore_CameraBoundsLimiter::ClampToBounds(Vec2 desired, const Ref<SpriteRenderer>& custom, float side) const {
  const SpriteRenderer* sprite = custom ? custom.get() : limits.get();
  if (!camera || !sprite) return {};
  Box bounds = sprite->bounds();
  Vec2 half = Vec2{camera->aspect(), 1} * camera->orthographicSize;
  // Both edges push a view that is too large.
  auto push = [](float low, float high, float least, float most) {
    return std::max(least - low, 0.f) + std::min(most - high, 0.f);
  };
  return {push(desired.x - half.x, desired.x + half.x, bounds.min.x - side, bounds.max.x + side),
          push(desired.y - half.y, desired.y + half.y, bounds.min.y, bounds.max.y)};
}

// Not the whole way at once: called in every frame, it comes close.
float QCore_CameraBoundsLimiter::ClampZoomToBounds(float zoom, const Ref<SpriteRenderer>& custom, bool both,
                                                   float side) const {
  const SpriteRenderer* sprite = custom ? custom.get() : limits.get();
  if (!camera || !sprite || zoom <= 0) return 0;
  Vec2 view = Vec2{camera->aspect(), 1} * (2 * zoom), room = sprite->bounds().size() + Vec2{2 * side, 0},
       missing = room - view;
  bool tooBig = missing.x < 0 || missing.y < 0;
  if (!tooBig && !both) return 0;
  auto part = [&](float value) { return tooBig == (value < 0) ? value : 0; };
  float along = std::abs(part(missing.x) * view.x + part(missing.y) * view.y) / view.length();
  return (tooBig ? -1 : 1) * room.length() / (4 * view.y) * along;
}

void QCore_CameraBoundsLimiter::onLateFrame() {
  if (!camera || !AutoSetBounds) return;
  Object& eye = camera->object();
  Vec3 place = eye.worldPosition();
  eye.worldPosition(lerp(place, place + Vec3(ClampToBounds(place)), std::min(theClock().delta() * 20, 1.f)));
  camera->orthographicSize += ClampZoomToBounds(camera->orthographicSize);
}
