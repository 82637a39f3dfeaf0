// The map's button for gifts that the studio has sent. It is there only while one waits, and calls while one is new.
// Who has just arrived looks at the map first.
#pragma once

#include "engine/ui/Parts.h"

class Qworld_KdoNotif_Comp final : public Component {
 public:
  DESCRIBED(Qworld_KdoNotif_Comp, Component)

  Ref<Button> btnKdo;
  Ref<Label> textKdo;
  Ref<Object> notifNew;
  float time = 5;  // seconds after each arrival

  void onStart() override;
  void onEnabled() override { here = 0; }
  void onFrame() override;

 private:
  float here = 0;
};
