#include "engine/ui/SafeArea.h"

#include "engine/draw/Screen.h"

FIELDS(SafeArea)

void SafeArea::fit() {
  Vec2 screen = Screen::size();
  Box safe = Screen::safeArea();
  if (screen.x <= 0 || screen.y <= 0) return;
  object().anchors({safe.min * Vec2{1 / screen.x, 1 / screen.y}, safe.max * Vec2{1 / screen.x, 1 / screen.y}});
  object().extra({});
  object().at({});
}
