#include "combat/BoxCollider.h"

FIELDS(BoxCollider, offset, size)

namespace {

using Corners = std::array<Vec2, 4>;

Corners cornersOf(const BoxCollider& box) {
  const Matrix& place = box.object().matrix();
  Vec2 half = box.size * 0.5f, at = box.offset;
  return {place.point(at - half), place.point({at.x + half.x, at.y - half.y}), place.point(at + half),
          place.point({at.x - half.x, at.y + half.y})};
}

// Whether a line fits between the two that runs along one of the first one's sides.
bool apart(const Corners& one, const Corners& other) {
  for (int side = 0; side < 2; ++side) {
    Vec2 along = one[side + 1] - one[side], across{-along.y, along.x};
    auto reach = [across](const Corners& corners) {
      float low = std::numeric_limits<float>::max(), high = -low;
      for (Vec2 corner : corners) {
        float at = corner.x * across.x + corner.y * across.y;
        low = std::min(low, at);
        high = std::max(high, at);
      }
      return std::pair(low, high);
    };
    auto [low, high] = reach(one);
    auto [otherLow, otherHigh] = reach(other);
    if (high < otherLow || otherHigh < low) return true;
  }
  return false;
}

}  // namespace

bool BoxCollider::IsColliding(const BoxCollider& other) const {
  if (!bounds().overlaps(other.bounds())) return false;
  Corners mine = cornersOf(*this), theirs = cornersOf(other);
  return !apart(mine, theirs) && !apart(theirs, mine);
}
