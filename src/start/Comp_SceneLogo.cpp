#include "start/Comp_SceneLogo.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Time.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/file/Preferences.h"
#include "engine/object/Call.h"
#include "liveops/QSuggestion_Manager.h"
#include "platform/Device.h"
#include "platform/Permissions.h"
#include "services/DlcHandler.h"
#include "services/QAnalytic_Manager.h"
#include "services/UI_WinUpdate.h"
#include "shell/GlobalExecutionManager.h"
#include "shell/LoadingManager.h"
#include "start/Comp_SceneTitre.h"
#include "start/QLaunchingScreen_Manager.h"

FIELDS(Comp_SceneLogo, logoTavrin, logoQE4, Loading_FetchUpdate, TestDlc, txtRechMaj, gameVersion, btnTapToPass,
       logoTavrinQE4Delay)
ACTIONS(Comp_SceneLogo, OnBtnToPassClick)

using QAnalytic_Manager::SendEvent;
using QData_Enum::AnalyticEvent;
using QData_Enum::Langue;
using QData_Enum::ModeGameplay;
using QData_Enum::PhaseSceneLogo;

namespace {

constexpr int searching = +PhaseSceneLogo::_01_RechercheMAJ, loading = +PhaseSceneLogo::_10_ChargementSauvegarde,
              logos = +PhaseSceneLogo::_11_LogoTavrinAnim, fast = +PhaseSceneLogo::_12_FastLoading;

}  // namespace

void Comp_SceneLogo::onCreated() {
  SendEvent(AnalyticEvent::Game_LaunchGame, true);
  constexpr int online = 1;
  if (!Preferences::has("ConfigType_QW")) Preferences::write("ConfigType_QW", online);
}

void Comp_SceneLogo::onStart() {
  DiveZiz::loadingDataOK = false;
  setText(gameVersion, device().version);
  DlcHandler::Init();
  show(TestDlc, DlcHandler::LatestReleaseBadge == "latest_test");  // Content that isn't published yet.
  QTrad_Manager::Init(device().language == Language::English ? +Langue::Anglais : +Langue::Francais);
}

void Comp_SceneLogo::onFrame() {
  // The player's own language is known once his game is read.
  if (phaseScene == loading) setText(txtRechMaj, Data_GameVocab::GetTexte("Comp_SceneLogo_1"));
  if (!std::exchange(launchedGame, true)) return StartGame(false);
  float passed = theClock().realDelta();
  // After a log-out the way here may not be over yet, and the next one would be refused.
  if ((chronoScene -= passed) <= 0 && DiveZiz::loadingDataOK && !LoadingManager::LoadingScreenActive()) {
    if (phaseScene == fast) launchFast();
    if (phaseScene == logos) LaunchSceneTitre();
  }
  if (phaseScene == searching && !std::exchange(updateChecked, true)) {
    if (!DlcHandler::SaveExists()) DlcHandler::Save(true);
    DlcHandler::Load();
    CheckUpdate();
  }
  LoadScene();
}

void Comp_SceneLogo::CheckUpdate() {
  const char* storage = "android.permission.WRITE_EXTERNAL_STORAGE";
  if (!Permissions::granted(storage)) Permissions::ask(storage);
  auto& scheduler = GlobalExecutionManager::Instance;
  if (!scheduler) return;
  auto found = weak(this, [this](int versions, int, std::int64_t size) {
    int done = DlcHandler::GetDownloadDoneCount();
    DiveZiz::Log("[Scene Logo] download done = {0}; check state = {1}...", done, DlcHandler::IsLastCheckSucceeded());
    auto& window = UI_WinUpdate::Instance;
    if (!done && !DlcHandler::IsLastCheckSucceeded()) {
      DiveZiz::Log("[Scene Logo] show necessary first download...");
      if (window) window->OpenForDownloadRequired([this] { CheckUpdate(); });
    } else if (size == 0) {
      if (window) window->CloseWin();  // It may have asked for a network.
      StartGame(false);
    } else if (window) {
      DiveZiz::Log("[Scene Logo] show download view...");
      SwapPhaseScene(+PhaseSceneLogo::_02_MAJ_DLC);
      window->Open(versions, size, [this] { StartGame(false); });
    }
  });
  scheduler->ExecuteCoroutine(
      "CheckUpdates", [found] { return DlcHandler::CheckUpdates(found); }, 0);
}

