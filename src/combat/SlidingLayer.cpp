#include "combat/SlidingLayer.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Canvas.h"

FIELDS(SlidingLayer, share)

void SlidingLayer::onStart() {
  // A window that comes in takes its picture of the land along as a whole.
  if (object().inParents<Canvas>()) return enabled(false);
  rest = object().position();
  start = object().parent()->worldPosition();
  if (auto* sprite = object().get<SpriteRenderer>())
    tile = sprite->picture.size().x * SpriteRenderer::unit * object().scale().x;
}

void SlidingLayer::onLateFrame() {
  float gone = object().parent()->worldPosition().x - start.x, own = gone * share;
  if (tile > 0) own = std::fmod(own, tile);
  Vec3 place = rest + Vec3{own - gone, 0};
  if (!(place == object().position())) object().position(place);
}
