#include "shop/QWPayMagasin_Data.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "platform/Billing.h"
#include "services/QAnalytic_Manager.h"
#include "shop/QWPay_Manager.h"
#include "start/QLaunchingScreen_Manager.h"

using QData_Enum::AnalyticEvent;

namespace {

// Seconds for the studio's answer, and for the store's. Later ones still count, for the next time.
constexpr float shopPatience = 10;

int shopLanguage() { return GameManager::data ? GameManager::data->langue() : 0; }

const QWorldConfig_Data& shopConfig() {
  static const QWorldConfig_Data usual;
  auto& client = QworldServer_Manager::instance;
  return client && client->config ? *client->config : usual;
}

}  // namespace

void QWPayMagasin_Data::LaunchSyncMagasin(bool forceSyncBoutikQW) {
  forceSyncBoutiqueQW |= forceSyncBoutikQW;
  if (running()) return;
  forgetOtherPlaces();
  syncState = Phase::mg01_CreateBoutikBackup;
}

void QWPayMagasin_Data::Update() {
  chronoResyncBoutikQW -= theClock().realDelta();
  UpdateErreurSync();
  if (errorState == Errors::er00_No_Error) UpdateSync();
}

// --- Bringing it in line ---

void QWPayMagasin_Data::UpdateSync() {
  auto& client = QworldServer_Manager::instance;
  switch (syncState) {
    case Phase::mg01_CreateBoutikBackup:
      if (!boutiqueBackUp) {
        DiveZiz::Log("[boutiqueBackUp] Boutique backup introuvable. Création d'une boutique de fallback.");
        boutiqueBackUp = GenerateBoutiqueBackUpAPK();
      }
      syncState = Phase::mg05_SyncBoutikQW_Start;
      return;
    case Phase::mg05_SyncBoutikQW_Start:
      if (!client || !client->VerifyFullSession() || !CheckSiBoutiqueQWSyncable()) {
        syncState = Phase::mg10_UPayCreateController_Start;
        return;
      }
      syncState = Phase::mg06_SyncBoutikQW_Wait;
      patience = shopPatience;
      ServerOps_GetBoutiqueQW();
      return;
    case Phase::mg06_SyncBoutikQW_Wait:
      if ((patience -= theClock().realDelta()) <= 0) syncState = Phase::mg10_UPayCreateController_Start;
      return;
    case Phase::mg10_UPayCreateController_Start: createController(); return;
    case Phase::mg11_UPayCreateController_Wait:
      if ((patience -= theClock().realDelta()) <= 0) syncState = Phase::mg07_AutoSwapBoutiqueActive;
      return;
    case Phase::mg02_UPaySyncPrice:
      // Every time: a shop that has just come in may sell what the store has long known.
      for (auto& shop : {boutiqueBackUp, boutiqueQW})
        if (shop) shop->UPaySyncPrice(uPayStoreController);
      syncState = Phase::mg04_SyncBoutikBackup_Success;
      return;
    case Phase::mg04_SyncBoutikBackup_Success: syncState = Phase::mg07_AutoSwapBoutiqueActive; return;
    case Phase::mg07_AutoSwapBoutiqueActive:
      SetAutoBoutiqueActive();
      syncState = Phase::mg08_FIN_SyncMagasin;
      return;
    case Phase::mg08_FIN_SyncMagasin: end(); return;
    default: return;
  }
}

// Another language or country: other texts, prices and ways to pay.
void QWPayMagasin_Data::forgetOtherPlaces() {
  auto& country = QworldServer_Manager::countryCodeTmp;
  for (auto* shop : {&boutiqueActive, &boutiqueQW, &boutiqueBackUp}) {
    if (!*shop) continue;
    bool moved = !country.empty() && !(*shop)->countryCode.empty() && (*shop)->countryCode != country;
    if (moved || (*shop)->language != shopLanguage()) *shop = nullptr;
  }
}

bool QWPayMagasin_Data::CheckSiBoutiqueQWSyncable() {
  if (std::exchange(forceSyncBoutiqueQW, false) || !boutiqueQW || !boutiqueQW->VerifyBoutique()) return true;
  if (chronoResyncBoutikQW > 0) return false;
  chronoResyncBoutikQW = shopConfig().delaiResynBoutiqueQW;
  return true;
}

void QWPayMagasin_Data::createController() {
  std::vector<std::string> tags;
  for (auto& shop : {boutiqueBackUp, boutiqueQW})
    if (shop)
      for (auto& tag : shop->UPayGetTagForController()) tags.push_back(tag);
  bool anyNew = false;
  for (auto& tag : tags) anyNew |= listeTagUPayController.insert(tag).second;
  syncState = Phase::mg02_UPaySyncPrice;
  bool known = uPayStoreController && !anyNew && storeLanguage == shopLanguage();
  if (listeTagUPayController.empty()) return DiveZiz::Log("[boutiqueBackUp] Aucun produit trouvé dans boutiqueBackUp.");
  if (!QWPay_Manager::instance || known) return;
  DiveZiz::Log("[boutiqueBackUp] Initialisation de la boutique .");
  syncState = Phase::mg11_UPayCreateController_Wait;
  patience = shopPatience;
  storeLanguage = shopLanguage();
  Billing::start({listeTagUPayController.begin(), listeTagUPayController.end()}, *QWPay_Manager::instance,
                 storeLanguage == +QData_Enum::Langue::Francais ? Language::French : Language::English);
}

