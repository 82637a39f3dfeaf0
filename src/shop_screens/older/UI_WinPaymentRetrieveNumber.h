// Asks for the number that pays, and goes on where the player waits. Nothing opens it today.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class PaymentNumber;

class UI_WinPaymentRetrieveNumber final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinPaymentRetrieveNumber, Component)

  Ref<PaymentNumber> form;
  Ref<Button> CloseBtn;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }
};
