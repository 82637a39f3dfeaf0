#include "shell/GraphicPropertyOverride.h"

#include "core/DiveZiz_Log.h"
#include "shell/GraphicMaterialOverride.h"

FIELDS(GraphicPropertyOverride, propertyName)
FIELDS(GraphicPropertyOverrideColor, propertyValue)
FIELDS(GraphicPropertyOverrideFloat, propertyValue)
FIELDS(GraphicPropertyOverrideRange, propertyValue)
FIELDS(GraphicPropertyOverrideInt, propertyValue)
FIELDS(GraphicPropertyOverrideTexture, propertyValue)
FIELDS(GraphicPropertyOverrideVector, propertyValue)

void GraphicPropertyOverride::ResetPropertyToDefault() {
  Object* parent = object().parent();
  if (auto* changes = parent ? parent->get<GraphicMaterialOverride>() : nullptr) changes->restore();
  if (void* own = parent ? GraphicMaterialOverride::fieldOf(*parent, *this) : nullptr)
    return valueType().assign(value(), own);
  DiveZiz::LogWarning("Could not retrieve material default value");
  clear();
}
