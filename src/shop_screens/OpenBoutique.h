// On a button that leads to the shop.
#pragma once

#include "engine/ui/Parts.h"

class OpenBoutique final : public Component {
 public:
  DESCRIBED(OpenBoutique, Component)
  Ref<Button> btnOpenBoutique;

  void onStart() override;
};
