// The number that pays, in the first version of the gateway's payments. The wait for the operator is the same in both.
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/TextField.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shop/PaymentData.h"

class UI_StoreItem;

class PaymentNumberWindow : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(PaymentNumberWindow, Component)

  Ref<UI_StoreItem> pack;
  Ref<TextField> PhoneField, EmailField;  // The second one is optional.
  Ref<Label> ErrorMsg;
  Ref<Button> CloseBtn, PayBtn;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }

  // Whether an operator of Cameroon knows such numbers, by the tag of his way to pay.
  static bool IsNumberOf(const std::string& paysystem_tag, const std::string& number);

 private:
  void RequestPayment();
  Ptr<Zorarivoroz_PaiementManager::PaymentData> currentPayment;
};

class UI_WinPaymentWaiting final : public PaymentNumberWindow {
 public:
  DESCRIBED(UI_WinPaymentWaiting, PaymentNumberWindow)
};

// Asks for the number alone. Nothing opens it today.
class UI_WinPaymentRetrieveNumber final : public PaymentNumberWindow {
 public:
  DESCRIBED(UI_WinPaymentRetrieveNumber, PaymentNumberWindow)
};
