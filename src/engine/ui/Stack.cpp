#include "engine/ui/Stack.h"

FIELDS(Stack, spacing, padding, align, fillWidth, fillHeight)
FIELDS(Column)
FIELDS(Row)

Vec2 Stack::wantedSize() const {
  Vec2 all;
  auto held = members();
  for (Object* child : held) {
    Vec2 size = child->size();
    all.*along += size.*along;
    all.*across = std::max(all.*across, size.*across);
  }
  if (held.size() > 1) all.*along += spacing * static_cast<float>(held.size() - 1);
  return all + Vec2{padding[0] + padding[2], padding[1] + padding[3]};
}

void Stack::arrange() {
  auto held = members();
  if (held.empty()) return;
  Box box = object().box(), room{box.min + Vec2{padding[0], padding[1]}, box.max - Vec2{padding[2], padding[3]}};
  Vec2 space = room.size(), rest = box.size() - wantedSize();
  bool down = along == &Vec2::y, fillAlong = down ? fillHeight : fillWidth, fillAcross = down ? fillWidth : fillHeight;
  auto count = static_cast<float>(held.size());
  float share = std::max(0.f, (space.*along - spacing * (count - 1)) / count);

  float done = fillAlong ? 0 : rest.*along * (down ? 1 - align.y : align.x);
  for (Object* child : held) {
    Vec2 size = child->size(), corner;
    if (fillAlong) size.*along = share;
    if (fillAcross) size.*across = std::max(0.f, space.*across);
    corner.*across = room.min.*across + (space.*across - size.*across) * align.*across;
    corner.*along = down ? room.max.y - done - size.y : room.min.x + done;
    place(*child, {corner, corner + size});
    done += size.*along + spacing;
  }
}
