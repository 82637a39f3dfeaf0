#include "engine/draw/Image.h"

FIELDS(Image, picture, grey, spread, keepAspect, fillFrom, fill)

Box Image::drawnBox() const {
  Box box = object().box();
  Vec2 own = shown().size();
  if (!keepAspect || own.x <= 0 || own.y <= 0) return box;
  Vec2 half = own * (std::min(box.width() / own.x, box.height() / own.y) / 2);
  return {box.centre() - half, box.centre() + half};
}

Spread Image::spreading() const {
  return spread == Spread::Stretched && !keepAspect && shown().slices() != Edges() ? Spread::Sliced : spread;
}

// Without a picture it is a plain box of its colour.
void Image::draw(Painter& painter, Color tint) {
  if (!shown()) return painter.box(object().matrix(), object().box(), color * tint);
  painter.picture(shown(), object().matrix(), drawnBox(),
                  {.color = color * tint, .grey = grey, .spread = spreading(), .fillFrom = fillFrom, .fill = fill});
}
