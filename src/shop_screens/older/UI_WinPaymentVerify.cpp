#include "shop_screens/older/UI_WinPaymentVerify.h"

#include "account/GameManager_Report.h"
#include "core/QTrad_Manager.h"
#include "core/records/QData_SaveZorariVoroz.h"
#include "shell/UI_Dropdown.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/UI_PaySystemItem.h"
#include "shop_screens/older/UI_StoreItem.h"

FIELDS(UI_WinPaymentVerify, pack, verifyPanel, waitingPanel, retryPanel, title, packIntro, paymentGate, paysystemIcon,
       closeBtn, okBtn, checkPayBtn, nothingHappenedBtn, checkPayBtn2, retryBtn, reportBtn)

using QData_Enum::AnalyticEvent;
using namespace Zorarivoroz_PaiementManager;

namespace {

std::string whoPays(const PaymentData& payment) {
  auto type = payment.paysystem ? payment.paysystem->_Type() : QData_PaySystem::Type::None;
  auto& country = account()->country;
  if (type == QData_PaySystem::Type::USSD && country) return country->GetFullPhoneNumber(payment.phone_number);
  return type == QData_PaySystem::Type::Bank ? payment.account_number : "N/A";
}

}  // namespace

bool UI_WinPaymentVerify::OpenWindow(const Args& parameters) {
  auto payment = arg<Payment>(parameters, 0);
  if (!payment || payment->packs.empty()) return false;
  if (!pack->SetData(payment->packs[0]))
    return GatewayScreens::sayOops("UI_WinPaymentVerify_0", "UI_WinPaymentVerify_1"), false;
  waitFor(payment);
  setText(pack->price, pack->GroupeTarifaire()->GetPriceToShow(payment->GetTotalPrice()));
  setText(paymentGate, whoPays(*payment));
  UI_Dropdown::showIcon(paysystemIcon, UI_PaySystemItem::ICONS_FOLDER, payment->GetPaysystemURL());
  onClick(closeBtn, [] { QCore_UIManager::CloseWindow<UI_WinPaymentVerify>(); });
  onClick(okBtn, [this] { StartPayment(transaction, ProcessStep::Init); });
  auto CheckPayment = [this] {
    manual_check = true;
    BlockForCheck();
  };
  onClick(checkPayBtn, CheckPayment);
  onClick(checkPayBtn2, CheckPayment);
  onClick(retryBtn, [this, CheckPayment] {
    CheckPayment();
    ShowPanel(PanelType::Waiting);
  });
  onClick(nothingHappenedBtn, [this] { ShowPanel(PanelType::Retry); });
  onClick(reportBtn, [this] { GameManager::ReportPaiementIssue(transaction); });
  GatewayScreens::tell(AnalyticEvent::Shop_USSD_PagePanier);
  ShowPanel(PanelType::Order);
  return true;
}

void UI_WinPaymentVerify::ShowPanel(PanelType panel) {
  static constexpr const char* titles[] = {"UI_WinPaymentVerify_2", "UI_WinPaymentVerify_3", "UI_WinPaymentVerify_4"};
  setText(title, vocab(titles[static_cast<int>(panel)]));
  show(packIntro, panel == PanelType::Order);
  show(verifyPanel, panel == PanelType::Order);
  show(waitingPanel, panel == PanelType::Waiting);
  show(retryPanel, panel == PanelType::Retry);
}

void UI_WinPaymentVerify::BlockForCheck() {
  if (remainingBeforeRecheck <= 0) {
    remainingBeforeRecheck = SecondsBeforeRecheck;
    remainingBeforeRetry = SecondsBeforeReport;
  }
  for (auto& button : {checkPayBtn, checkPayBtn2, nothingHappenedBtn, retryBtn, reportBtn})
    button->interactable = false;
}

void UI_WinPaymentVerify::onFrame() {
  if (countDown(remainingBeforeRecheck, {checkPayBtn, checkPayBtn2}, "UI_WinPaymentWaiting_waiting_7",
                "UI_WinPaymentWaiting_waiting_4"))
    retryBtn->interactable = reportBtn->interactable = true;
  countDown(remainingBeforeRetry, {nothingHappenedBtn}, "UI_WinPaymentWaiting_waiting_6",
            "UI_WinPaymentWaiting_waiting_6");
}

// --- The payment ---

Task<> UI_WinPaymentVerify::StartPayment(Payment payment, ProcessStep step) {
  if (auto* window = dynamic_cast<UI_WinPaymentVerify*>(of(payment).get())) {
    window->BlockForCheck();
    window->ShowPanel(PanelType::Waiting);
  }
  GatewayScreens::tell(AnalyticEvent::Shop_USSD_WaitSMS);
  if (step == ProcessStep::Init) {
    auto numbering = InitPaymentV2(payment);
    co_await numbering;
  }
  auto asking = RequestPaymentV2(payment);
  co_await asking;
  constexpr float timeToConfirm = 10;
  if (payment->status == TransactionStatus::Pending) co_await seconds(timeToConfirm);
  auto following = follow(payment);
  co_await following;
}
