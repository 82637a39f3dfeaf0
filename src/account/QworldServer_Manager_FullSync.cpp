// Everything in a row, when the player is at rest on the map: save, session, shop, gifts, and the copy in the cloud. A
// log-out is the same, and then makes this phone a new player's.
#include "account/QWorld_AccountWindow.h"
#include "account/QworldServer_Manager.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Background.h"
#include "engine/Clock.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Preferences.h"
#include "platform/Adverts.h"
#include "platform/Networks.h"
#include "platform/Notifications.h"
#include "save/OnlineSaveManager.h"
#include "save/PlayerRun_Manager.h"
#include "save/QMgr_SaveManager.h"
#include "shell/HudManagement_Comp.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop/Orders.h"
#include "shop/QWPay_Manager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

using Client = QworldServer_Manager;
using QWorld_Enum::qw_ProfilHudState;

void Client::FLOR_Launch(bool launchDirect) {
  cloudSaveCalledByFloor = false;  // The end of an earlier copy isn't the end of this run.
  // Another phone may have let go of the account meanwhile.
  if (config->florTimer && florPhase == FlorPhase::f2_Paused) {
    florChrono += 5;
    florPhase = FlorPhase::f1_WaitingNextFullSyncOnRun;
  } else if (launchDirect && (config->florTimer || florPhase != FlorPhase::f2_Paused)) {
    florChrono = 0;
    florPhase = FlorPhase::f3_DebutFullSync;
  } else {
    if (config->florTimer) florChrono = config->florDuree;
    florPhase = FlorPhase::f1_WaitingNextFullSyncOnRun;
  }
}

void Client::FLOR_Pause() {
  florSyncSessionQW = false;
  florPhase = FlorPhase::f2_Paused;
}

void Client::FLOR_Stop() {
  florSyncSessionQW = false;
  florPhase = FlorPhase::f0_Disabled;
}

bool Client::FLOR_CheckConflitautreModule() {
  for (auto* window : {&_winPresentationQW, &_winConnexion, &_winCreationCompte, &_winPassport, &_winReport})
    if (auto* open = QWorld_AccountWindow::in(*window); open && open->myState >= 1) return true;
  return false;
}

