#include "engine/ui/FitContent.h"

#include "engine/draw/Image.h"
#include "engine/draw/Label.h"

FIELDS(FitContent, width, height, least, most)

Vec2 FitContent::wantedSize() const {
  for (auto& part : object().components())
    if (auto* layout = dynamic_cast<Layout*>(part.get()); layout && layout != this) return layout->wantedSize();
  if (auto* label = object().get<Label>()) return label->wantedSize(!width ? object().size().x : height ? most.x : 0);
  if (auto* image = object().get<Image>()) return image->shown().size();
  return object().size();
}

void FitContent::arrange() {
  Vec2 wanted = wantedSize(), size = object().size();
  auto fit = [&](float Vec2::*side) {
    size.*side = std::max(wanted.*side, least.*side);
    if (most.*side > 0) size.*side = std::min(size.*side, most.*side);
  };
  if (width) fit(&Vec2::x);
  if (height) fit(&Vec2::y);
  resize(object(), size);
}

void FitContent::onBeforeDrawing() {
  if (object().get<Label>())
    arrange();
  else
    Component::onBeforeDrawing();
}
