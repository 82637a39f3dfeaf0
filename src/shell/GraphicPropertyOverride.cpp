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
  auto* graphic = object().parent() ? object().parent()->get<GraphicMaterialOverride>() : nullptr;
  if (!graphic || !graphic->readDefault(*this)) DiveZiz::LogWarning("Could not retrieve material default value");
}
