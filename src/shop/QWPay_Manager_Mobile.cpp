// Payments by an operator's mobile money: the studio writes an invoice, has the operator ask the player, and knows how
// it ended. The order is on the disk before anybody is asked, and stays open until the studio names its end; whatever
// window, phone or answer is lost meanwhile.
#include <nlohmann/json.hpp>

#include "account/QworldServer_Manager.h"
#include "account/WebAnswer.h"
#include "core/DiveZiz_Log.h"
#include "engine/Clock.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/QNotification_ModalWin.h"
#include "shop/Orders.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWin_General.h"

using Order = Orders::Order;
using QData_Enum::notificationName;

namespace {

const QWorldConfig_Data& payConfig() {
  static const QWorldConfig_Data usual;
  auto& client = QworldServer_Manager::instance;
  return client && client->config ? *client->config : usual;
}

// No letter is cut in two.
std::string beginningOf(const std::string& text, std::size_t most) {
  if (text.size() <= most) return text;
  while (most > 0 && (text[most] & 0xC0) == 0x80) --most;
  return text.substr(0, most) + "...";
}

bool isMobile(const Ptr<Order>& order) {
  return order && order->transaction && !order->transaction->facture_code.empty();
}

Ptr<Order> mobileOrder(const Ptr<QWPayTransaction_Data>& transaction) {
  return transaction ? Orders::openOne(transaction->facture_code) : nullptr;
}

Task<Ptr<WebRequest>> post(std::string address, std::string body) {
  auto sending = QworldServer_Manager::SendRequestToWebServer(address, body, "POST");
  auto request = co_await sending;
  // The studio no longer takes the player for who he is: that comes first, then the payment again.
  auto& client = QworldServer_Manager::instance;
  if (request->status == 401 && client) client->ServerOpsManageErrors(request);
  co_return request;
}

}  // namespace

// --- One step a frame ---

void QWPay_Manager::UpdateSyncTransaction() {
  if (errorPaiementState != Errors::erp00_No_Error) return;
  switch (paiementState) {
    case Phase::kp01_StorePay_Start: buyFromStore(); return;
    case Phase::kp02_StorePay_Wait:
      // His own store's sheet may take as long as he likes.
      if (QCore_UIManager::GetOpenedModalOfType("PhoneSheetModal")) return;
      if ((storePatience -= theClock().realDelta()) <= 0) {
        TamponUpayErreur = PurchaseRefusal::EarlierPending;
        paiementState = Phase::kp03_StorePay_Error;
      }
      return;
    case Phase::kp03_StorePay_Error: UPayProcessPurchaseError(); return;
    case Phase::kp06_Ussd_GetTransactionID_Start:
      paiementState = Phase::kp07_Ussd_GetTransactionID_Wait;
      ServerOps_GetFactureCodeFromQW();
      return;
    case Phase::kp08_Ussd_LaunchPaymentOnServer_Start:
      ActivateButtonComposerUssd(false);
      paiementState = Phase::kp09_Ussd_LaunchPaymentOnServer_Wait;
      ServerOps_LaunchPaiementMobileMoneyQW();
      return;
    case Phase::kp10_Ussd_WaitRecheckPaiement:
      if ((chronoCheckPaiementUSSD -= theClock().realDelta()) <= 0)
        paiementState = Phase::kp11_Ussd_CheckPaiement_Start;
      return;
    case Phase::kp11_Ussd_CheckPaiement_Start:
      paiementState = Phase::kp12_Ussd_CheckPaiement_Wait;
      ServerOps_VerifyPaiementMobileMoneyQW();
      return;
    case Phase::kp15_UssdCRMWin_Start: OpenWinPaiementPending(); return;
    case Phase::kp20_PaimentSuccess: success(); return;
    default: return;
  }
}

// --- What the studio is asked ---

