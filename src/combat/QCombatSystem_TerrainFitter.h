// Stands in a land: how far the fight's camera may look there.
#pragma once

#include "engine/draw/SpriteRenderer.h"

class QCombatSystem_TerrainFitter final : public Component {
 public:
  DESCRIBED(QCombatSystem_TerrainFitter, Component)

  // The picture on the same object where none is named.
  Ref<SpriteRenderer> TerrainLimits() {
    if (!fitterLimit) fitterLimit = object().get<SpriteRenderer>();
    return fitterLimit;
  }

 private:
  Ref<SpriteRenderer> fitterLimit;
};
