// Puts the children of its object in cells of one size, line by line from the top left.
#pragma once

#include "engine/object/Layout.h"

class Grid final : public Layout {
 public:
  DESCRIBED(Grid, Layout)

  Vec2 cell = {100, 100}, spacing;
  std::array<float, 4> padding{};  // Left, bottom, right, top.
  Vec2 align = {0.5f, 1};          // Of all cells together, from 0 (left, bottom) to 1 (right, top).
  int columns = 0;                 // As many as there is room for where it is 0.

  Vec2 wantedSize() const override;

 protected:
  void arrange() override;

 private:
  struct Shape {
    int columns, lines;
  };
  Shape shapeFor(int count) const;
  Vec2 sizeOf(Shape shape) const;
};
