// Tells in the log when a finger comes down on its object: whether a hand that points somewhere is in the way, say.
#pragma once

#include "engine/object/Component.h"

class Comp_handPointer final : public Component {
 public:
  DESCRIBED(Comp_handPointer, Component)
  void onPointerDown(const Touch& touch) override;
};
