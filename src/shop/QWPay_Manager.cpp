#include "shop/QWPay_Manager.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/object/World.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "save/PlayerRunSave_Data.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/QNotification_ModalWin.h"
#include "shop/Orders.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop_screens/QWPay_UIWin_BaseShops.h"
#include "shop_screens/QWPay_UIWin_General.h"
#include "shop_screens/QWPay_UIWin_PromoShop.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QWPay_Manager)

using QData_Enum::AnalyticEvent;

namespace {

AT_START = Features::service(QWPay_Manager::Initialisation);
// After a log-out the payment belongs to nobody here any more; the store goes on with the next player.
AT_START = Features::reset([] {
  if (QWPay_Manager::instance) QWPay_Manager::instance->forgetPlayer();
});

}  // namespace

void QWPay_Manager::Initialisation() { theWorld().lasting().addChild("~~ QPAY MANAGER ~~").add<QWPay_Manager>(); }

void QWPay_Manager::onCreated() {
  if (instance) return object().destroy();
  instance = this;
  magasin = make<QWPayMagasin_Data>();
}

void QWPay_Manager::onStart() { theWorld().sceneChanged.add(weak(this, &QWPay_Manager::sceneLoaded)); }

void QWPay_Manager::onFrame() {
  magasin->Update();
  UpdatePromoChrono();
  UpdateErrorTransaction();
  UpdateSyncTransaction();
  float step = theClock().realDelta();
  if (chrono_paiementVerification > 0) chrono_paiementVerification -= step;
  if (silence > 0 && (silence -= step) <= 0) askAboutOpenOrders();
  if (!undelivered.empty() && (rest -= step) <= 0) receiveAgain();
  // Else he might buy again what he has. While he pays for something else he isn't disturbed.
  bool inShop = ShopIsOpen() && !_Win_General && paiementState == Phase::kp00_NoPaimentRunning;
  if (goodsWait && (isCalm() || inShop)) {
    goodsWait = false;
    if (inShop) CloseWinBoutiqueOrPromo();
    showGoods();
  }
}

void QWPay_Manager::sceneLoaded(std::string, std::string) {
  if (GameManager::CurrentScene() != QData_Enum::SceneLoad::Continent) return;
  listenAgain();
  ShowNotifTransactionTrouve();
  if (!startChrono) StartCooldown();
  receiveAgain();
}

void QWPay_Manager::forgetPlayer() {
  ++turn;
  endPayment();
  goodsWait = toldOfUnfinished = false;
  justPaid.clear();
  silence = 0;
}

bool QWPay_Manager::playerLeaves() {
  auto& client = QworldServer_Manager::instance;
  return client && client->florLaunchByLogOut;
}

// --- The shop ---

void QWPay_Manager::LaunchSyncMagasin(bool forceSyncBoutikQW) {
  if (instance) instance->magasin->LaunchSyncMagasin(forceSyncBoutikQW);
}

void QWPay_Manager::ResetMagasin() { magasin = make<QWPayMagasin_Data>(); }

void QWPay_Manager::MarquerLaFinDeLaSynchroDuMagasin() {
  if (_winPromo) _winPromo->FinDeLaSynchroMagasin();
  if (_winBoutique) _winBoutique->FinDeLaSynchroMagasin();
  if (_Win_General && magasin->boutiqueActive)
    _Win_General->listMoyenPaiementTrouves = magasin->boutiqueActive->GetMoyenPaiementForUX();
}

void QWPay_Manager::OpenBoutique() {
  if (HavePaiementInCache()) return OpenWinPaiementPending();
  QCore_UIManager::OpenWindow<QWPay_UIWin_BaseShops>({QWPay_UIWin_BaseShops::Filter::All},
                                                     {"QCurrencies_WalletMain_Hud"});
}

void QWPay_Manager::OpenPromo() {
  DiveZiz::Log("je clique sur la Promo ");
  if (HavePaiementInCache()) return OpenWinPaiementPending();
  QCore_UIManager::OpenWindow<QWPay_UIWin_PromoShop>({QWPay_UIWin_BaseShops::Filter::All},
                                                     {"QCurrencies_WalletMain_Hud"});
}

void QWPay_Manager::OpenGoodWin() { offerRuns() ? OpenPromo() : OpenBoutique(); }

bool QWPay_Manager::ShopIsOpen() const {
  return (_winBoutique && _winBoutique->isOpen) || (_winPromo && _winPromo->isOpen);
}

