#include "start/QLaunchingScreen_Manager.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Log.h"
#include "core/Economy_Manager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/ui/Parts.h"
#include "liveops/QDailyRewards_Manager.h"
#include "save/OnlineSaveManager.h"
#include "save/PlayerRun_Manager.h"
#include "services/JoinCommunityConfig_Data.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop/QWPay_Manager.h"
#include "start/DiveZiz_Start.h"

FIELDS(QLaunchingScreen_Manager, progressBar, phaseDescription, percentageText)
ACTIONS(QLaunchingScreen_Manager, RetryUXFixLaunchingScreenSave)

using Phase = QWorld_Enum::LoadingScreenPhase;

namespace {

// Seconds, for what only reads this device.
constexpr float usualPatience = 40;

}  // namespace

// A phase that starts something; the phase that waits for it follows, and then the next step.
struct QLaunchingScreen_Manager::Step {
  Phase start;
  const char* caption;
  Task<> (*task)() = nullptr;                    // Without its end nobody can play. It sets the next phase itself.
  const char* problem = nullptr;                 // What the player is told when it fails.
  void (*module)() = nullptr;                    // A service. Without one the phase passes straight on.
  bool (*isReady)() = nullptr;                   // None: the service sets the next phase itself.
  float QWorldConfig_Data::*patience = nullptr;  // None: the service asks the player itself when it takes long.
  const char* tooLong = nullptr;

  Phase waiting() const { return Phase(+start + 1); }
  Phase next() const { return Phase(+start + 2); }
};

const std::vector<QLaunchingScreen_Manager::Step>& QLaunchingScreen_Manager::steps() {
  using Config = QWorldConfig_Data;
  static const std::vector<Step> all = {
      {Phase::ls1_LoadBD_Start, "LaunchingScreen03_loadBD", DiveZiz::LoadBD, "LaunchingScreen_Problem_Data"},
      {Phase::ls3_LoadLocalSave_Start, "LaunchingScreen01_LoadLocalSave", DiveZiz::LoadLocalSave,
       "LaunchingScreen_Problem_Save"},
      {Phase::ls5_CreateNewPartie_Start, "LaunchingScreen02_CreateNewPartie", DiveZiz::CreateNewPartie,
       "LaunchingScreen_Problem_Data"},
      // What the studio has changed from afar.
      {.start = Phase::ls8_RemoteConfig_Start,
       .caption = "LaunchingScreen04_loadremoteConfig",
       .module = RemoteConfigSystem_Manager::Init,
       .isReady = RemoteConfigSystem_Manager::isRemoteConfigReady,
       .patience = &Config::remoteConfig_Loading_WaitingTime,
       .tooLong = "les remote ont mis trop de temps"},
      {.start = Phase::ls10_InitPub_Start,
       .caption = "LaunchingScreen05_initPub",
       .module = QAdsSystem_Manager::Initialisation,
       .isReady = QAdsSystem_Manager::IsInitialize,
       .patience = &Config::PubInit_Loading_WaitingTime,
       .tooLong = "les PUB ont mis trop de temps"},
      {.start = Phase::ls12_SyncQw_Start,
       .caption = "LaunchingScreen06_syncQW",
       .module =
           [] {
             QworldServer_Manager::instance->kloadingScrenSyncServerQW = true;
             QworldServer_Manager::instance->SyncSessionServer_Launch();
           }},
      {.start = Phase::ls14_SyncCDNAbsolu_Start, .caption = "LaunchingScreen07_absCDN"},
      {.start = Phase::ls16_OnlineSave_Start,
       .caption = "LaunchingScreen08_onlineSave",
       .module =
           [] {
             OnlineSaveManager::Instance->cloudSaveSTartByLoading = true;
             OnlineSaveManager::Instance->Initialize({}, false);
           }},
      {.start = Phase::ls18_SyncCDRelatif_Start, .caption = "LaunchingScreen09_RELCDN"},
      {.start = Phase::ls20_InitBoutique_Start,
       .caption = "LaunchingScreen10_initBtik",
       .module = QWPay_Manager::beginWithGame,
       .isReady = [] { return true; },
       .patience = &Config::Shop_Loading_WaitingTime,
       .tooLong = "le magasin a  mis trop de temps"},
      {.start = Phase::ls22_SyncEconomy_Start, .caption = "LaunchingScreen11_economy"},
      {.start = Phase::ls24_SyncPaiement_Start, .caption = "LaunchingScreen12_paiement"},
      {.start = Phase::ls26_SyncMsgQw_Start,
       .caption = "LaunchingScreen13_msgQw",
       .module = [] { QworldServer_Manager::LaunchKDOSyncExternal(1); },
       .patience = &Config::syncKdo_WaitingTime,
       .tooLong = "les kdo ont  mis trop de temps"},
      // The economy's numbers and the calendar of daily rewards.
      {.start = Phase::ls28_InitOtherModule_Start,
       .caption = "LaunchingScreen15_otherModule",
       .module =
           [] {
             Economy_Manager::Initialisation();
             QDailyRewards_Manager::InitDayliReward();
           },
       .isReady = [] { return true; },
       .patience = &Config::syncKdo_WaitingTime,
       .tooLong = "les kdo ont  mis trop de temps"},
  };
  return all;
}

