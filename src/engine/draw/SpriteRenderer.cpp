#include "engine/draw/SpriteRenderer.h"

FIELDS(SpriteRenderer, picture, size, flipX, flipY, grey, spread)

Box SpriteRenderer::box() const {
  Vec2 own = picture.size(), full = {size.x > 0 ? size.x / unit : own.x, size.y > 0 ? size.y / unit : own.y};
  Vec2 pivot = picture.pivot();
  if (own.x > 0 && own.y > 0) pivot = {pivot.x * full.x / own.x, pivot.y * full.y / own.y};
  return {pivot * -1, full - pivot};
}

Matrix SpriteRenderer::place() const {
  return object().matrix() * Matrix{flipX ? -unit : unit, 0, 0, flipY ? -unit : unit, 0, 0};
}

Box SpriteRenderer::bounds() const { return place().around(box()); }

void SpriteRenderer::preload() const {
  for (const Picture* one : {&picture, &soon}) {
    one->preload();
    if (!*one || !one->ready()) continue;
    if (shines) one->area(Picture::Version::White);
    if (dozes) one->area(Picture::Version::Grey);
  }
}

void SpriteRenderer::draw(Painter& painter, Color tint) {
  painter.picture(picture, place(), box(), {.color = color * tint, .grey = grey, .spread = spread});
}
