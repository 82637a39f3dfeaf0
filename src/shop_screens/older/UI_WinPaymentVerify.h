// Shows a payment of the older gateway before it is made, and then waits with the player. Whatever he closes, the
// gateway is asked on until it names the end: each payment is followed by a task of its own.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shop/PaymentData.h"

class UI_StoreItem;

class UI_WinPaymentVerify final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinPaymentVerify, Component)
  using Payment = Ptr<Zorarivoroz_PaiementManager::PaymentData>;
  enum class ProcessStep { Init, Request, FirstVersion, Page };  // The last two ask as the first windows do.

  // Makes the payment from this step on, and follows it.
  static Task<> StartPayment(Payment payment, ProcessStep step);

  Ref<UI_StoreItem> pack;
  Ref<Object> verifyPanel, waitingPanel, retryPanel;
  Ref<Label> title, paymentGate;  // the number or account that pays
  Ref<Image> paysystemIcon;
  Ref<Button> closeBtn, okBtn, checkPayBtn, nothingHappenedBtn, retryBtn, reportBtn;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }

  void onFrame() override;

 private:
  enum class PanelType { Order, Waiting, Retry };
  // The window of this payment, if it is open.
  static Ref<UI_WinPaymentVerify> of(const Payment& payment);
  static Task<> follow(Payment payment);
  void ShowPanel(PanelType panel);
  void BlockForCheck();

  inline static Ref<UI_WinPaymentVerify> Instance;
  Payment transaction;
  float remainingBeforeRecheck = 0, remainingBeforeRetry = 0;
  bool manual_check = false;  // The player has asked: it isn't waited for ever.
};
