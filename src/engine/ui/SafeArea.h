// Keeps its object, a box right on a canvas, clear of notches, rounded corners and system bars.
#pragma once

#include "engine/object/Component.h"

class SafeArea final : public Component {
 public:
  DESCRIBED(SafeArea, Component)

  void fit();

  void onCreated() override { fit(); }
  void onBeforeDrawing() override { fit(); }
};
