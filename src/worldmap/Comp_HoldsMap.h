// Holds the map's camera still while its object is shown. Every window has one, from the template ui/window.
#pragma once

#include "engine/object/Component.h"

class Comp_HoldsMap final : public Component {
 public:
  DESCRIBED(Comp_HoldsMap, Component)

  void onFrame() override;
  void onDisabled() override;

 private:
  static void hold(bool on);
};
