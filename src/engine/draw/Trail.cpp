#include "engine/draw/Trail.h"

#include "engine/Clock.h"

FIELDS(Trail, time, width, startColor, endColor)

void Trail::onLateFrame() {
  double now = theClock().now();
  std::erase_if(places, [&](const Place& place) { return place.when + time < now; });
  Vec2 here = object().worldPosition();
  if (places.empty() || places.back().point != here) places.push_back({here, now});
}

// It gets thinner towards its end.
void Trail::draw(Painter& painter, Color tint) {
  if (places.size() < 2) return;
  corners.clear();
  float scale = object().matrix().direction({0, 1}).length();
  for (std::size_t i = 0; i < places.size(); i++) {
    Vec2 along = places[std::min(i + 1, places.size() - 1)].point - places[i > 0 ? i - 1 : 0].point;
    float age = std::clamp(static_cast<float>(theClock().now() - places[i].when) / time, 0.f, 1.f);
    Vec2 side = Vec2{-along.y, along.x} * (width * scale / 2 * (1 - age) / std::max(along.length(), 1e-6f));
    Color shown = lerp(startColor, endColor, age) * color * tint;
    corners.push_back({places[i].point + side, shown});
    corners.push_back({places[i].point - side, shown});
  }
  painter.band({}, corners);
}
