// Lays the GraphicPropertyOverrides of its direct children over the fields of its object's graphic. The last one
// counts. The graphic's own values come back when they or this go.
#pragma once

#include "engine/object/Component.h"
#include "engine/type/Value.h"

class GraphicPropertyOverride;

class GraphicMaterialOverride final : public Component {
 public:
  DESCRIBED(GraphicMaterialOverride, Component)

  // The field of an object's graphic that is meant; null when it has none.
  static void* fieldOf(const Object& object, const GraphicPropertyOverride& one);

  // Gives the graphic its own values back, until the next drawing.
  void restore();
  void onBeforeDrawing() override;
  void onDisabled() override { restore(); }

 private:
  std::vector<Action> back;
};
