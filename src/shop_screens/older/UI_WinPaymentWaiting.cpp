#include "shop_screens/older/UI_WinPaymentWaiting.h"

#include "account/GameManager_Report.h"
#include "core/DiveZiz_Log.h"
#include "core/QTrad_Manager.h"
#include "core/records/QData_SaveZorariVoroz.h"
#include "shell/PageView.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/PaymentNumber.h"
#include "shop_screens/older/UI_WinPaymentPending.h"

FIELDS(UI_WinPaymentWaiting, title, RetrieveNumberPage, ConfirmPaymentPage, RetryPage, CloseBtn, CheckPayBtn,
       NothingHappenedBtn, CheckPayBtn2, RetryBtn, ReportBtn, CNetWebViewBase)

using namespace Zorarivoroz_PaiementManager;

namespace {

void closeWaiting() { QCore_UIManager::CloseWindow<UI_WinPaymentWaiting>(); }

}  // namespace

bool UI_WinPaymentWaiting::OpenWindow(const Args& parameters) {
  auto payment = arg<Payment>(parameters, 0);
  if (!RetrieveNumberPage->SetData(payment, [payment] { RequestPayment(payment); })) return false;
  waitFor(payment);
  remainingBeforeRecheck = remainingBeforeReport = 0;
  onClick(CloseBtn, closeWaiting);
  for (auto& button : {CheckPayBtn, CheckPayBtn2}) onClick(button, [this] { CheckPayment(false); });
  onClick(NothingHappenedBtn, [this] { OpenWin(StepPage::Retry); });
  onClick(RetryBtn, [this] { CheckPayment(true); });
  onClick(ReportBtn, [payment] { GameManager::ReportPaiementIssue(payment); });
  OpenWin(StepPage::RetrieveNumber);
  return true;
}

void UI_WinPaymentWaiting::OpenWin(StepPage page) {
  if (std::exchange(CurrentStep, page) == page) return;
  setText(title,
          vocab(page == StepPage::RetrieveNumber ? "UI_WinPaymentWaiting_entreNum_0" : "UI_WinPaymentWaiting_retry_0"));
  show(RetrieveNumberPage, page == StepPage::RetrieveNumber);
  show(ConfirmPaymentPage, page == StepPage::ConfirmPayment);
  show(RetryPage, page == StepPage::Retry);
}

// Locked while its seconds run, the key that says "nothing happens" would never come on: it goes by its own.
void UI_WinPaymentWaiting::onFrame() {
  if (webPage) return;
  countDown(remainingBeforeReport, {NothingHappenedBtn}, "UI_WinPaymentWaiting_waiting_6",
            "UI_WinPaymentWaiting_waiting_6");
  if (!countDown(remainingBeforeRecheck, {CheckPayBtn, CheckPayBtn2}, "UI_WinPaymentWaiting_waiting_7",
                 "UI_WinPaymentWaiting_waiting_4"))
    return;
  auto payment = transaction;
  closeWaiting();
  if (payment->status == TransactionStatus::Pending) GatewayScreens::open<UI_WinPaymentPending>(payment);
}

// --- The payment ---

Ref<UI_WinPaymentWaiting> UI_WinPaymentWaiting::of(const Payment& payment) {
  return dynamic_cast<UI_WinPaymentWaiting*>(PaymentWait::of(payment).get());
}

Task<> UI_WinPaymentWaiting::RequestPayment(Payment payment) {
  if (auto window = of(payment)) {
    window->remainingBeforeRecheck = SecondsBeforeRecheck;
    window->remainingBeforeReport = SecondsBeforeReport;
    window->OpenWin(StepPage::ConfirmPayment);
  }
  auto asking = Zorarivoroz_PaiementManager::RequestPayment(payment);
  co_await asking;
  auto following = follow(payment);
  co_await following;
}

// Who follows the payment looks again.
void UI_WinPaymentWaiting::CheckPayment(bool retry) {
  remainingBeforeRecheck = SecondsBeforeRecheck;
  if (!retry) return;
  asksAgain = true;
  transaction->country = account()->country;  // The first version does without.
  OpenWin(StepPage::ConfirmPayment);
}

Task<> UI_WinPaymentWaiting::OpenWin_ForCNetPay(Payment payment) {
  if (auto window = of(payment)) window->OpenWin(StepPage::ConfirmPayment);
  auto asking = RequestPaymentOnPage(payment);
  std::string address = co_await asking;
  auto window = of(payment);
  if (!address.empty() && !(window && window->showPage(address))) {
    LeavePage(payment, false);
    if (!window) co_return;
    closeWaiting();
    co_return GatewayScreens::sayOops("UI_WinStore_4", "UI_WinMessageSystem_Paiement_33",
                                      [payment] { GameManager::ReportPaiementIssue(payment); });
  }
  if (address.empty()) follow(payment);  // It has failed, and says so.
}

bool UI_WinPaymentWaiting::showPage(const std::string& address) {
  Object& made = CNetWebViewBase.copy(object());
  webPage = made.get<PageView>();
  if (!webPage) {
    DiveZiz::Log("[WinPaymentWaiting] Corrupted Webview... [Destroy]");
    return made.destroy(), false;
  }
  paysOnPage = true;
  webPage->closed.add([this] { leavePage(); });
  webPage->called.add([this](auto& said) {
    DiveZiz::Log("[WinPaymentWaiting] Reaction attendu ... {0}", said);
    if (!said.starts_with(endOfPage)) return;
    webPage->Hide();
    leavePage();
  });
  webPage->Load(address);
  webPage->Show();
  return true;
}

void UI_WinPaymentWaiting::leavePage() {
  if (!std::exchange(paysOnPage, false)) return;
  LeavePage(transaction, true);
  follow(transaction);
}

// Whatever takes the window away: he may have paid on the page.
bool UI_WinPaymentWaiting::CloseWindow(const Args&) {
  leavePage();
  return true;
}
