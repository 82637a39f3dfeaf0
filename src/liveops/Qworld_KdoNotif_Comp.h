// The map's button for gifts that the studio has sent. It is there only while one waits, and calls while one is new.
#pragma once

#include "engine/ui/Parts.h"

class Qworld_KdoNotif_Comp final : public Component {
 public:
  DESCRIBED(Qworld_KdoNotif_Comp, Component)

  Ref<Button> btnKdo;
  Ref<Label> textKdo;
  Ref<Object> notifNew;

  void onStart() override;
  void onFrame() override;
};