void QWPay_Manager::CloseWinBoutiqueOrPromo() {
  if (_winPromo) QCore_UIManager::CloseWindow<QWPay_UIWin_PromoShop>();
  if (_winBoutique) QCore_UIManager::CloseWindow<QWPay_UIWin_BaseShops>();
}

// --- A payment ---

void QWPay_Manager::InitTransaction(const Ptr<QWPayPack_Data>& packSelected) {
  ++turn;
  transactionEnCours = make<QWPayTransaction_Data>();
  transactionEnCours->status = nameOf(QWorld_Enum::transactionStatut::init);
  transactionEnCours->Pack(packSelected);
  transactionEnCours->market = magasin->GetTagGroupTarifaire();
  transactionEnCours->country = magasin->GetCountryBoutiqueQW();
}

void QWPay_Manager::SetMoyenPaiementTransactionEnCours(const Ptr<QWPayMoyenPaiement_Data>& means) {
  if (!transactionEnCours || !means) return;
  transactionEnCours->MoyenPaiement(means);
  auto& shop = magasin->boutiqueActive;
  auto carrier = shop ? shop->GetAggregateurByMoyenPaiement(means->tagMP) : nullptr;
  transactionEnCours->tagAggregateur = carrier ? carrier->tagMP : "";
}

void QWPay_Manager::OpenWinPaiementGeneral(bool normalOpen) {
  // What waits for the player comes before the windows that open by themselves.
  QCore_UIManager::OpenWindowAuthoring<QWPay_UIWin_General>({normalOpen}, !normalOpen);
}

bool QWPay_Manager::paiementPromoEnCours() const {
  auto pack = transactionEnCours ? transactionEnCours->Pack() : nullptr;
  return _Win_General && _Win_General->isActive && pack && pack->isPromo;
}

// Who looks at the payment sees them fly at once, all others at the next calm moment.
void QWPay_Manager::goodsOf(const Ptr<QWPayTransaction_Data>& transaction, bool shown) {
  justPaid.push_back(transaction);
  QAnalytic_Manager::SendEvent(AnalyticEvent::Shop_07_PaiementSuccess, true);
  // He is about to buy again what has come meanwhile: he sees it before he pays twice. Who has left is disturbed by
  // nothing: he may be fighting.
  bool looks =
      _Win_General || (QNotificationPopUp_Manager::instance && QNotificationPopUp_Manager::instance->CurrentNotif());
  bool asksNobody =
      paiementState == Phase::kp00_NoPaimentRunning || (paiementState >= Phase::kp05_Ussd_waitCompleteCommande &&
                                                        paiementState <= Phase::kp07_Ussd_GetTransactionID_Wait);
  bool again = looks && asksNobody && transactionEnCours && transactionEnCours->tagPack == transaction->tagPack;
  if (shown || again) {
    errorPaiementState = Errors::erp00_No_Error;
    paiementState = Phase::kp20_PaimentSuccess;
  } else {
    noteOfferBought(transaction->Pack());
    goodsWait = true;
  }
}

// The goods are safe already; what is left is to show them.
void QWPay_Manager::success() {
  noteOfferBought(transactionEnCours ? transactionEnCours->Pack() : nullptr);
  endPayment();
  CloseWinBoutiqueOrPromo();
  if (_Win_General) _Win_General->CloseWinWithUIManager();
  showGoods();
}

void QWPay_Manager::endPayment() {
  transactionEnCours = nullptr;
  paiementState = Phase::kp00_NoPaimentRunning;
  errorPaiementState = Errors::erp00_No_Error;
  nbreErrorsINITPaiement = nbreErrorVERIFYPaiemet = 0;
  paiementLaunched = false;
}

// Another phone must find them too, as soon as they are the player's.
Task<> QWPay_Manager::showGoods() {
  auto showing = QLootingSystem_RewardManager::ShowRewards();
  co_await showing;
  if (instance) instance->justPaid.clear();  // He may have taken the goods with others already.
  auto copying = QworldServer_Manager::LaunchSynchroCloudSave(false);
  co_await copying;
}

bool QWPay_Manager::isCalm() const {
  return GameManager::CurrentScene() == QData_Enum::SceneLoad::Continent && !QCore_UIManager::UIOpenned() &&
         !QStoryboarding_RoleRealisateur::IsAScenarioPlaying();
}
