#include "worldmap/QWorldMapSystem_AutoHide_Comp.h"

#include "core/DiveZiz_Log.h"

FIELDS(QWorldMapSystem_AutoHide_Comp)

void QWorldMapSystem_AutoHide_Comp::onStart() {
  DiveZiz::LogWarning("[hider] child count {0}", object().children().size());
}

void QWorldMapSystem_AutoHide_Comp::onFrame() {
  auto& children = object().children();
  auto* ground = object().get<Image>();
  if (ground && !children.empty())
    ground->enabled(std::any_of(children.begin(), children.end(), [](Object* child) { return child->active(); }));
}
