#include "shop_screens/QWPay_UIWin_General.h"

#include "account/QworldServer_Manager.h"
#include "account_screens/PhoneCountry.h"
#include "core/DiveZiz_Log.h"
#include "platform/Dialler.h"
#include "shell/QCore_UIManager.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWin_PaiementEnCours.h"
#include "shop_screens/QWPay_UIWin_choixMoyenPaiement.h"
#include "shop_screens/QWPay_UIWin_commandeUSSD.h"
#include "shop_screens/QWPay_UIWin_commandeUSSDConfirmation.h"
#include "shop_screens/QWPay_UIWin_paiementNotFound.h"
#include "shop_screens/QWPay_UIWin_paiementPending.h"
#include "shop_screens/QWPay_UIWin_paiementVerify.h"

FIELDS(QWPay_UIWin_General, (_qWPay_UIWin_ChoixMoyenPaiement, optional), (_qWPay_UIWin_CommandeUSSD, optional),
       (_qWPay_UIWin_CommandeUSSDConfirmation, optional), (_QWPay_UIWin_PaiementEnCours, optional),
       (_qWPay_UIWin_PaiementNotFound, optional), (_qWPay_UIWin_PaiementPending, optional),
       (_qWPay_UIWin_PaiementVerify, optional), loadingScreen)

namespace {

Ptr<QWPayTransaction_Data> present() {
  auto& payments = QWPay_Manager::instance;
  return payments ? payments->transactionEnCours : nullptr;
}

}  // namespace

// --- Opening and closing ---

bool QWPay_UIWin_General::OpenWindow(const Args& parameters) {
  if (!QWPay_Manager::instance) return false;
  QWPay_Manager::instance->_Win_General = this;
  OpenHud(arg<bool>(parameters, 0, true));
  return true;
}

void QWPay_UIWin_General::OpenHud(bool normalOpen) {
  statut = Phase::wPay01_Waiting;
  isActive = true;
  LoadPanelActivation(true);
  if (normalOpen) OpenPaiementMethodWin();
}

// What goes on does so in silence.
bool QWPay_UIWin_General::CloseWindow(const Args&) {
  isActive = false;
  statut = Phase::wPay00_Desable;
  if (auto& payments = QWPay_Manager::instance) {
    payments->alradyShowWinPaiementVerify = false;
    payments->leaveToItself();
  }
  return true;
}

// The phone's back key does what the cross of the step in front does.
bool QWPay_UIWin_General::AllowSystemNavigationBack() const {
  if (_qWPay_UIWin_CommandeUSSD && _qWPay_UIWin_CommandeUSSD->country->closeList()) return false;
  PayView* front = nullptr;
  for (PayView* view : views())
    if (view && view->isOpen() && view->btnClose) front = view;
  if (front) front->btnClose->click();
  return !front;
}

void QWPay_UIWin_General::CloseWinWithUIManager() {
  if (isActive) QCore_UIManager::CloseWindow<QWPay_UIWin_General>();
}

void QWPay_UIWin_General::onFrame() {
  if (statut == Phase::wPay10_paiement_Start) {
    statut = Phase::wPay11_paiement_waiting;
    LaunchPaymentRequest();
  }
}

// --- The ways to pay ---

void QWPay_UIWin_General::OpenPaiementMethodWin(List<Means> means) {
  if (!isActive) return;
  auto& shop = QWPay_Manager::instance->magasin->boutiqueActive;
  if (means == nullptr || means.empty()) means = shop ? shop->GetMoyenPaiementForUX() : List<Means>();
  listMoyenPaiementTrouves = means;
  auto* store = means.find([](auto& one) { return one->isStore(); });
  if (store)
    OpenPaiementMethode(*store);
  else if (means.size() == 1 && means[0]->isUssd())
    OpenPaiementMethode(means[0]);
  else if (!means.empty())
    OpenWinChoosePaiementMethode(means);
  else
    CloseWinWithUIManager();  // There is nothing to wait for.
}

void QWPay_UIWin_General::OpenPaiementMethode(const Means& means) {
  if (!isActive) return;
  if (!means) return DiveZiz::Log("le moyen de paiement est null ");
  if (means->category.empty()) return DiveZiz::LogError("No category for the way to pay " + means->tagMP);
  QWPay_Manager::instance->SetMoyenPaiementTransactionEnCours(means);
  if (means->isStore())
    statut = Phase::wPay10_paiement_Start;
  else if (means->isUssd())
    OpenWincommandeUSSD(means);
}

void QWPay_UIWin_General::LaunchPaymentRequest() {
  auto means = present() ? present()->MoyenPaiement() : nullptr;
  if (!means) return CloseWinWithUIManager();
  auto& payments = *QWPay_Manager::instance;
  if (means->isStore()) {
    payments.paiementState = QWPay_Manager::Phase::kp01_StorePay_Start;
  } else if (means->isUssd()) {
    payments.paiementState = QWPay_Manager::Phase::kp06_Ussd_GetTransactionID_Start;
    OpenWinCommandEnCours();
  }
}

