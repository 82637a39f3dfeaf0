// A link has brought an event: its bolts are the player's for a tap, once for each event. Argument: the event's id.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class QNotification_Event_ModalWin final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QNotification_Event_ModalWin, Component)

  Ref<Button> btnOk, btnClose;
  Ref<Label> txtTitle, txtDescription, txtReward;
  int recompense = 20;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args& parameters) override;
  bool RefreshWindow(const Args&) override { return true; }

 private:
  void TakeReward(int idEvent);
  bool taken = false;
};
