// Lays the GraphicPropertyOverrides of its direct children over the fields of its object's graphic. The last one
// counts. The graphic's own values come back when they or this go.
#pragma once

#include "engine/object/Component.h"

class GraphicPropertyOverride;

class GraphicMaterialOverride final : public Component {
 public:
  DESCRIBED(GraphicMaterialOverride, Component)

  // False when the graphic has no such field.
  bool readDefault(GraphicPropertyOverride& into);

  void onBeforeDrawing() override;
  void onDisabled() override { restore(); }

 private:
  void* fieldOf(const GraphicPropertyOverride& one) const;
  void restore();

  struct Saved {
    const Type* type;
    void* field;
    std::shared_ptr<void> value;
  };
  std::vector<Saved> own;
};