void Client::Update_FLOR() {
  // Whoever closes the window has changed his mind.
  bool closed = logOutWindow && !(*logOutWindow && (*logOutWindow)->object().activeInTree());
  if (florLaunchByLogOut && closed) florLaunchByLogOut = false;
  bool conflict = FLOR_CheckConflitautreModule();
  if (florPhase >= FlorPhase::f3_DebutFullSync && conflict && !florLaunchByLogOut) {
    HudManagement_Comp::LoadOnlineSaveActivation(false);
    cloudSaveCalledByFloor = false;
    florPhase = FlorPhase::f1_WaitingNextFullSyncOnRun;
  }
  switch (florPhase) {
    case FlorPhase::f1_WaitingNextFullSyncOnRun:
      if (conflict) return;
      florjeuLibre = config->florTimer
                         ? (florChrono -= theClock().delta()) <= 0
                         : GameManager::CurrentScene() == QData_Enum::SceneLoad::Continent &&
                               !QCore_UIManager::UIOpenned() && !QStoryboarding_RoleRealisateur::IsAScenarioPlaying();
      if (florjeuLibre) florPhase = FlorPhase::f3_DebutFullSync;
      return;
    case FlorPhase::f3_DebutFullSync:
      HudManagement_Comp::LoadOnlineSaveActivation(true);
      florSyncSessionQW = false;
      florPhase = FlorPhase::f4_SaveLocale;
      return;
    case FlorPhase::f4_SaveLocale:
      GameManager::SavePartie(0, false, 0, true);
      florPhase = FlorPhase::f5_SyncZorariVoroz_Start;
      return;
    case FlorPhase::f5_SyncZorariVoroz_Start:
      florPhase = FlorPhase::f6_SyncZorariVoroz_Run;
      florSyncSessionQW = true;
      SyncSessionServer_Launch();
      return;
    case FlorPhase::f6_SyncZorariVoroz_Run:  // The end of the session leads on.
      if (!florSyncSessionQW) florPhase = FlorPhase::f7_3rdPartySync_Start;
      return;
    case FlorPhase::f7_3rdPartySync_Start:
    case FlorPhase::f8_3rdPartySync_Run: florPhase = FlorPhase::f9_BoutiqueEconomySync_Start; return;
    case FlorPhase::f9_BoutiqueEconomySync_Start:
      // A log-out needs no shop.
      florPhase = florLaunchByLogOut || !QWPay_Manager::instance ? FlorPhase::f11_QWPaiementSync_Start
                                                                 : FlorPhase::f10_BoutiqueEconomySync_Run;
      if (florPhase == FlorPhase::f11_QWPaiementSync_Start) return;
      QWPay_Manager::magSyncLaunchedByFLOR = true;
      QWPay_Manager::LaunchSyncMagasin(false);
      return;
    case FlorPhase::f11_QWPaiementSync_Start:
    case FlorPhase::f12_QWPaiementSync_Run: florPhase = FlorPhase::f13_QWMessageSync_Start; return;
    case FlorPhase::f13_QWMessageSync_Start:
      florPhase = FlorPhase::f14_QWMessageSync_Run;
      phaseKdo = QData_Enum::KDOPhase::k01_SyncKdoServer_Start;
      launcher = 2;
      return;
    case FlorPhase::f15_CloudSave_Start:
      // A copy that is under way holds less than what was played since.
      if (cloudCopy && !cloudCopy->over()) return;
      florPhase = FlorPhase::f16_CloudSave_Run;
      cloudSaveCalledByFloor = true;
      if (OnlineSaveManager::Instance)
        cloudCopy = OnlineSaveManager::Instance->StartOnlineSave();
      else
        florPhase = FlorPhase::f17_SuccessFullLivesOpsSyncOnRun;
      return;
    case FlorPhase::f17_SuccessFullLivesOpsSyncOnRun:
      // The way back to the logo would be refused during another change of scene.
      if (florLaunchByLogOut && LoadingManager::LoadingScreenActive()) return;
      florPhase = FlorPhase::f0_Disabled;
      HudManagement_Comp::LoadOnlineSaveActivation(false);
      DiveZiz::Log("flor, le flor est terminee avec success");
      if (std::exchange(florLaunchByLogOut, false)) endLogOut();
      cloudSaveCalledByFloor = false;
      return;
    default: return;
  }
}

// --- After a sign-in ---

Task<> Client::LaunchSynchroCloudSave(bool forceShowWinChooseSave) {
  if (OnlineSaveManager::Instance) co_await OnlineSaveManager::Instance->Initialize({}, forceShowWinChooseSave);
}

// --- Log-out ---

void Client::ServerOp_UXDeconnexion() {
  auto window =
      QWorld_AccountWindow::in(_winPassport) ? _winPassport : QCore_UIManager::GetOpenedWindowOfType("UI_WinOption");
  logOutWindow = window ? std::optional(window) : std::nullopt;
  FLOR_Launch(true);
  florLaunchByLogOut = true;
}

