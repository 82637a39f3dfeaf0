// A picture that shows the land where the player is: behind explorers, behind what was found there.
#pragma once

#include "engine/object/Component.h"

class Comp_LandPicture final : public Component {
 public:
  DESCRIBED(Comp_LandPicture, Component)

  void onCreated() override;
};
