// While a broker takes the money. After ten seconds the player may stop waiting.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class QPayment_WaitingPayment_Window final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QPayment_WaitingPayment_Window, Component)

  Ref<Button> btn_cancel;
  float showCancelDelay = 10;

  bool OpenWindow(const Args&) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }
  bool AllowSystemNavigationBack() const override { return false; }

  void onFrame() override;
};
