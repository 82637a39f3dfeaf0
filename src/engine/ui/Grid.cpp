#include "engine/ui/Grid.h"

#include "engine/Numbers.h"

FIELDS(Grid, cell, spacing, padding, align, columns)

Grid::Shape Grid::shapeFor(int count) const {
  float room = object().size().x - padding[0] - padding[2] + spacing.x + 0.01f;
  int most = columns > 0 ? columns : std::max(toInt(room / std::max(cell.x + spacing.x, 1.f)), 1);
  return {std::min(count, most), (count + most - 1) / most};
}

Vec2 Grid::sizeOf(Shape shape) const {
  return Vec2{static_cast<float>(shape.columns), static_cast<float>(shape.lines)} * (cell + spacing) - spacing;
}

Vec2 Grid::wantedSize() const {
  auto count = static_cast<int>(members().size());
  Vec2 edges{padding[0] + padding[2], padding[1] + padding[3]};
  return count == 0 ? edges : sizeOf(shapeFor(count)) + edges;
}

void Grid::arrange() {
  auto held = members();
  if (held.empty()) return;
  auto shape = shapeFor(static_cast<int>(held.size()));
  Box box = object().box();
  Vec2 low = box.min + Vec2{padding[0], padding[1]}, high = box.max - Vec2{padding[2], padding[3]},
       size = sizeOf(shape);
  Vec2 corner = low + (high - low - size) * align;
  Vec2 first{corner.x, corner.y + size.y - cell.y};
  for (int i = 0; Object * child : held) {
    Vec2 step{static_cast<float>(i % shape.columns), -static_cast<float>(i / shape.columns)};
    Vec2 at = first + step * (cell + spacing);
    place(*child, {at, at + cell});
    ++i;
  }
}
