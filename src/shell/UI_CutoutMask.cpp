#include "shell/UI_CutoutMask.h"

FIELDS(UI_CutoutMask, hole)

void UI_CutoutMask::draw(Painter& painter, Color tint) {
  Color dark = color * tint;
  painter.openLayer();
  painter.box(object().matrix(), object().box(), dark.withAlpha(1));
  if (hole && hole->object().size() != Vec2())
    painter.erase(hole->shown(), hole->object().matrix(), hole->object().box());
  painter.closeLayer(dark.a);
}
