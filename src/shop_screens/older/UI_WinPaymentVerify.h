// Shows a payment of the older gateway before it is made, and then waits with the player.
#pragma once

#include "shop_screens/older/PaymentWait.h"

class UI_StoreItem;

class UI_WinPaymentVerify final : public PaymentWait {
 public:
  DESCRIBED(UI_WinPaymentVerify, PaymentWait)
  enum class ProcessStep { Init, Request };

  // Makes the payment from this step on, and follows it.
  static Task<> StartPayment(Payment payment, ProcessStep step);

  Ref<UI_StoreItem> pack;
  Ref<Object> verifyPanel, waitingPanel, retryPanel;
  Ref<Label> title, packIntro, paymentGate;  // the number or account that pays
  Ref<Image> paysystemIcon;
  Ref<Button> closeBtn, okBtn, checkPayBtn, nothingHappenedBtn, checkPayBtn2, retryBtn, reportBtn;

  bool OpenWindow(const Args& parameters) override;
  bool RefreshWindow(const Args&) override { return true; }

  void onFrame() override;

 private:
  static constexpr float SecondsBeforeRecheck = 30, SecondsBeforeReport = 45;
  enum class PanelType { Order, Waiting, Retry };
  void ShowPanel(PanelType panel);
  void BlockForCheck();
  bool hasWaited() const override { return manual_check && remainingBeforeRecheck <= 0; }

  float remainingBeforeRecheck = 0, remainingBeforeRetry = 0;
  bool manual_check = false;  // The player has asked: it isn't waited for ever.
};
