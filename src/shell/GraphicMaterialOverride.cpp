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
      if (!field) continue;
      own.push_back({&one->valueType(), field, one->copyOf(field)});
      own.back().type->assign(field, one->value());
    }
}

// The first one saved is the graphic's own, so it comes last.
void GraphicMaterialOverride::restore() {
  for (; !own.empty(); own.pop_back()) own.back().type->assign(own.back().field, own.back().value.get());
}
