// The layout before there were cells: all children at the same pitch, whatever their size.
#include "shell/QCore_GridAlignerWidget.h"

void QCore_GridAlignerWidget::Refresh_Old() {
  std::vector<Object*> children;
  for (Object* child : object().children())
    if (child->activeInTree()) children.push_back(child);
  if (children.empty() || !_rectTransform) return;
  Box box = _rectTransform->box();
  Vec2 first{box.min.x + _gridSpacing.x, box.max.y - _gridSpacing.y}, place = first;
  float last = box.max.x - _gridSpacing.x, free = 0;
  for (Object* child : children) {
    child->position(place);
    float right = place.x;
    place.x += 2 * _gridSpacing.x;
    if (place.x <= last) continue;
    if (place.y == first.y) free = (last - right) / 2;  // What the first line leaves, on both sides.
    place = {first.x, place.y - 2 * _gridSpacing.y};
  }
  for (Object* child : children) child->position(child->position() + Vec3{free, 0, 0});
  if (_adjustHeigth) adjustHeight(children);
}
