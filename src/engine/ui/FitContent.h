// Gives its object the size of what it holds: the rows of its column or grid, its text, or its picture.
#pragma once

#include "engine/object/Layout.h"

class FitContent final : public Layout {
 public:
  DESCRIBED(FitContent, Layout)

  bool width = true, height = true;
  Vec2 least, most;  // 0 is no limit. A text breaks into lines at the largest width.

  Vec2 wantedSize() const override;
  // A text is a plain field, so it is looked at before each drawing.
  void onBeforeDrawing() override;

 protected:
  void arrange() override;
};