void QWPayMagasin_Data::storeStarted(const Ptr<StoreController>& controller) {
  uPayStoreController = controller;
  if (syncState == Phase::mg11_UPayCreateController_Wait || !running()) syncState = Phase::mg02_UPaySyncPrice;
}

void QWPayMagasin_Data::storeFailed() {
  QAnalytic_Manager::SendEvent(AnalyticEvent::BoutikActive03_UpayControllleurNull, true);
  if (syncState == Phase::mg11_UPayCreateController_Wait) ServerOpsManageErrors();
}

void QWPayMagasin_Data::SetAutoBoutiqueActive() {
  for (auto& shop : {boutiqueQW, boutiqueBackUp})
    if (shop && !shop->initialized) QWPayBoutique_Data::InitBoutique(shop);
  auto sound = [](const Shop& shop) { return shop && shop->VerifyBoutique(); };
  boutiqueActive = sound(boutiqueQW) ? boutiqueQW : sound(boutiqueBackUp) ? boutiqueBackUp : nullptr;
  QAnalytic_Manager::SendEvent(!boutiqueActive                ? AnalyticEvent::BoutikActive02_NULL
                               : boutiqueActive == boutiqueQW ? AnalyticEvent::BoutikActive01_QW
                                                              : AnalyticEvent::BoutikActive00_backup,
                               true);
  if (!boutiqueActive || !boutiqueActive->UPayCheckMoyenPaiement() || uPayStoreController) return;
  boutiqueActive = nullptr;  // The phone's store would take the money, and hasn't started.
  QAnalytic_Manager::SendEvent(AnalyticEvent::BoutikActive03_UpayControllleurNull, true);
}

void QWPayMagasin_Data::end() {
  nbreErreurSyncMagasin = 0;
  syncState = Phase::mg00_No_Operation;
  if (std::exchange(QWPay_Manager::magasinSyncLaunchByShop, false) && QWPay_Manager::instance)
    QWPay_Manager::instance->MarquerLaFinDeLaSynchroDuMagasin();
  auto& client = QworldServer_Manager::instance;
  if (std::exchange(QWPay_Manager::magSyncLaunchedByFLOR, false) && client &&
      client->florPhase == QWorld_Enum::FlorPhase::f10_BoutiqueEconomySync_Run)
    client->florPhase = QWorld_Enum::FlorPhase::f11_QWPaiementSync_Start;
  if (std::exchange(QWPay_Manager::magSyncLaunchedByLOADINGCREEN, false) && QLaunchingScreen_Manager::instance)
    QLaunchingScreen_Manager::instance->SetPhase(QWorld_Enum::LoadingScreenPhase::ls22_SyncEconomy_Start);
}

// --- What goes wrong: tried again twice, then done without ---

Task<> QWPayMagasin_Data::ServerOpsManageErrors() {
  auto self = shared_from_this();  // Another store may take this one's place meanwhile.
  errorState = Errors::er01_ManageError;
  if (++nbreErreurSyncMagasin < shopConfig().errorMaxSyncMagasin) {
    chronoErreurSyncRetry = shopConfig().errorConnexionWaitTimeToRetry;
    errorState = Errors::er02_WaitAutoRetry;
    co_return;
  }
  auto probing = QworldServer_Manager::TestInternetConnexion();
  internetPasse = co_await probing;
  errorState = Errors::er05_ErreurNotFixed;
}

void QWPayMagasin_Data::UpdateErreurSync() {
  if (errorState == Errors::er02_WaitAutoRetry) {
    if ((chronoErreurSyncRetry -= theClock().realDelta()) > 0) return;
    errorState = Errors::er00_No_Error;
    if (syncState == Phase::mg06_SyncBoutikQW_Wait) forceSyncBoutiqueQW = true;
    syncState = syncState == Phase::mg06_SyncBoutikQW_Wait           ? Phase::mg05_SyncBoutikQW_Start
                : syncState == Phase::mg11_UPayCreateController_Wait ? Phase::mg10_UPayCreateController_Start
                                                                     : Phase::mg07_AutoSwapBoutiqueActive;
  } else if (errorState == Errors::er05_ErreurNotFixed) {
    errorState = Errors::er00_No_Error;
    nbreErreurSyncMagasin = 0;
    // Who sells by the studio alone can't sell without it.
    bool studio = syncState == Phase::mg06_SyncBoutikQW_Wait;
    if (studio) boutiqueQW = nullptr;
    syncState = studio ? Phase::mg10_UPayCreateController_Start : Phase::mg07_AutoSwapBoutiqueActive;
  }
}

std::string QWPayMagasin_Data::GetLogMagasin() const {
  auto tell = [](const Shop& shop) {
    return shop ? (shop->VerifyBoutique() ? "OK\n" : "Pas intègre\n") + shop->GetLogBoutique() : "Null";
  };
  const char* active = !boutiqueActive ? "Null" : boutiqueActive == boutiqueQW ? "Mode QW" : "Mode BackUp";
  return filled(
      "SYNC STATE MAGASIN = {0} |  Boutique Active = {1}   ChronoResync = {2} \n\n ERROR STATE MAGASIN = {3} | "
      "AutoRetryFix = {4}  | ChronoRetry = {5}\n\n --ETAT BOUTIK BACKUP = {6}\n\n --ETAT BOUTIK QW = {7}",
      syncState, active, chronoResyncBoutikQW, errorState, nbreErreurSyncMagasin, chronoErreurSyncRetry,
      tell(boutiqueBackUp), tell(boutiqueQW));
}
