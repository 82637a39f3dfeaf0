// Drives the scene of a fight.
#pragma once

#include "engine/object/Component.h"

class Comp_Systems : public Component {
 public:
  DESCRIBED(Comp_Systems, Component)
  int NombreTours = 0;  // turns played
};
