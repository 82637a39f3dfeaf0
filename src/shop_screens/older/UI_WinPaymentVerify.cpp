#include "shop_screens/older/UI_WinPaymentVerify.h"

#include "account/GameManager_Report.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "save/QData_SaveZorariVoroz.h"
#include "services/QAnalytic_Manager.h"
#include "shell/UI_Dropdown.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/UI_PaySystemItem.h"
#include "shop_screens/older/UI_StoreItem.h"
#include "shop_screens/older/UI_WinPaymentPending.h"

FIELDS(UI_WinPaymentVerify, pack, verifyPanel, waitingPanel, retryPanel, title, paymentGate, paysystemIcon, closeBtn,
       okBtn, checkPayBtn, nothingHappenedBtn, retryBtn, reportBtn)

using QAnalytic_Manager::SendEvent;
using QData_Enum::AnalyticEvent;
using namespace Zorarivoroz_PaiementManager;

namespace {

constexpr float SecondsBeforeRecheck = 30, SecondsBeforeReport = 45;

std::string whoPays(const PaymentData& payment) {
  auto type = payment.paysystem ? payment.paysystem->_Type() : QData_PaySystem::Type::None;
  auto& country = account()->country;
  if (type == QData_PaySystem::Type::USSD && country) return country->GetFullPhoneNumber(payment.phone_number);
  return type == QData_PaySystem::Type::Bank ? payment.account_number : "N/A";
}

// Counts down on a button, which can be touched when the time is over.
void countDown(float& left, const Ref<Button>& button, const char* waiting, const char* ready) {
  if (left <= 0) return;
  left -= theClock().delta();
  button->interactable = left <= 0;
  setText(button, left > 0 ? filled("{0} ({1})", vocab(waiting), toInt(roundEven(left)) + 1) : vocab(ready));
}

}  // namespace

bool UI_WinPaymentVerify::OpenWindow(const Args& parameters) {
  auto payment = arg<Payment>(parameters, 0);
  if (!payment || payment->packs.empty()) return false;
  if (!pack->SetData(payment->packs[0]))
    return GatewayScreens::sayOops("UI_WinPaymentVerify_0", "UI_WinPaymentVerify_1"), false;
  Instance = this;
  transaction = payment;
  setText(pack->price, pack->GroupeTarifaire()->GetPriceToShow(payment->GetTotalPrice()));
  setText(paymentGate, whoPays(*payment));
  UI_Dropdown::showIcon(paysystemIcon, UI_PaySystemItem::ICONS_FOLDER, payment->GetPaysystemURL());
  onClick(closeBtn, [] { QCore_UIManager::CloseWindow<UI_WinPaymentVerify>(); });
  onClick(okBtn, [this] { StartPayment(transaction, ProcessStep::Init); });
  auto askAgain = [this] {
    manual_check = true;
    BlockForCheck();
    ShowPanel(PanelType::Waiting);
  };
  onClick(checkPayBtn, askAgain);
  onClick(retryBtn, askAgain);
  onClick(nothingHappenedBtn, [this] { ShowPanel(PanelType::Retry); });
  onClick(reportBtn, [this] { GameManager::ReportPaiementIssue(transaction); });
  SendEvent(AnalyticEvent::Shop_USSD_PagePanier, true);
  ShowPanel(PanelType::Order);
  return true;
}

void UI_WinPaymentVerify::ShowPanel(PanelType panel) {
  static constexpr const char* titles[] = {"UI_WinPaymentVerify_2", "UI_WinPaymentVerify_3", "UI_WinPaymentVerify_4"};
  setText(title, vocab(titles[static_cast<int>(panel)]));
  show(verifyPanel, panel == PanelType::Order);
  show(waitingPanel, panel == PanelType::Waiting);
  show(retryPanel, panel == PanelType::Retry);
}

void UI_WinPaymentVerify::BlockForCheck() {
  if (remainingBeforeRecheck <= 0) {
    remainingBeforeRecheck = SecondsBeforeRecheck;
    remainingBeforeRetry = SecondsBeforeReport;
  }
  for (auto& button : {checkPayBtn, nothingHappenedBtn}) button->interactable = false;
}

void UI_WinPaymentVerify::onFrame() {
  countDown(remainingBeforeRecheck, checkPayBtn, "UI_WinPaymentWaiting_waiting_7", "UI_WinPaymentWaiting_waiting_4");
  countDown(remainingBeforeRetry, nothingHappenedBtn, "UI_WinPaymentWaiting_waiting_6",
            "UI_WinPaymentWaiting_waiting_6");
}

// --- The payment ---

Ref<UI_WinPaymentVerify> UI_WinPaymentVerify::of(const Payment& payment) {
  return Instance && Instance->transaction == payment ? Instance : nullptr;
}

Task<> UI_WinPaymentVerify::StartPayment(Payment payment, ProcessStep step) {
  if (auto window = of(payment)) {
    window->BlockForCheck();
    window->ShowPanel(PanelType::Waiting);
  }
  SendEvent(AnalyticEvent::Shop_USSD_WaitSMS, true);
  if (step == ProcessStep::Init) {
    auto numbering = InitPaymentV2(payment);
    co_await numbering;
  }
  auto asking = step == ProcessStep::Page           ? RequestPaymentOnPage(payment)
                : step == ProcessStep::FirstVersion ? RequestPayment(payment)
                                                    : RequestPaymentV2(payment);
  co_await asking;
  if (step == ProcessStep::Page && payment->status == TransactionStatus::Failed) {
    if (of(payment)) QCore_UIManager::CloseWindow<UI_WinPaymentVerify>();
    co_return GatewayScreens::sayOops("UI_WinStore_4", "UI_WinMessageSystem_Paiement_33",
                                      [payment] { GameManager::ReportPaiementIssue(payment); });
  }
  constexpr float timeToConfirm = 10;
  if (payment->status == TransactionStatus::Pending) co_await seconds(timeToConfirm);
  auto following = follow(payment);
  co_await following;
}

Task<> UI_WinPaymentVerify::follow(Payment payment) {
  while (true) {
    auto asking = HandlePendingPayment(payment, false);
    auto status = co_await asking;
    auto window = of(payment);
    bool enough = window && window->manual_check && window->remainingBeforeRecheck <= 0;
    if (status == TransactionStatus::Pending && !enough) {
      if (!IsOpen(payment)) co_return;  // Somebody else plays now.
      co_await seconds(1);
      continue;
    }
    bool paid = status == TransactionStatus::Paid, given = paid && HandleNotPendingPayment(payment);
    if (given) SendEvent(AnalyticEvent::Shop_PurchaseMade, true);
    // Who has left hears of his goods alone; the map asks him about all else.
    if (!window) co_return;
    QCore_UIManager::CloseWindow<UI_WinPaymentVerify>();
    if (given)
      GatewayScreens::congratulate(payment);
    else if (status == TransactionStatus::NotEnough)
      GatewayScreens::sayNotEnough(payment);
    else if (!paid)
      GatewayScreens::open<UI_WinPaymentPending>(payment);
    co_return;
  }
}
