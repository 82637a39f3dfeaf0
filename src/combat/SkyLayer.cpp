#include "combat/SkyLayer.h"

#include "combat/Comp_Systems.h"
#include "combat/QCombat_Manager.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Canvas.h"

FIELDS(SkyLayer)

void SkyLayer::onStart() {
  auto* sprite = object().get<SpriteRenderer>();
  // A window cuts its own piece out of the land.
  if (!sprite || object().inParents<Canvas>()) return enabled(false);
  place = object().worldPosition();
  size = object().scale();
  drawn = sprite->bounds();
}

void SkyLayer::onLateFrame() {
  auto* camera = QCombat_Manager::compSystem ? QCombat_Manager::compSystem->combatCamera.get() : nullptr;
  Box view = camera ? camera->view() : drawn;
  float middle = view.centre().x;
  float growth =
      std::max({1.f, (view.max.y - place.y) / (drawn.max.y - place.y), (middle - view.min.x) / (middle - drawn.min.x),
                (view.max.x - middle) / (drawn.max.x - middle)});
  object().scale(size * growth);
  object().worldPosition({lerp(middle, place.x, growth), place.y, place.z});
}
