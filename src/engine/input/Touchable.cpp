#include "engine/input/Touchable.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/SpriteRenderer.h"

FIELDS(Touchable, least, hole)

namespace {

enum class Reach { Touched, Blocked, Through };

// What the groups around an object let a finger do.
Reach reachOf(const Object& object) {
  Reach reach = Reach::Touched;
  for (auto* one = &object; one; one = one->parent())
    for (auto& part : one->components())
      if (auto* group = dynamic_cast<DrawGroup*>(part.get()); group && group->enabled()) {
        if (!group->blocks) return Reach::Through;
        if (!group->interactable) reach = Reach::Blocked;
      }
  return reach;
}

}  // namespace

std::optional<float> Touchable::distance(Vec2 place) const {
  if (object().matrix().flat()) return std::nullopt;
  if (hole && hole->activeInTree() && hole->box().contains(hole->matrix().inverse().point(place))) return std::nullopt;
  Box box = object().box();
  Vec2 point = object().matrix().inverse().point(place);
  if (auto* sprite = object().get<SpriteRenderer>(); sprite && box.size() == Vec2())
    box = sprite->bounds(), point = place;
  auto beyond = [](float at, float low, float high) { return std::max({low - at, at - high, 0.f}); };
  Vec2 off{beyond(point.x, box.min.x, box.max.x), beyond(point.y, box.min.y, box.max.y)};
  Vec2 reach{std::max(0.f, (least.x - box.width()) / 2), std::max(0.f, (least.y - box.height()) / 2)};
  constexpr float rounding = 0.01f;  // Who came down on the very edge is still there when lifted.
  if (off.x > reach.x + rounding || off.y > reach.y + rounding) return std::nullopt;
  return off.length();
}

Touchable* Touchable::seenBy(const Camera& camera, Vec2 pixel) {
  Touchable* seen = nullptr;
  theRenderer().lookAt(pixel, [&](Drawable& one, Camera* through, Vec2 place) {
    auto* touchable = through == &camera ? dynamic_cast<Touchable*>(&one) : nullptr;
    if (touchable && touchable->distance(place) == 0.f) seen = touchable;
    return seen != nullptr;
  });
  return seen;
}

Touchable* Touchable::at(Vec2 pixel, Camera** through) {
  Touchable *touched = nullptr, *near = nullptr;
  Camera *touchedThrough = nullptr, *nearThrough = nullptr;
  float nearest = 0;
  theRenderer().lookAt(pixel, [&](Drawable& one, Camera* camera, Vec2 place) {
    auto* touchable = dynamic_cast<Touchable*>(&one);
    auto distance = touchable ? touchable->distance(place) : std::nullopt;
    if (!distance || reachOf(touchable->object()) == Reach::Through) return false;
    if (*distance == 0)
      touched = touchable, touchedThrough = camera;
    else if (!near || *distance < nearest)
      near = touchable, nearThrough = camera, nearest = *distance;
    return *distance == 0;
  });
  // The wider area of a small key reaches over what it lies on, but not over its neighbours.
  if (near && touched && nearThrough == touchedThrough &&
      touched->distance(near->object().matrix().point(near->object().box().centre())) != 0.f)
    near = nullptr;
  if (near) touched = near, touchedThrough = nearThrough;
  if (through) *through = touchedThrough;
  return touched && reachOf(touched->object()) == Reach::Touched ? touched : nullptr;
}
