#include "shell/GraphicMaterialOverride.h"

#include "engine/draw/Drawable.h"
#include "shell/GraphicPropertyOverride.h"

FIELDS(GraphicMaterialOverride)

void* GraphicMaterialOverride::fieldOf(const Object& object, const GraphicPropertyOverride& one) {
  auto* graphic = object.get<Drawable>();
  auto* field = graphic ? graphic->type().find(one.propertyName) : nullptr;
  return field && &field->type() == &one.valueType() ? field->of(static_cast<void*>(graphic)) : nullptr;
}

void GraphicMaterialOverride::onBeforeDrawing() {
  restore();
  for (Object* child : object().children())
    for (auto& part : child->components()) {
      auto* one = dynamic_cast<GraphicPropertyOverride*>(part.get());
      void* field = one && one->live() ? fieldOf(object(), *one) : nullptr;
      if (field) back.push_back(one->layOver(field));
    }
}

// The first one kept is the graphic's own, so it comes last.
void GraphicMaterialOverride::restore() {
  for (; !back.empty(); back.pop_back()) back.back()();
}
