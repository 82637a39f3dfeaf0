#include "engine/ui/TextLinks.h"

#include "engine/draw/Label.h"

FIELDS(TextLinks)

void TextLinks::onTap() {
  auto* label = object().get<Label>();
  if (!label) return;
  constexpr float thumb = 44;
  Vec2 point = object().matrix().inverse().point(place) - object().box().min;
  if (std::string address = label->layout().linkAt(point, thumb); !address.empty()) touched(address);
}