// --- Views ---

// Hides all others, and shows this one.
#define SHOW_VIEW(view, phase, ...) \
  if (!isActive || !view) return;   \
  CloseAllWindows();                \
  LoadPanelActivation(false);       \
  view->OpenWin(__VA_ARGS__);       \
  statut = Phase::phase;

void QWPay_UIWin_General::OpenWinChoosePaiementMethode(const List<Means>& means) {
  SHOW_VIEW(_qWPay_UIWin_ChoixMoyenPaiement, wPay02_chooseMoyenPaiement_running, means)
}
void QWPay_UIWin_General::OpenWinCommandEnCours() { SHOW_VIEW(_QWPay_UIWin_PaiementEnCours, wPay11_paiement_waiting) }
void QWPay_UIWin_General::OpenWinCommandPending() {
  SHOW_VIEW(_qWPay_UIWin_PaiementPending, wPay13_paiementPending_running)
}
void QWPay_UIWin_General::OpenWinCommandVerify() {
  SHOW_VIEW(_qWPay_UIWin_PaiementVerify, wPay14_paiementVerify_running)
}
void QWPay_UIWin_General::OpenWinPaiementNotFound(const std::string& msgSignalerErreur) {
  SHOW_VIEW(_qWPay_UIWin_PaiementNotFound, wPay15_paiementNotfound_running, msgSignalerErreur)
}

// The form stands over the ways to pay, where it came from them, and the confirmation over the form.
void QWPay_UIWin_General::OpenWincommandeUSSD(const Means& means) {
  if (!isActive || !_qWPay_UIWin_CommandeUSSD) return;
  LoadPanelActivation(false);
  _qWPay_UIWin_CommandeUSSD->OpenWin(means);
  statut = Phase::wPay03_CommandUSSD_running;
}

void QWPay_UIWin_General::OpenWinPaiementConfirmation(const std::string& email, const std::string& phoneCode,
                                                      const std::string& phone) {
  auto transaction = present();
  if (!isActive || !_qWPay_UIWin_CommandeUSSDConfirmation || !transaction) return;
  transaction->emailPaiement = email;
  transaction->phoneCountrycode = phoneCode;
  transaction->phonePaiement = phone;
  auto& client = QworldServer_Manager::instance;
  if (client && client->qwUserInfos) {
    client->qwUserInfos->emailPaiement = email;
    client->qwUserInfos->phonePaiement = phone;
    client->qwUserInfos->countryCodePaiement = phoneCode;
  }
  _qWPay_UIWin_CommandeUSSDConfirmation->OpenWin(
      phoneCode, phone, _qWPay_UIWin_CommandeUSSD ? _qWPay_UIWin_CommandeUSSD->country->flag : Picture());
  statut = Phase::wPay04_CommandUSSDConfirmation_running;
}

std::array<PayView*, 7> QWPay_UIWin_General::views() const {
  return {_qWPay_UIWin_ChoixMoyenPaiement.get(),
          _qWPay_UIWin_CommandeUSSD.get(),
          _qWPay_UIWin_CommandeUSSDConfirmation.get(),
          _QWPay_UIWin_PaiementEnCours.get(),
          _qWPay_UIWin_PaiementNotFound.get(),
          _qWPay_UIWin_PaiementPending.get(),
          _qWPay_UIWin_PaiementVerify.get()};
}

void QWPay_UIWin_General::CloseAllWindows() {
  for (PayView* view : views())
    if (view) view->object().active(false);
}

// --- What the views ask for ---

void QWPay_UIWin_General::OnConfirmeCommand() {
  if (!isActive || !present() || !present()->MoyenPaiement()) return;
  statut = Phase::wPay10_paiement_Start;
  if (auto& client = QworldServer_Manager::instance) client->SauvegardeSessionQW();
}

// Back from the operator's sheet he wants to know at once.
Task<> QWPay_UIWin_General::ComposerUssd() {
  auto means = present() ? present()->MoyenPaiement() : nullptr;
  if (!means) co_return;
  auto& code = means->codeDialUssd;
  auto failed = [](const std::string& why) { DiveZiz::LogError("USSD dialing failed: " + why); };
  if (code.find_first_not_of("0123456789*#+") != code.npos) co_return failed(code + " is no code");
  auto dialling = Dialler::dial("tel:" + replaced(code, "#", "%23"), present()->phonePaiement);
  bool dialled = co_await dialling;
  if (!dialled) failed("the phone can't dial " + means->codeDialUssd);
  QWPay_Manager::instance->chronoCheckPaiementUSSD = -1;
}

std::string QWPay_UIWin_General::FormatCameroonPhoneNumber(const std::string& phoneNumber) {
  std::string text;
  for (std::size_t i = 0; i < phoneNumber.size(); ++i) {
    if (i && i % 3 == 0) text += ' ';
    text += phoneNumber[i];
  }
  return text;
}
