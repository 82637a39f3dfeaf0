// The first version of the gateway's payments, from the number that pays to the end: one window with three pages. Who
// pays on a web page does it in front of this window.
#pragma once

#include "engine/object/Template.h"
#include "shop_screens/older/PaymentWait.h"

class PageView;
class PaymentNumber;

class UI_WinPaymentWaiting final : public PaymentWait {
 public:
  DESCRIBED(UI_WinPaymentWaiting, PaymentWait)
  enum class StepPage { None, RetrieveNumber, ConfirmPayment, Retry };

  // Asks for the money, and follows the payment.
  static Task<> RequestPayment(Payment payment);
  // The same on a page of the gateway.
  static Task<> OpenWin_ForCNetPay(Payment payment);

  Ref<Label> title;
  Ref<PaymentNumber> RetrieveNumberPage;
  Ref<Object> ConfirmPaymentPage, RetryPage;
  Ref<Button> CloseBtn, CheckPayBtn, NothingHappenedBtn, CheckPayBtn2, RetryBtn, ReportBtn;
  Template CNetWebViewBase;

  // On the page for his number.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override;
  bool RefreshWindow(const Args& parameters) override { return OpenWindow(parameters); }
  bool AllowSystemNavigationBack() const override { return !webPage; }  // It goes first.

  void onFrame() override;

 private:
  static constexpr float SecondsBeforeRecheck = 45, SecondsBeforeReport = 30;
  static Ref<UI_WinPaymentWaiting> of(const Payment& payment);
  bool hasWaited() const override { return remainingBeforeRecheck <= 0; }
  void OpenWin(StepPage page);
  void CheckPayment(bool retry);
  bool showPage(const std::string& address);
  void leavePage();

  StepPage CurrentStep{};
  float remainingBeforeRecheck = 0, remainingBeforeReport = 0;
  Ref<PageView> webPage;
  bool paysOnPage = false;
};