Task<> QWPay_Manager::ServerOps_GetFactureCodeFromQW() {
  int asked = turn;
  auto transaction = transactionEnCours;
  // What he has given up may be paid all the same: he is told so before anybody asks him for money again.
  for (auto& order : Orders::open()) {
    if (!isMobile(order) || !order->IsUserCancelled) continue;
    auto withdrawing = ServerOps_CancelPaiement(order);
    co_await withdrawing;
    if (Orders::openOne(order->TransactionUID)) {  // It can't be withdrawn now; is it paid?
      auto asking = settle(order, false);
      co_await asking;
    }
    if (asked != turn || paiementState != Phase::kp07_Ussd_GetTransactionID_Wait) co_return;
  }
  if (transaction) {
    DiveZiz::Log("[qwPay Log] Get Facture code ZorariVoroz ");
    auto sending = post(payConfig().RoutePaiement_Initiate(), transaction->ConvertToRequeteGetFactureCodeQW());
    auto request = co_await sending;
    if (asked != turn) co_return;  // Nobody was asked for money: it costs nothing.
    tempRequest = request;
    if (request->status == 422) LaunchSyncMagasin(true);  // That shop sells it no more: he goes back to today's.
    transaction->facture_code = webText(objectIn(*request), "facture_code");
  }
  if (transaction && !transaction->facture_code.empty())
    paiementState = Phase::kp08_Ussd_LaunchPaymentOnServer_Start;
  else
    ServerOps_ManageErrorPaiement();
}

Task<> QWPay_Manager::ServerOps_LaunchPaiementMobileMoneyQW() {
  int asked = turn;
  auto transaction = transactionEnCours;
  auto order = mobileOrder(transaction);
  if (transaction && !order) {
    order = make<Order>();
    order->TransactionUID = transaction->facture_code;
    order->PackTag = transaction->tagPack;
    order->StoreCountryISO = transaction->country;
    order->CreationTimestamp = theClock().unixSeconds();
    order->PaymentSource = +QData_Enum::RewardSource::AchatBoutique;
    order->transaction = transaction;
  }
  bool safe = false;
  if (order) {
    transaction->ussVerifyENCours = true;
    auto writing = Orders::begin(order);
    safe = co_await writing;
    if (asked != turn) co_return;
  }
  if (!safe) {
    ServerOps_ManageErrorPaiement();
    co_return;
  }
  DiveZiz::Log("[qwPayLog] Lancer Paiement QW");
  auto sending = post(payConfig().RoutePaiement_Launch(), transaction->ConvertToRequeteLancerPaymentQW());
  auto request = co_await sending;
  if (asked != turn) co_return;  // The order is open: it is asked about in silence.
  tempRequest = request;
  if (request->result == WebResult::Success)
    StartChronoWaitRecheckPaiement();
  else if (request->status == 417)
    CallWinErreurPaiement(Status::soldeInsuffisant);
  else if (request->status == 409)  // This invoice has ended meanwhile.
    CallWinErreurPaiement(Status::failed);
  else
    ServerOps_ManageErrorPaiement();
}

// Half a reply is none, and neither is one about another invoice.
Task<QWPay_Manager::Standing> QWPay_Manager::ask(Ptr<QWPayTransaction_Data> transaction, bool cancel) {
  auto& config = payConfig();
  DiveZiz::Log("[qwPayLog] Verifier Paiement QW");
  auto sending = post(cancel ? config.RoutePaiement_Cancel() : config.RoutePaiement_Verify(),
                      transaction->ConvertToRequeteVerifyPaymentQW());
  auto request = co_await sending;
  if (transaction == transactionEnCours) tempRequest = request;
  if (request->status == 417) co_return Status::soldeInsuffisant;
  auto said = objectIn(*request);
  std::string word = webText(said, "status"), about = webText(said, "facture_code");
  if (word.empty() || (!about.empty() && about != transaction->facture_code)) co_return std::nullopt;
  transaction->status = word;
  co_return valueOf<Status>(word).value_or(Status::error);
}

Task<> QWPay_Manager::ServerOps_VerifyPaiementMobileMoneyQW() {
  int asked = turn;
  auto order = mobileOrder(transactionEnCours);
  if (!order) {
    ServerOps_ManageErrorPaiement();
    co_return;
  }
  auto asking = ask(order->transaction, false);
  auto standing = co_await asking;
  if (standing == Status::paid) {
    auto giving = take(order);
    co_await giving;
    bool waits = asked == turn && paiementState == Phase::kp12_Ussd_CheckPaiement_Wait;
    if (waits && playerLeaves()) StartChronoWaitRecheckPaiement();
    co_return;
  }
  if (asked != turn || paiementState != Phase::kp12_Ussd_CheckPaiement_Wait) co_return;
  if (!standing) {
    ServerOps_ManageErrorPaiement();
  } else if (standing != Status::pending) {
    CallWinErreurPaiement(*standing);
  } else if (chrono_paiementVerification > 0) {
    StartChronoWaitRecheckPaiement();
  } else {
    paiementState = Phase::kp15_UssdCRMWin_Start;
  }
}

