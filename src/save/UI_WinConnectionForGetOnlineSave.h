// For who has played on another phone: signing in brings the game back.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class UI_WinConnectionForGetOnlineSave final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinConnectionForGetOnlineSave, Component)
  Ref<Button> btn_seConnecter, btn_close;
  Ref<Label> txt_title, txt_description, txt_seConnecter;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return false; }
};
