#include "shell/QCore_UIAutoEnabler.h"

FIELDS(QCore_UIAutoEnabler, TargetSceneObject, ListenedSceneObjects)

void QCore_UIAutoEnabler::onFrame() {
  if (!TargetSceneObject) return;
  TargetSceneObject->active(ListenedSceneObjects.find([](auto& one) { return one && one->active(); }) != nullptr);
}
