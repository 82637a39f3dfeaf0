// Asks whether prices may be shown in the money of the player's country.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class UI_WinSelectCurrency final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinSelectCurrency, Component)
  using Choice = std::function<void(bool)>;

  Ref<Label> localCurrency;
  Ref<Button> closeBtn, localBtn, defaultBtn;

  // What the country's money is called, and who hears the answer. Whoever closes it keeps the prices as they are.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override;
  bool RefreshWindow(const Args&) override { return true; }

 private:
  Choice onChoice;
  bool accepted = false;
};