const QLaunchingScreen_Manager::Step* QLaunchingScreen_Manager::stepOf(Phase phase) {
  for (auto& step : steps())
    if (phase == step.start || phase == step.waiting()) return &step;
  return nullptr;
}

void QLaunchingScreen_Manager::onCreated() {
  if (!instance) instance = this;
  LoadingComplete = false;
  for (auto* service : {PlayerRun_Manager::Initialisation, QworldServer_Manager::Initialisation})
    guarded("a service of the player", service);
}

void QLaunchingScreen_Manager::onFrame() {
  if (currentPhase == Phase::ls0_Start) {
    setText(phaseDescription, vocab("Comp_SceneLogo_2"));
    SetPhase(Phase::ls1_LoadBD_Start);
  } else if (currentPhase == Phase::ls30_LoadingComplete) {
    LoadingEnd();
  } else if (auto* step = stepOf(currentPhase)) {
    currentPhase == step->start ? begin(*step) : wait(*step);
  }
}

void QLaunchingScreen_Manager::begin(const Step& step) {
  // The player is still writing to the studio about the account.
  if (step.start == Phase::ls14_SyncCDNAbsolu_Start &&
      QCore_UIManager::GetOpenedWindowOfType("QWorld_UI_SignalerProbleme"))
    return;
  setText(phaseDescription, vocab(step.caption));
  // Before the module starts: it may be done at once, and set the phase after this one.
  SetPhase(step.waiting());
  auto& client = QworldServer_Manager::instance;
  waitingTime = step.patience && client && client->config ? (*client->config).*step.patience
                : step.task || step.patience              ? usualPatience
                                                          : 0;
  if (step.module && !guarded(step.caption, step.module)) SetPhase(step.next());
  if (step.task) work = step.task();
}

void QLaunchingScreen_Manager::wait(const Step& step) {
  if (asks) return;
  if (!step.task && !step.module) return SetPhase(step.next());
  if (step.isReady && step.isReady()) return SetPhase(step.next());
  // A question to the player takes as long as it takes.
  bool late = waitingTime > 0 && !QCore_UIManager::UIOpenned() && (waitingTime -= theClock().realDelta()) <= 0;
  // A task that is over and has not set another phase has failed.
  if (step.task && (late || work->over())) return askToTryAgain(step);
  if (!late) return;
  DiveZiz::Log("[launchingScreen]  {0}, je passe a l'eatat suivantt ",
               step.tooLong ? step.tooLong : nameOf(step.start));
  SetPhase(step.next());
}

void QLaunchingScreen_Manager::askToTryAgain(const Step& step) {
  work->cancel();
  asks = true;
  Action again = weak(this, [this, start = step.start] {
    asks = false;
    currentPhase = start;
  });
  bool asked = QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = vocab("LaunchingScreen_Problem"),
                                   .message = vocab(step.problem),
                                   .okAction = again,
                                   .okText = vocab("Notif_btnReessayer"),
                                   .cancelAction = again,
                                   .executeCancelInClose = true},
      true);
  if (!asked) again();
}

void QLaunchingScreen_Manager::SetPhase(Phase newPhase) {
  // A service that answers late doesn't pull the start back, nor begins it anew.
  auto* now = stepOf(currentPhase);
  if (now ? newPhase < now->start : newPhase < currentPhase || (+currentPhase == 0 && newPhase > Phase::ls0_Start))
    return;
  bool isNew = executedPhases.insert(newPhase).second;
  DiveZiz::Log("[launchingScreen]  {0}", newPhase);
  if (isNew && newPhase != previousState) {
    QAnalytic_Manager::SendLoadingStateEvent(newPhase);
    previousState = newPhase;
  }
  currentPhase = newPhase;
  UpdateProgressBar();
}

void QLaunchingScreen_Manager::RetryUXFixLaunchingScreenSave() {
  auto* step = stepOf(currentPhase);
  if (!step || step->task) return;  // Those ask the player themselves.
  // The account's client has a question of its own; the last modules have time enough.
  if (step->start != Phase::ls12_SyncQw_Start && step->start != Phase::ls28_InitOtherModule_Start)
    currentPhase = step->start;
}

void QLaunchingScreen_Manager::UpdateProgressBar() {
  float share = static_cast<float>(+currentPhase) / static_cast<float>(valuesOf<Phase>().size() - 1);
  if (progressBar) progressBar->value(share);
  setText(percentageText, textOf(roundEven(share * 100)) + "%");
}

void QLaunchingScreen_Manager::LoadingEnd() {
  setText(phaseDescription, vocab("LaunchingScreen14_complete"));
  DiveZiz::Log("[launchingScreen]  lle loading est termine");
  LoadingComplete = true;
  guarded("what the studio published", [] {
    GameManager::ApplyCommunityConfigToManager();
    QworldServer_Manager::GetTavrinConfigToRemote();
  });
  currentPhase = Phase::ls00_Disable;
  executedPhases.clear();
}
