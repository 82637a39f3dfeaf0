#include "shop_screens/older/UI_WinPaymentPending.h"

#include "account/GameManager_Report.h"
#include "core/DiveZiz_Device.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "services/JoinCommunityConfig_Data.h"
#include "shell/QNotification_ModalWin.h"
#include "shop/GameManager_Payments.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/UI_StoreItem.h"
#include "shop_screens/older/UI_WinPaySystem.h"
#include "shop_screens/older/UI_WinPaymentVerify.h"

FIELDS(UI_WinPaymentPending, title, PackView, PhoneView, WaitTimeView, IntroPage, CheckPage, ReportPage, CloseBtn,
       PayDoneBtn, PayCanceledBtn, NoSMSBtn, PhoneErrorBtn, BackBtn, EmailBtn, FacebookBtn, TwitterBtn)

using namespace Zorarivoroz_PaiementManager;
using Community = JoinCommunityConfig_Data;

namespace {

constexpr float MaxCheckSecond = 45;

void closePending() { QCore_UIManager::CloseWindow<UI_WinPaymentPending>(); }

void openPage(std::string Community::*french, std::string Community::*english) {
  bool isFrench = GameManager::data->langue() == +QData_Enum::Langue::Francais;
  DiveZiz::OpenLink((*GameManager::communityLinks).*(isFrench ? french : english));
}

}  // namespace

bool UI_WinPaymentPending::OpenWindow(const Args& parameters) {
  auto payment = arg<Payment>(parameters, 0);
  // It may have been paid while the window waited for its turn.
  if (!payment || payment->packs.empty() || payment->status == TransactionStatus::Paid) return false;
  if (payment->transaction_id.empty())
    return QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeNotif::Info_ConnectionKO}), false;
  if (!PackView->SetData(payment->packs[0]))
    return GatewayScreens::sayOops("UI_WinPaymentVerify_0", "UI_WinPaymentVerify_1"), false;
  Instance = this;
  CurrentPayment = payment;
  setText(PackView->price, PackView->GroupeTarifaire()->GetPriceToShow(payment->GetTotalPrice()));
  auto& country = account()->country;
  setText(PhoneView, country ? country->GetFullPhoneNumber(payment->phone_number) : payment->phone_number);
  NoSMSBtn->interactable = !HasEnded(*payment);
  onClick(CloseBtn, closePending);
  onClick(PayDoneBtn, [this] { SwitchView(StepPage::Check); });
  onClick(BackBtn, [this] { SwitchView(StepPage::Intro); });
  onClick(PayCanceledBtn, [payment] {
    GiveUpPayment(payment);
    closePending();
  });
  onClick(NoSMSBtn, [payment] {
    payment->status = TransactionStatus::Pending;
    payment->transaction_step = TransactionStep::Pay;
    closePending();
    GatewayScreens::open<UI_WinPaymentVerify>(payment);
    UI_WinPaymentVerify::StartPayment(payment, UI_WinPaymentVerify::ProcessStep::Request);
  });
  onClick(PhoneErrorBtn, [payment] { restart(payment); });
  onClick(EmailBtn, [payment] { GameManager::ReportPaiementIssue(payment); });
  onClick(FacebookBtn, [] { openPage(&Community::lienFacebook_fr, &Community::lienFacebook_en); });
  onClick(TwitterBtn, [] { openPage(&Community::lienTwitter_fr, &Community::lienTwitter_en); });
  GatewayScreens::tell(QData_Enum::AnalyticEvent::Shop_USSD_Error);
  SwitchView(StepPage::Intro);
  return true;
}

void UI_WinPaymentPending::SwitchView(StepPage page) {
  CurrentStep = page;
  static constexpr const char* titles[] = {"", "UI_WinPaymentWaiting_Pending_Intro_0",
                                           "UI_WinPaymentWaiting_Pending_Check_0",
                                           "UI_WinPaymentWaiting_Pending_Report_0"};
  setText(title, vocab(titles[static_cast<int>(page)]));
  show(IntroPage, page == StepPage::Intro);
  show(CheckPage, page == StepPage::Check);
  show(ReportPage, page == StepPage::Report);
  if (page != StepPage::Check) return;
  CheckSecondLeft = MaxCheckSecond;
  check(CurrentPayment);
}

void UI_WinPaymentPending::onFrame() {
  setText(WaitTimeView, std::to_string(toInt(CheckSecondLeft)) + "s");
  CheckSecondLeft = std::max(0.f, CheckSecondLeft - theClock().delta());
}

// --- The payment ---

Ref<UI_WinPaymentPending> UI_WinPaymentPending::of(const Payment& payment) {
  return Instance && Instance->CurrentPayment == payment && Instance->CurrentStep == StepPage::Check ? Instance
                                                                                                     : nullptr;
}

bool UI_WinPaymentPending::leave(const Payment& payment) {
  if (!Instance || Instance->CurrentPayment != payment) return false;
  closePending();
  return true;
}

Task<> UI_WinPaymentPending::check(Payment payment) {
  Reopen(payment);
  while (payment->status == TransactionStatus::Pending && of(payment) && of(payment)->CheckSecondLeft > 0) {
    auto asking = HandlePendingPayment(payment, false);
    co_await asking;
    co_await seconds(1);
  }
  bool paid = payment->status == TransactionStatus::Paid;
  if (!paid && !of(payment)) co_return;  // He went back, or left.
  if (!paid && GameManager::PaiementAccordeBeneficeDuDoute(payment)) {
    payment->status = TransactionStatus::Archived;
    GameManager::ArchiverPaiement(payment, GameManager::Archive::WithoutProof);
  }
  if (HandleNotPendingPayment(payment)) {
    if (paid) GameManager::ArchiverPaiement(payment, GameManager::Archive::Paid);
    if (of(payment)) closePending();
    GatewayScreens::congratulate(payment);
  } else if (paid) {
    if (of(payment)) closePending();  // Somebody else has heard of it first, and given the packs.
  } else if (auto window = of(payment)) {
    if (HasEnded(*payment)) GameManager::ArchiverPaiement(payment, GameManager::Archive::Failed);
    window->SwitchView(StepPage::Report);
  }
}

// The number was wrong: a payment of its own, for the first one may still be paid.
void UI_WinPaymentPending::restart(const Payment& payment) {
  GiveUpPayment(payment);
  auto next = make<PaymentData>();
  next->packs = payment->packs;
  next->country = account()->country;
  next->paysystem_tag = payment->paysystem_tag;
  next->subpaysystem_tag = payment->subpaysystem_tag;
  next->TryFillPaysystemIfNotExist();
  closePending();
  QCore_UIManager::OpenWindow<UI_WinPaySystem>({next, GatewayScreens::marketOf(*next), next->paysystem});
}
