// The gift for coming back the next day. Its AP are the player's as soon as it opens.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"
#include "worldmap/CalmMoment.h"

class UI_WinGift final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinGift, Component)

  Ref<Label> dgt_Details_txt, dgt_BonusRecompense_txt, dgt_prevDay_txt, dgt_currentDay_txt, dgt_nextDay_txt;
  Ref<Button> dgt_recuperer_btn;

  // False when no gift waits.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }
};

// On the map: opens the gift once the player has been at rest for a moment.
class ConnectionGiftOpener final : public Component {
 public:
  DESCRIBED(ConnectionGiftOpener, Component)
  void onFrame() override;

 private:
  CalmMoment calm;
};
