// Two buttons for what is still to come: they tell about it.
#pragma once

#include "engine/ui/Parts.h"

class QWorldMapSystem_PanelButton_Comp final : public Component {
 public:
  DESCRIBED(QWorldMapSystem_PanelButton_Comp, Component)

  Ref<Button> btnCook, btnLeaderBoard;

  void onStart() override;
  void onFrame() override;

 private:
  float timerButton = 2.5f;  // Seconds in which they don't react yet, unless the player sees them before.
};
