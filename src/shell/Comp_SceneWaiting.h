// Drives a scene whose content is still to come: it says where the player is, and leads on.
#pragma once

#include "engine/ui/Parts.h"

class Comp_SceneWaiting final : public Component {
 public:
  DESCRIBED(Comp_SceneWaiting, Component)

  Ref<Label> about;
  Ref<Button> next;

  void onStart() override;
  // From the slideshows to what they lead to.
  void LeadOn();
};
