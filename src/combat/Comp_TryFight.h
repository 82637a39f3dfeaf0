// For developers: chooses a stage where nobody has chosen one, so that `selvane --scene Scene_Puzzle` is a fight.
#pragma once

#include "engine/object/Component.h"

class Comp_TryFight final : public Component {
 public:
  DESCRIBED(Comp_TryFight, Component)
  int stage = 12;
  void onCreated() override;
};