// --- What came of it ---

Task<> QWPay_Manager::take(Ptr<Order> order) {
  // After a log-out it isn't this player's; before, he finds it open in his account.
  if (Orders::openOne(order->TransactionUID) != order || playerLeaves()) co_return;
  auto bought = order->transaction;
  auto giving = Orders::deliver(order, order->TransactionUID);
  co_await giving;
  goodsOf(bought, bought == transactionEnCours);
}

Task<> QWPay_Manager::settle(Ptr<Order> order, bool cancel) {
  auto transaction = order->transaction;
  auto asking = ask(transaction, cancel);
  auto standing = co_await asking;
  if (!standing || standing == Status::pending || standing == Status::error) co_return;
  if (standing == Status::paid) {
    auto giving = take(order);
    co_await giving;
  } else if (standing == Status::soldeInsuffisant && !cancel) {
    // He might still find the money, and pay what he no longer expects.
    auto ending = ServerOps_CancelPaiement(order);
    co_await ending;
  } else if (transaction == transactionEnCours && paiementState != Phase::kp05_Ussd_waitCompleteCommande) {
    CallWinErreurPaiement(*standing);
  } else {  // He is told already, or chooses another way to pay.
    Orders::drop(order);
  }
}

void QWPay_Manager::askAboutOpenOrders() {
  bool any = false;
  bool watched = paiementState >= Phase::kp08_Ussd_LaunchPaymentOnServer_Start &&
                 paiementState <= Phase::kp12_Ussd_CheckPaiement_Wait;
  for (auto& order : Orders::open()) {
    if (!isMobile(order)) continue;
    any = true;
    if (!watched || order->transaction != transactionEnCours) settle(order, order->IsUserCancelled);
  }
  silenceLength = std::min(silenceLength * 1.5f, 60.f);
  silence = any ? silenceLength : 0;
}

void QWPay_Manager::listenAgain() {
  silenceLength = payConfig().delaiReCheckPaiementUSSD;
  silence = 0.1f;
}

// --- What goes wrong ---

Task<> QWPay_Manager::ServerOps_ManageErrorPaiement() {
  int asked = turn;
  bool verifying = paiementState == Phase::kp12_Ussd_CheckPaiement_Wait;
  if (verifying && ++nbreErrorVERIFYPaiemet <= payConfig().maxErrorVERIFYPaiemet) {
    StartChronoWaitRecheckPaiement();
    co_return;
  }
  if (!verifying && ++nbreErrorsINITPaiement < payConfig().maxErrorsINITPaiement) {
    chronoAutoFixErrorPaiement = payConfig().delaiAutoFixErrorPaiement;
    errorPaiementState = Errors::erp02_WaitAutoRetry;
    co_return;
  }
  errorPaiementState = Errors::erp01_ManageError;
  auto probing = QworldServer_Manager::TestInternetConnexion();
  internetPasse = co_await probing;
  if (asked != turn || errorPaiementState != Errors::erp01_ManageError) co_return;
  errorPaiementState = Errors::erp00_No_Error;
  if (!internetPasse)
    errorPaiementState = Errors::erp03_PopUpErreurInternet_Open;
  else if (!verifying)
    errorPaiementState = Errors::erp05_PopUpErreurINIT_Open;
  else if (alradyShowWinPaiementVerify)
    OpenPaiementNotFound();
  else
    paiementState = Phase::kp15_UssdCRMWin_Start;
}