// Without a copy in the cloud the game on this phone is the only one: then nobody can leave yet.
void Client::endLogOut() {
  auto endWindow = [](int state) {
    if (auto* open = QWorld_AccountWindow::in(_winPassport)) open->myState = state;
  };
  bool saved = OnlineSaveManager::Instance && OnlineSaveManager::Instance->cloudHoldsThisGame;
  if (!saved && OnlineSaveManager::Instance && OnlineSaveManager::Instance->staysAfterLogOut()) {
    endWindow(+qw_ProfilHudState::s12_Ending);
    EraseAllZorariVorozFiles();
    forgetAccount();
    Features::resetAll();
    RestartGame();
    return;
  }
  // What can't be erased would be the next player's.
  bool canLeave = saved && Files::canChange(QMgr_SaveManager::DataSaveDirectory());
  if (canLeave) {
    endWindow(+qw_ProfilHudState::s12_Ending);
    return ClearDataAfterLogOut(qwUserInfos ? qwUserInfos->uuidQWUser : "");
  }
  // He has just been shown another game there, and decides first.
  if (!saved && OnlineSaveManager::Instance &&
      OnlineSaveManager::Instance->myState == QWorld_Enum::CloudSaveSynchro_State::s4_WaitingPlayerChoose)
    return endWindow(+qw_ProfilHudState::s3_NoOperation);
  Action backToWindow = [endWindow] { endWindow(+qw_ProfilHudState::s3_NoOperation); };
  HudManagement_Comp::LoadPanelActivation(false, "");
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = vocab("LogOut_NotSaved_Title"),
                                   .message = vocab(saved ? "LogOut_NotErased" : "LogOut_NotSaved"),
                                   .okAction = backToWindow,
                                   .okText = "OK",
                                   .cancelAction = backToWindow,
                                   .executeCancelInClose = true},
      true);
}

void Client::forgetAccount() {
  Zorarivoroz_AccountManager::forget();
  Networks::signOut();
  stopSession();
  ++identityTurn;
  qwDeviceSession = nullptr;
  qwProfileInfos = nullptr;
  qwUserInfos = nullptr;
}

void Client::ClearDataAfterLogOut(const std::string& player) {
  QMgr_SaveManager::savesWereRead = QData_SaveZorariVoroz::AlreadyLoaded = false;  // Nothing is written any more.
  Orders::waitFor(player);
  QMgr_SaveManager::EraseAllOldData();
  // His account, game and profile go last and in one moment: a kill leaves the next player no part of them.
  inBackground(
      [folder = Folders::data(), saves = QMgr_SaveManager::DataSaveDirectory(), gone = Folders::cache() + "/gone"] {
        for (auto left : {QData_SaveZorariVoroz::fileName, "SaveOnlineConfig", "SaveExport", "backups", "damaged"})
          Files::remove(folder + "/" + left);
        Files::remove(gone);
        Files::remove(Files::move(saves, gone) ? gone : saves);
      });
  std::tuple newcomer(qwUserInfos, qwProfileInfos, qwDeviceSession);
  bool stays = isIdentified() && qwUserInfos->uuidQWUser != player;  // Who has just signed in begins his own game.
  forgetAccount();
  if (stays) std::tie(qwUserInfos, qwProfileInfos, qwDeviceSession) = newcomer, SauvegardeSessionQW();
  Notifications::cancelAll();  // His explorers' return, too.
  Adverts::forgetConsent();
  if (PlayerRun_Manager::instance) PlayerRun_Manager::instance->dataPlayerRun = make<PlayerRunSave_Data>();
  auto before = std::exchange(GameManager::data, make<QData_GameManager>());
  if (before && before->GameSavedEvo) {
    Orders::leaveBehind(*before->GameSavedEvo->payments, *GameManager::data->GameSavedEvo->payments);
    GameManager::data->keepSettingsOf(*before);
    Preferences::write("Language", before->langue());  // Earlier versions noted it in the game alone.
  }
  GameManager::data->GameSavedEvo->ConfigSaveTambour();
  Features::resetAll();
  RestartGame();
}

// During another change of scene it would be refused, and nothing is saved before it.
Task<> Client::RestartGame() {
  co_await until([] { return !LoadingManager::LoadingScreenActive(); });
  DiveZiz::Log("logout Reloading scene");
  using QData_Enum::ModeGameplay;
  bool onMap = GameManager::CurrentScene() == QData_Enum::SceneLoad::Continent;
  GameManager::data->exmodeGameplay = +(onMap ? ModeGameplay::Continent : ModeGameplay::TitreLogo);
  LoadingManager::LoadScene(QData_Enum::SceneLoad::Nowloading, false, nullptr, true);
}
