// The gifts that the studio has sent: what they hold together, and one button that takes it all. While the phone is
// just asking for more, it waits for them.
#pragma once

#include "engine/ui/Parts.h"
#include "liveops/Qworld_Kdo_Data.h"
#include "shell/ICoreBaseUIWindow.h"

class Qworld_WinKdo_UI final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(Qworld_WinKdo_UI, Component)

  Ref<Object> panelSynchro, panelReward, KdoAP, KdoEnergy;
  Ref<Label> textAP, textEnergy, nameEnergy, textSubTitle;
  Ref<Button> buttonRecuperer, buttonClose;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args& parameters) override { return OpenWindow(parameters); }

  void onFrame() override;

 private:
  void wait(bool on);
  void gather();

  // What the player sees here. Gifts that come later wait for the next time.
  List<Ptr<Qworld_Kdo_Data>> gifts;
  bool taken = false, waits = false;
  float waited = 0;
};