void QWPay_Manager::UpdateErrorTransaction() {
  auto& client = QworldServer_Manager::instance;
  if (errorPaiementState == Errors::erp05_PopUpErreurINIT_Open) {
    if (client) client->tmpLogErrorRequete = GetTexteSignalerErreurPaiement();
    errorPaiementState = Errors::erp00_No_Error;
    nbreErrorsINITPaiement = nbreErrorVERIFYPaiemet = 0;
    paiementState = Phase::kp05_Ussd_waitCompleteCommande;
    listenAgain();
    auto close = weak(this, [this] {
      if (_Win_General) _Win_General->CloseWinWithUIManager();
    });
    QNotificationPopUp_Manager::ShowNotif(notificationName::paiementErreur_INIT,
                                          weak(this, &QWPay_Manager::RecommencerPaiement), close, true);
  } else if (errorPaiementState == Errors::erp03_PopUpErreurInternet_Open) {
    errorPaiementState = Errors::erp04_PopUpErreurInternet_Wait;
    bool unknown = !tempRequest || tempRequest->status != 0;
    auto leave = weak(this, [this] {
      if (_Win_General) _Win_General->CloseWinWithUIManager();
      leaveToItself();
    });
    QNotificationPopUp_Manager::ShowNotif(
        unknown ? notificationName::alert_connexionError_inconnue : notificationName::alert_internet_degre1,
        weak(this, &QWPay_Manager::ActionBtnRetryErrorInternet), leave, unknown);
  } else if (errorPaiementState == Errors::erp02_WaitAutoRetry) {
    if ((chronoAutoFixErrorPaiement -= theClock().realDelta()) > 0) return;
    errorPaiementState = Errors::erp00_No_Error;
    if (paiementState == Phase::kp09_Ussd_LaunchPaymentOnServer_Wait)
      RetryMobileMoneyPaiement();
    else if (paiementState == Phase::kp07_Ussd_GetTransactionID_Wait)
      paiementState = Phase::kp06_Ussd_GetTransactionID_Start;
    else if (paiementState == Phase::kp12_Ussd_CheckPaiement_Wait)
      paiementState = Phase::kp11_Ussd_CheckPaiement_Start;
  }
}

void QWPay_Manager::ActionBtnRetryErrorInternet() {
  nbreErrorsINITPaiement = nbreErrorVERIFYPaiemet = 0;
  InitChronoPaiementVerification();  // In a tunnel he could confirm nothing.
  errorPaiementState = Errors::erp02_WaitAutoRetry;
  chronoAutoFixErrorPaiement = payConfig().delaiAutoFixErrorPaiement;
}

// The studio has named the end, or there is too little money: then the question is withdrawn.
void QWPay_Manager::CallWinErreurPaiement(Status error) {
  auto name = error == Status::soldeInsuffisant ? notificationName::paiementErreur_SoldePB
              : error == Status::refused        ? notificationName::paiementErreur_refused
              : error == Status::failed         ? notificationName::paiementErreur_failed
                                                : notificationName::paiementErreur_Inconnue;
  if (auto& client = QworldServer_Manager::instance) client->tmpLogErrorRequete = GetTexteSignalerErreurPaiement();
  auto order = mobileOrder(transactionEnCours);
  ++turn;
  endPayment();
  if (order && (error == Status::refused || error == Status::failed)) Orders::drop(order);
  if (order && error == Status::soldeInsuffisant) {
    order->IsUserCancelled = true;
    ServerOps_CancelPaiement(order);
  }
  listenAgain();
  if (_Win_General) _Win_General->CloseWinWithUIManager();
  QNotificationPopUp_Manager::ShowNotif(name, nullptr, nullptr, true);
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Shop_06_PaiementError, true);
}

std::string QWPay_Manager::GetLogTextPaiement() const {
  return filled(
      "Statut paiement = {0}\n Wait Avant boucle Verify ={1} | Big delai Paiement ={2}\n Etat erreur paiement:{3}   | "
      "nbreErrur Init = {4}   | nbreErreur Verify = {5}\n ChronoAutoFix = {6}",
      paiementState, textOf(chronoCheckPaiementUSSD, 3), textOf(chrono_paiementVerification, 3), errorPaiementState,
      nbreErrorsINITPaiement, nbreErrorVERIFYPaiemet, textOf(chronoAutoFixErrorPaiement, 3));
}

std::string QWPay_Manager::GetTexteSignalerErreurPaiement() const {
  std::string text = GetLogTextPaiement();
  if (transactionEnCours) text += transactionEnCours->GetLogTransaction();
  if (tempRequest && !tempRequest->reply.empty())
    text += filled("CODE REQUERE PAIEMENT : {0}\n \n{1}", tempRequest->status, tempRequest->reply);
  text += "\n \n" + magasin->GetLogMagasin();
  constexpr std::size_t enough = 500;  // It may go by mail, and a shop's answer is long.
  if (auto& last = magasin->tempRequest) text += "==== DERNIERE REQUETE" + beginningOf(last->reply, enough);
  return text;
}
