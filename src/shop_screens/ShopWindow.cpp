#include "shop_screens/ShopWindow.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Thread.h"
#include "core/QTrad_Manager.h"
#include "core/records/QWPayMetaDataPack.h"
#include "engine/Clock.h"
#include "engine/input/DoubleTap.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/QNotification_ModalWin.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop/Zarivuzaroz_IvorirAzadavove.h"

FIELDS(ShopWindow, CloseBtn, LoadingPanel)

using QData_Enum::AnalyticEvent;

bool ShopWindow::OpenWindow(const Args& parameters) {
  auto& payments = QWPay_Manager::instance;
  if (!payments) return false;
  if (GivesWay()) {
    DiveZiz::RunOnTheMainThreadAsync([] { QWPay_Manager::instance->OpenWinPaiementPending(); });
    return false;
  }
  open(parameters);
  // A price lies where the map's key was: three slow taps there order nothing.
  DoubleTap::waitsForCalm(object());
  isOpen = true;
  onClick(CloseBtn, [this] { leaveByKey(); });
  statut = Phase::wshop02_MagasinSync_Wait;
  auto& client = QworldServer_Manager::instance;
  waitingTimeCoolDown = client && client->config ? client->config->SynchroMagasinWaitingTime : 30;
  QWPay_Manager::magasinSyncLaunchByShop = true;
  QWPay_Manager::LaunchSyncMagasin(false);
  bool held = payments->magasin->boutiqueActive != nullptr;
  show(LoadingPanel, !held);
  if (held) fill();
  askForInternet();
  return true;
}

// A payment that waits for the player comes first, whoever opens the shop.
bool ShopWindow::GivesWay() const { return QWPay_Manager::instance && QWPay_Manager::instance->HavePaiementInCache(); }

bool ShopWindow::CloseWindow(const Args&) {
  isOpen = false;
  statut = Phase::wshop00_Disable;
  if (auto& older = Zarivuzaroz_IvorirAzadavove::Instance) older->SaveTransaction();
  return true;
}

void ShopWindow::close() { QCore_UIManager::CloseWindow(ScreenType(type())); }

void ShopWindow::onFrame() {
  if (statut == Phase::wshop05_CloseShop) close();
  if (statut == Phase::wshop02_MagasinSync_Wait && (waitingTimeCoolDown -= theClock().realDelta()) <= 0)
    FinDeLaSynchroMagasin();
  auto& magasin = *QWPay_Manager::instance->magasin;
  if (statut == Phase::wshop04_ShopRunning && !magasin.running() && magasin.boutiqueActive != seller)
    FinDeLaSynchroMagasin();
  // A network that says nothing is none, for the player.
  constexpr float patience = 4;
  if (!heard && !offline && (unheard += theClock().realDelta()) > patience) tellOffline(offline = true);
}

// --- What it sells ---

void ShopWindow::FinDeLaSynchroMagasin() {
  if (!isOpen) return;
  if (!QWPay_Manager::instance->magasin->boutiqueActive) return leaveWithWord();
  statut = Phase::wshop03_WinAnimOpening;
  fill();
}

Task<> ShopWindow::fill() {
  auto shop = seller = QWPay_Manager::instance->magasin->boutiqueActive;
  Packs packs;
  std::string now;
  for (auto& pack : shop->GetAllPacksBytagUX(displayTag(), 0)) {
    auto testing = CheckPackDisplayConditions(pack);
    if (!co_await testing) continue;
    packs.add(pack);
    now += pack->tagPack + pack->prixAafficher + pack->prixBarredAafficher + "|";
  }
  bool inLine = statut >= Phase::wshop03_WinAnimOpening;
  if (packs.empty()) {
    if (inLine) leaveWithWord();
    co_return;
  }
  if (now != std::exchange(shown, now)) showPacks(packs);
  if (!inLine) co_return;
  show(LoadingPanel, false);
  statut = Phase::wshop04_ShopRunning;
  // He pays what he has seen, or sees what it costs now.
  auto chosen = std::exchange(wanted, nullptr);
  for (auto& pack : packs)
    if (chosen && pack->tagPack == chosen->tagPack && pack->prixAafficher == chosen->prixAafficher)
      OnPackSelected(pack);
}

Task<bool> ShopWindow::CheckPackDisplayConditions(Ptr<QWPayPack_Data> pack) {
  if (!pack || !pack->metadata || !pack->metadata->condition) co_return false;
  auto condition = pack->metadata->condition;
  auto testing = condition->TestAllConditions(false);
  co_return co_await testing;
}

// --- Choosing ---

void ShopWindow::OnPackSelected(const Ptr<QWPayPack_Data>& pack) {
  auto& payments = QWPay_Manager::instance;
  if (!pack || !payments) return;
  if (payments->HavePaiementInCache()) return payments->OpenWinPaiementPending();
  if (statut != Phase::wshop04_ShopRunning || payments->magasin->boutiqueActive != seller) {
    // A copy: its price may be written anew where it stands.
    wanted = make<QWPayPack_Data>(*pack);
    show(LoadingPanel, true);
    return;
  }
  if (offline) {
    buyOnceOnline(pack);
    return;
  }
  QAnalytic_Manager::SendEvent(
      pack->isPromo ? AnalyticEvent::ShopPromo_02_Buy_Click : AnalyticEvent::Shop_03_Click_PackBoutique_X, true);
  payments->InitTransaction(pack);
  payments->OpenWinPaiementGeneral(true);
}

// --- Without a shop, or without a network ---

void ShopWindow::leaveWithWord() {
  statut = Phase::wshop05_CloseShop;
  if (offline)
    QNotificationPopUp_Manager::ShowNotif(QData_Enum::notificationName::alert_internet_degre1, [] {
      if (QWPay_Manager::instance) QWPay_Manager::instance->OpenBoutique();
    });
  else if (isWholeShop())
    QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeNotif::qwPay_BoutiqueIndisponible});
}

void ShopWindow::CloseWithError() {
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Standard{.title = vocab("UI_WinStore_4"), .message = vocab("UI_WinStore_5")});
  close();
}

// The network may be back since the window has said that there is none.
Task<> ShopWindow::buyOnceOnline(Ptr<QWPayPack_Data> pack) {
  show(LoadingPanel, true);
  auto asking = askForInternet();
  co_await asking;
  show(LoadingPanel, false);
  Action buy = weak(this, [this, pack] { OnPackSelected(pack); });
  offline ? void(QNotificationPopUp_Manager::ShowNotif(QData_Enum::notificationName::alert_internet_degre1, buy))
          : buy();
}

Task<> ShopWindow::askForInternet() {
  auto asking = QworldServer_Manager::TestInternetConnexion();
  offline = !co_await asking;
  heard = true;
  tellOffline(offline);
}
