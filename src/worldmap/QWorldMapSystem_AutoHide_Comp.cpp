#include "worldmap/QWorldMapSystem_AutoHide_Comp.h"

FIELDS(QWorldMapSystem_AutoHide_Comp)

void QWorldMapSystem_AutoHide_Comp::onFrame() {
  auto& children = object().children();
  auto* ground = object().get<Image>();
  if (ground && !children.empty())
    ground->enabled(std::any_of(children.begin(), children.end(), [](Object* child) { return child->active(); }));
}
