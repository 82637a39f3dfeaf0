// What a developer sees of the fight while the debug switches are on: where fighters can be struck, and what strikes.
#pragma once

#include "engine/draw/Drawable.h"

class QCombat_DebugView final : public Drawable {
 public:
  DESCRIBED(QCombat_DebugView, Drawable)

  void draw(Painter& painter, Color tint) override;
};
