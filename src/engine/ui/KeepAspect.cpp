#include "engine/ui/KeepAspect.h"

#include "engine/draw/Image.h"

FIELDS(KeepAspect, aspect, covers)

void KeepAspect::arrange() {
  Vec2 shape{aspect, 1};
  if (auto* image = object().get<Image>(); image && aspect <= 0) shape = image->shown().size();
  Object* around = object().parent();
  if (!around || shape.x <= 0 || shape.y <= 0) return;
  Vec2 room = around->size(), scale{room.x / shape.x, room.y / shape.y};
  resize(object(), shape * (covers ? std::max(scale.x, scale.y) : std::min(scale.x, scale.y)));
}
