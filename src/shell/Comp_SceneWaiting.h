// Drives the map while its content is still to come: it says where the player is, and leads on.
#pragma once

#include "engine/task/Task.h"
#include "engine/ui/Parts.h"

class Comp_SceneWaiting final : public Component {
 public:
  DESCRIBED(Comp_SceneWaiting, Component)

  Ref<Button> next;

  void onStart() override;
  // Into the next stage of the story.
  void LeadOn();

 private:
  static Task<> playNextStage();
};
