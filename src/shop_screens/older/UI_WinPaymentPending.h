// A payment of the older gateway that didn't come through at once: the player tells how far he got. What he says moves
// windows, not money: only the gateway ends a payment.
#pragma once

#include "core/records/PaymentData.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class UI_StoreItem;

class UI_WinPaymentPending final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinPaymentPending, Component)
  using Payment = Ptr<Zorarivoroz_PaiementManager::PaymentData>;
  enum class StepPage { None, Intro, Check, Report };

  Ref<UI_StoreItem> PackView;
  Ref<Label> title, PhoneView, WaitTimeView;
  Ref<Object> IntroPage, CheckPage, ReportPage;
  Ref<Button> CloseBtn, PayDoneBtn, PayCanceledBtn, NoSMSBtn, PhoneErrorBtn, BackBtn, EmailBtn, FacebookBtn, TwitterBtn;

  // It is paid: there is nothing left to ask him. False when he isn't asked about it.
  static bool leave(const Payment& payment);

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }

  void onFrame() override;

 private:
  static Ref<UI_WinPaymentPending> of(const Payment& payment);
  static Task<> check(Payment payment);
  static void restart(const Payment& payment);
  void SwitchView(StepPage page);

  inline static Ref<UI_WinPaymentPending> Instance;
  Payment CurrentPayment;
  StepPage CurrentStep{};
  float CheckSecondLeft = 0;
};
