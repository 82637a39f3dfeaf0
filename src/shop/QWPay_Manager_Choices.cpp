// What the player can do while a payment by mobile money goes on.
#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Log.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "shop/Orders.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWin_General.h"

using Order = Orders::Order;

static float verificationTime() {
  auto& client = QworldServer_Manager::instance;
  return client && client->config ? client->config->paiementVerificationTime : 75;
}

Ptr<Order> QWPay_Manager::waitingOrder() const {
  Ptr<Order> found;
  for (auto& order : Orders::open()) {
    if (!order || !order->transaction || order->IsUserCancelled || !order->transaction->ussVerifyENCours) continue;
    if (!found || order->transaction == transactionEnCours) found = order;
  }
  return found;
}

bool QWPay_Manager::HavePaiementInCache() const { return waitingOrder() != nullptr; }

void QWPay_Manager::InitChronoPaiementVerification() { chrono_paiementVerification = verificationTime(); }

void QWPay_Manager::ActivateButtonComposerUssd(bool activate) {
  DiveZiz::Log("j'active le bouton ussd {0}", activate);
  paiementLaunched = activate;
}

void QWPay_Manager::StartChronoWaitRecheckPaiement() {
  auto& client = QworldServer_Manager::instance;
  chronoCheckPaiementUSSD = client && client->config ? client->config->delaiReCheckPaiementUSSD : 4;
  ActivateButtonComposerUssd(true);
  paiementState = Phase::kp10_Ussd_WaitRecheckPaiement;
}

void QWPay_Manager::RetryMobileMoneyPaiement() {
  if (!transactionEnCours) return;
  InitChronoPaiementVerification();
  errorPaiementState = Errors::erp00_No_Error;
  paiementState = Phase::kp08_Ussd_LaunchPaymentOnServer_Start;
}

void QWPay_Manager::OnResendSms() {
  nbreErrorsINITPaiement = nbreErrorVERIFYPaiemet = 0;
  RetryMobileMoneyPaiement();
  if (_Win_General) _Win_General->OpenWinCommandEnCours();
}

void QWPay_Manager::RecheckPaiement() {
  nbreErrorsINITPaiement = nbreErrorVERIFYPaiemet = 0;
  errorPaiementState = Errors::erp00_No_Error;
  StartChronoWaitRecheckPaiement();
  chrono_paiementVerification = std::clamp(verificationTime(), 40.f, 75.f);
  if (_Win_General) _Win_General->OpenWinCommandVerify();
}

// Nothing can be paid any more then; or it was, and the goods come.
void QWPay_Manager::withdraw() {
  auto order = transactionEnCours ? Orders::openOne(transactionEnCours->facture_code) : nullptr;
  ++turn;
  if (!order) return;
  order->IsUserCancelled = true;
  transactionEnCours = nullptr;
  ServerOps_CancelPaiement(order);
  listenAgain();
}

void QWPay_Manager::CancelTransaction() {
  withdraw();
  endPayment();
  if (_Win_General) _Win_General->CloseWinWithUIManager();
}

void QWPay_Manager::RecommencerPaiement() {
  std::string tag = transactionEnCours ? transactionEnCours->tagPack : "";
  withdraw();
  endPayment();
  // The shop may have changed since: its price is what counts now.
  auto pack = magasin->boutiqueActive ? magasin->boutiqueActive->GetPack(tag) : nullptr;
  if (!pack || !_Win_General) {
    if (_Win_General) _Win_General->CloseWinWithUIManager();
    return OpenBoutique();
  }
  InitTransaction(pack);
  paiementState = Phase::kp05_Ussd_waitCompleteCommande;
  _Win_General->OpenPaiementMethodWin();
}

void QWPay_Manager::OpenWinPaiementPending() {
  if (paiementState == Phase::kp20_PaimentSuccess) return;  // Paid in this very moment: the goods come.
  if (auto order = waitingOrder()) transactionEnCours = order->transaction;
  nbreErrorsINITPaiement = nbreErrorVERIFYPaiemet = 0;
  errorPaiementState = Errors::erp00_No_Error;
  paiementState = Phase::kp16_UssdCRMWin_Wait;
  listenAgain();
  OpenWinPaiementGeneral(false);
  _Win_General ? _Win_General->OpenWinCommandPending() : leaveToItself();
}

void QWPay_Manager::OpenPaiementNotFound() {
  if (auto& client = QworldServer_Manager::instance) client->tmpLogErrorRequete = GetTexteSignalerErreurPaiement();
  nbreErrorsINITPaiement = nbreErrorVERIFYPaiemet = 0;
  errorPaiementState = Errors::erp00_No_Error;
  paiementState = Phase::kp17_ErrorpaiementFinal;
  listenAgain();
  if (_Win_General) _Win_General->OpenWinPaiementNotFound("");
}

void QWPay_Manager::leaveToItself() {
  if (paiementState == Phase::kp00_NoPaimentRunning) return;
  ++turn;
  endPayment();
  listenAgain();
}

// Nobody waits for the shop: it is in line when the player gets there.
void QWPay_Manager::beginWithGame() {
  if (!instance) return;
  instance->listenAgain();
  magSyncLaunchedByLOADINGCREEN = true;
  LaunchSyncMagasin(false);
}

// At the first calm moment, unless it ends by itself before, or he has found it.
Task<> QWPay_Manager::ShowNotifTransactionTrouve() {
  if (std::exchange(toldOfUnfinished, true)) co_return;
  co_await realSeconds(4);
  auto isOver = [this] { return !HavePaiementInCache() || _Win_General; };
  co_await until([&] { return isOver() || isCalm(); });
  if (isOver()) co_return;
  DiveZiz::Log("transactionCache j'ai trouve une transaction dans les data ");
  DiveZiz::Log("transactionCache transaction en cours  {0}", waitingOrder()->PackTag);
  QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeNotif::qwPay_TransactionNonTermine});
}