void Comp_SceneLogo::StartGame(bool) { SwapPhaseScene(loading); }

void Comp_SceneLogo::showLogos(bool on) {
  show(logoQE4, on);
  show(logoTavrin, on);
  show(btnTapToPass, on);  // Before, a tap would leave the loading behind, unfinished.
  show(Loading_FetchUpdate, !on);
}

void Comp_SceneLogo::SwapPhaseScene(int nouvellePhase) {
  DiveZiz::Log(" Swap Vers Phase ::{0}", PhaseSceneLogo(nouvellePhase));
  if (nouvellePhase != searching && nouvellePhase != loading && nouvellePhase != logos && nouvellePhase != fast) return;
  phaseScene = nouvellePhase;
  showLogos(phaseScene == logos);
  if (phaseScene == searching) setText(txtRechMaj, Data_GameVocab::GetTexte("Comp_SceneLogo_0"));
  if (phaseScene == loading) {
    SendEvent(AnalyticEvent::Game_OpennedSaveLoading, true);
    if (QLaunchingScreen_Manager::instance)
      QLaunchingScreen_Manager::instance->SetPhase(QWorld_Enum::LoadingScreenPhase::ls0_Start);
  }
  if (phaseScene != logos && phaseScene != fast) return;

  SendEvent(AnalyticEvent::SessionStart, true);
  SendEvent(phaseScene == logos ? AnalyticEvent::Game_OpennedLogo : AnalyticEvent::Game_OpennedFastLoading, true);
  chronoScene = logoTavrinQE4Delay;
  if (phaseScene == fast) {
    show(Loading_FetchUpdate, false);
    launchFast();
  }
  auto& client = QworldServer_Manager::instance;
  if (client && client->Verify_qwUserInfos() && client->qwUserInfos->isIdentified())
    SendEvent(AnalyticEvent::QW_Profil_Openned_Connected, true);
}

void Comp_SceneLogo::LoadScene() {
  if (std::exchange(QLaunchingScreen_Manager::LoadingComplete, false)) goOn();
}

// At most one window wants something of the player at a start.
Task<> Comp_SceneLogo::goOn() {
  Task<bool> suggestion = QSuggestion_Manager::ShowSuggestionNotif();
  if (co_await suggestion) QworldServer_Manager::alradyAutoShowQwPresentionWin = true;
  SwapPhaseScene(FastLoadingPossible(false) ? fast : logos);
  QAnalytic_Manager::AnalyticEvent_Patcher_EventAsync();
}

bool Comp_SceneLogo::FastLoadingPossible(bool afterUpdate) {
  constexpr int hours = 2, mostHours = 2;  // Whole ones.
  auto& game = GameManager::data;
  if (afterUpdate || !game) return false;
  if (DiveZiz::EcartDate(theClock().unixSeconds(), GameManager::EX_sessionDateLastEnd, hours) > mostHours) return false;
  if (game->storyVar <= 0) return false;
  auto& save = game->GameSavedEvo;
  return !save || !save->system || save->system->appVersion == device().version;
}

// --- Ways out ---

void Comp_SceneLogo::launchFast() {
  if (launchedFast || !DiveZiz::loadingDataOK || LoadingManager::LoadingScreenActive()) return;
  launchedFast = true;
  Comp_SceneTitre::InitSystem();
  LaunchSceneContinent();
}

void Comp_SceneLogo::OnBtnToPassClick() {
  if (clickCount == 0) LaunchSceneTitre();
  clickCount = 2;
}

void Comp_SceneLogo::LaunchSceneTitre() {
  if (!GameManager::data) return DiveZiz::LogError("[Scene Logo] Can't load Titre");
  LoadingManager::leave(ModeGameplay::Logo);
}

void Comp_SceneLogo::LaunchSceneContinent() {
  if (!GameManager::data) return DiveZiz::LogError("[Scene Logo] Can't load Continent");
  LoadingManager::leave(ModeGameplay::TitreLogo, true);
}
