#include "shell/ScreenType.h"

#include "engine/object/Call.h"
#include "engine/object/World.h"

Component* ScreenType::on(const Object& object) const {
  for (auto& part : object.components())
    if (!part->forgotten() && includes(*part)) return part.get();
  return nullptr;
}

void ScreenType::call(const std::string& action, const Args& with) const {
  if (!kind) return;
  for (auto* part : theWorld().findAll<Component>())
    if (includes(*part)) return act(*part, action, with);
}
