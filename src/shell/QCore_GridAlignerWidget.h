// Lays the active children of its object out in a grid of equal cells, each as large as the smallest child with a
// margin all around. A larger child takes a block of cells. It looks for changes in every frame.
#pragma once

#include "engine/object/Component.h"

class QCore_GridAlignerWidget final : public Component {
 public:
  DESCRIBED(QCore_GridAlignerWidget, Component)

  Ref<Object> _rectTransform;       // The box that it fills; its own where none is named.
  Vec2 _gridSpacing = {120, 120};   // The margin on every side of a cell.
  bool _adjustHeigth = false;       // The box gets the height that the children need.
  bool _centerGrid = false;         // The columns in the box, and large children in their block.
  std::array<float, 4> _borders{};  // Left, top, nothing, right.

  void Refresh();
  void Refresh_Old();  // older/QCore_GridAlignerWidget_Old.cpp

  void onCreated() override;
  void onFrame() override;

 private:
  struct Cell {
    int row, column;
    auto operator<=>(const Cell&) const = default;
  };
  // Those that no child has taken yet, line by line.
  using Cells = std::map<Cell, Box>;

  // Whether something that counts looks different from the last time.
  bool changed();
  Cells makeCells(const std::vector<Object*>& children) const;
  bool AllocateCells(Vec2 size, Cells& cells, Vec2& relocation) const;
  void adjustHeight(const std::vector<Object*>& children);

  Vec2 _lastCorner, _lastDimensions, _lastSpacing;
  std::vector<std::pair<Object*, bool>> _activationState;  // All children, and whether they were active.
};
