#include "engine/draw/Figure.h"

FIELDS(Figure, drawing, awake)

void Figure::onCreated() {
  dress(object(), {});
  lookAwake();
}

// `joint` is that of the parent, since a part is placed from there.
void Figure::dress(Object& parent, Vec2 joint) {
  for (Object* part : parent.children()) {
    std::string name = drawing + "/" + part->name;
    if (!Picture::exists(name)) {
      dress(*part, joint + Vec2(part->at()) * (1 / SpriteRenderer::unit));
      continue;
    }
    auto* sprite = part->get<SpriteRenderer>();
    if (!sprite) sprite = &part->add<SpriteRenderer>();
    sprite->picture = Picture(name);
    sprite->order = sprite->picture.order();
    part->at((sprite->picture.joint() - joint) * SpriteRenderer::unit);
    if (Picture::exists(name + "-open")) eyes.push_back({sprite, Picture(name + "-open"), sprite->picture});
    if (Picture::exists(name + "-shut")) eyes.push_back({sprite, sprite->picture, Picture(name + "-shut")});
    dress(*part, sprite->picture.joint());
  }
}

void Figure::onLateFrame() {
  if (looksAwake != awake) lookAwake();
}

void Figure::lookAwake() {
  looksAwake = awake;
  for (Eyes& one : eyes)
    if (one.on)
      std::tie(one.on->picture, one.on->soon) = awake ? std::tie(one.open, one.shut) : std::tie(one.shut, one.open);
}
