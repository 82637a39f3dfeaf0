#include "shell/ScreenType.h"

Component* ScreenType::on(const Object& object) const {
  for (auto& part : object.components())
    if (!part->forgotten() && includes(*part)) return part.get();
  return nullptr;
}
