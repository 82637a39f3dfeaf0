// The first version of the gateway's payments: four fixed ways to pay, for every pack.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shop/PaymentData.h"

class UI_StoreItem;

class UI_WinPaymentNotif final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinPaymentNotif, Component)

  Ref<UI_StoreItem> pack;
  Ref<Button> closeBtn, VtlPay, OrangePay, CiNetPay, GooglePay;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }

 private:
  void SetPaySystem(const std::string& tag);
  Ptr<Zorarivoroz_PaiementManager::PaymentData> payment;
};
