#include "save/OnlineSaveManager.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/file/Cipher.h"
#include "engine/file/Files.h"
#include "engine/file/Preferences.h"
#include "engine/object/World.h"
#include "platform/Notifications.h"
#include "save/GameManager_Load.h"
#include "save/GiftsAlong.h"
#include "save/PlayFabOnlineProvider.h"
#include "save/PlayerRun_Manager.h"
#include "save/QMgr_SaveManager.h"
#include "save/WaitingGame.h"
#include "services/QLeaderBoardManager.h"
#include "shell/HudManagement_Comp.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop/Orders.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "start/Comp_SceneTitre.h"
#include "start/QLaunchingScreen_Manager.h"
#include "worldmap/UI_WinListContinents.h"

FIELDS(OnlineSaveManager)

using GameManager::data;
using Recovery = OnlineRecuperationSaveState;

namespace {

AT_START = Features::service([] {
  auto& place = theWorld().lasting().addChild("~OnlineSaveManager");
  place.add<OnlineSaveManager>();
  place.add<PlayFabOnlineProvider>();
});
AT_START = Features::reset([] {
  OnlineSaveManager::OnlineSaveSystemState = {};
  OnlineSaveManager::_recuperationState = Recovery::completed;
  OnlineSaveManager::OnlineSaveDiff = OnlineSaveManager::OnlineSaveUserChooseLocal = false;
});

constexpr char lastTry[] = "LastTimeOnlineSave";

void logOnlineSave(const std::string& text) {
  if (OnlineSaveManager::DebugModule) DiveZiz::Log("[OnLineSave] - {0}", text);
}

// Something is under way as long as this lives, whatever way it ends.
struct Working {
  bool& flag;
  explicit Working(bool& flag) : flag(flag) { flag = true; }
  ~Working() { flag = false; }
};

Ptr<QWorldDeviceSession_Data> phone() {
  auto& client = QworldServer_Manager::instance;
  return client ? client->qwDeviceSession : nullptr;
}

// Who plays now.
std::string ownAccount() {
  auto& client = QworldServer_Manager::instance;
  return client && client->qwUserInfos ? client->qwUserInfos->uuidQWUser : "";
}

// A copy's name begins with its account's: a phone has more than one player.
std::string accountOf(const std::string& copy) { return copy.substr(0, copy.find('/')); }

// A fight isn't broken off for a question: the other game's answer would load everything anew. Nor is one that is about
// to begin, or a crossing, whose end would close the question under the player's finger.
bool asksHere() {
  auto scene = GameManager::CurrentScene();
  return !LoadingManager::SceneLeaves() && !UI_WinListContinents::IsCrossing() &&
         scene != QData_Enum::SceneLoad::PuzzleCombat && scene != QData_Enum::SceneLoad::Diapositive;
}

// None when both are as far.
Ptr<QData_SaveInfos> CompareGameInfosAndGetAdvanced(const Ptr<QData_SaveInfos>& one,
                                                    const Ptr<QData_SaveInfos>& other) {
  int ahead = one->CompareTo(other);
  return ahead > 0 ? one : ahead < 0 ? other : nullptr;
}

}  // namespace

void OnlineSaveManager::onCreated() {
  if (Instance) return object().destroy();
  Instance = this;
}

IOnlineSaveProvider* OnlineSaveManager::CurrentSaveProvider() {
  return Instance ? Instance->_currentSaveProvider : nullptr;
}

void OnlineSaveManager::CurrentSaveProvider(IOnlineSaveProvider* provider) {
  if (Instance && provider && !Instance->_currentSaveProvider && provider->ServicePlatform() == device().platform)
    Instance->_currentSaveProvider = provider;
}

void OnlineSaveManager::Forget(const IOnlineSaveProvider* provider) {
  if (Instance && Instance->_currentSaveProvider == provider) Instance->_currentSaveProvider = nullptr;
}

void OnlineSaveManager::Set_OnlineRecuperationSaveState(Recovery state) {
  if (!Comp_SceneTitre::Instance) return;
  _recuperationState = state;
  // The title has no buttons meanwhile, and the cloud may take its time: something has to move.
  HudManagement_Comp::LoadOnlineSaveActivation(state == Recovery::inprogress);
}

bool OnlineSaveManager::comesFrom(const std::string& copy) const {
  return data && data->GameSavedEvo && data->GameSavedEvo->cloudCopies.contains(copy);
}

// The first one was answered, if any was. What was sent since may not be there, and doesn't say whose game this is.
std::string OnlineSaveManager::lastKnownCopy() const {
  bool any = data && data->lastOnlineSave && !data->GameSavedEvo->cloudCopies.empty();
  return any ? data->GameSavedEvo->cloudCopies[0] : "";
}

// Copies of earlier versions don't name their account.
bool OnlineSaveManager::isAccounts() const {
  std::string copy = lastKnownCopy();
  return !copy.empty() && (copy.find('/') == copy.npos || accountOf(copy) == ownAccount());
}

bool OnlineSaveManager::isAnotherAccounts() const { return !lastKnownCopy().empty() && !isAccounts(); }

std::string OnlineSaveManager::gamesAccount() const {
  std::string copy = lastKnownCopy();
  return copy.find('/') == copy.npos ? "" : accountOf(copy);
}

// The copies stay known: an account that the studio finds again goes on with this game.
void OnlineSaveManager::accountIsGone(const std::string& account) {
  if (account.empty() || gamesAccount() != account) return;
  data->lastOnlineSave = 0;
  GameManager::SavePartie();
}

// Does this player keep this phone's game, or take that one? With another of the three it is another question.
std::string OnlineSaveManager::question(const CloudCopy& copy) const {
  return ownAccount() + " " + lastKnownCopy() + " " + copy.id;
}

// A payment under way is this account's: nobody else could ask what became of it.
bool OnlineSaveManager::staysAfterLogOut() const {
  return later == question(shown) && !isAccounts() && Orders::open().empty();
}

// --- A run, from the sign-in to its end ---

void OnlineSaveManager::onFrame() {
  if (myState == State::s4_WaitingPlayerChoose && HudManagement_Comp::loadPanelIsActivate)
    HudManagement_Comp::LoadPanelActivation(false, "");
  // A scene change may have closed the window.
  bool asks = myState == State::s4_WaitingPlayerChoose;
  unasked = asks && !QCore_UIManager::IsModalOpened() ? unasked + 1 : 0;
  if (unasked > 10) myState = State::s6_Ending;
  // A slow cloud holds nobody up; what it says later is still heard.
  bool waits = cloudSaveSTartByLoading && (myState == State::s1_Start || myState == State::s3_WaitingSynchroResult);
  startChrono = waits ? startChrono + theClock().realDelta() : 0;
  if (startChrono > 4) letGameStart();
  if (myState == State::s6_Ending) end();
}

void OnlineSaveManager::letGameStart() {
  if (std::exchange(cloudSaveSTartByLoading, false) && QLaunchingScreen_Manager::instance)
    QLaunchingScreen_Manager::instance->SetPhase(QWorld_Enum::LoadingScreenPhase::ls18_SyncCDRelatif_Start);
}

void OnlineSaveManager::end() {
  myState = State::s0_desable;
  if (std::exchange(_recuperationState, Recovery::completed) == Recovery::inprogress)
    HudManagement_Comp::LoadOnlineSaveActivation(false);
  if (HudManagement_Comp::loadPanelIsActivate) HudManagement_Comp::LoadPanelActivation(false, "");
  letGameStart();
}

// Signed in, so that the cloud can be asked.
Task<bool> OnlineSaveManager::open() {
  auto* provider = _currentSaveProvider;
  bool good = provider && co_await provider->Initialization(false, false);
  if (Preferences::has(lastTry))
    lastSaveDate = DateTime::ofPacked(std::strtoll(Preferences::read(lastTry, "").c_str(), nullptr, 10));
  good = good && co_await provider->Authentication(false, false);
  if (good) {
    OnlineSaveSystemState = ::OnlineSaveSystemState::active;
    QLeaderBoardManager::SendOwed();
  } else {
    logOnlineSave("the cloud can't be opened");
  }
  co_return good;
}

Task<> OnlineSaveManager::Initialize(Cancel ct, bool forceWinChoose) {
  auto& client = QworldServer_Manager::instance;
  bool pointless = cloudSaveSTartByLoading && client && client->qwServerIsDown;
  if (client && client->isIdentified() && !_currentSaveProvider) logOnlineSave("there is no service for this phone");
  if (!client || !client->isIdentified() || !_currentSaveProvider || ct.cancelled() || pointless) {
    myState = State::s6_Ending;
    co_return;
  }
  co_await until([this] { return !busy; });
  Set_OnlineRecuperationSaveState(Recovery::inprogress);
  myState = State::s1_Start;
  try {
    bool good = co_await open();
    if (good) {
      myState = State::s3_WaitingSynchroResult;
      co_await Synchronisation(forceWinChoose);
      co_return;
    }
    bool online = co_await QworldServer_Manager::TestInternetConnexion();
    if (!online) {
      ShowErrorConnexion(forceWinChoose);
      co_return;
    }
    OnlineSaveSystemState = ::OnlineSaveSystemState::problemFound;
    if (forceWinChoose) tellWhyNot(true);
  } catch (...) {
    logCaught("the game in the cloud");
  }
  myState = State::s6_Ending;
}

// The account's client has asked already when the game starts: then he just plays on.
void OnlineSaveManager::ShowErrorConnexion(bool forceWinChoose) {
  myState = State::s6_Ending;
  if (!cloudSaveSTartByLoading)
    QNotificationPopUp_Manager::ShowNotif(QData_Enum::notificationName::alert_internet_degre1,
                                          weak(this, [this, forceWinChoose] { Initialize({}, forceWinChoose); }));
}

void OnlineSaveManager::tellWhyNot(bool found) {
  if (!Comp_SceneTitre::Instance || cloudSaveSTartByLoading) return;
  std::string report = vocab("UI_WinActiveSave_16");
  if (auto at = report.find("#X"); at != report.npos) report.replace(at, 2, device().version);
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{
          .title = vocab("UI_OnlineSavesManager_5"),
          .message =
              found ? vocab("UI_WinActiveSave_10") + " " + vocab("UI_WinActiveSave_11") : vocab("UI_WinActiveSave_14"),
          .okAction = weak(this, [this] { Initialize({}, true); }),
          .okText = vocab("UI_WinActiveSave_12"),
          .cancelAction = found ? Action([] {}) : [] { LoadingManager::leave(QData_Enum::ModeGameplay::TitreLogo); },
          .cancelTxt = vocab(found ? "UI_WinActiveSave_13" : "UI_WinActiveSave_15"),
          .reportAction = found ? Action() : [report] { QworldServer_Manager::OpenWinReport(report, nullptr); }},
      true);
}

// What the cloud holds. Where a game waits here for its player, he is shown that one: it would take the copy's place.
Task<CloudCopy> OnlineSaveManager::playersGame() {
  auto reading = _currentSaveProvider->OnlineLoadGame();
  CloudCopy copy = co_await reading;
  auto waiting = copy.answered ? WaitingGame::of(ownAccount()) : nullptr;
  if (waiting) {
    auto describing = QData_SaveInfos::GetSaveInfosAdvanced(waiting->game, phone());
    copy.meta = co_await describing;
  }
  co_return copy;
}

Task<> OnlineSaveManager::Synchronisation(bool forceWinChoose) {
  auto reading = playersGame();
  CloudCopy copy = co_await reading;
  if (!copy.answered || !data || (!copy.meta && !isAnotherAccounts())) {
    logOnlineSave(copy.answered ? "the cloud holds no game yet" : "the cloud doesn't say what it holds");
    if (forceWinChoose) tellWhyNot(!copy.answered);
    // Who makes an account has his game in the cloud from then on; not who came to the title to look for another one.
    bool looks = forceWinChoose && Comp_SceneTitre::Instance;
    if (copy.answered && data && !cloudSaveSTartByLoading && !looks) co_await SaveData(copy.id);
    myState = State::s6_Ending;
    co_return;
  }
  // A slow answer may come in the middle of a fight. The next arrival on the map finds the same copy, and asks. Who
  // wants to think about it is asked again when he signs in or out.
  bool thinks = (isAnotherAccounts() || later == question(copy)) && !forceWinChoose;
  if (!comesFrom(copy.id) && (!asksHere() || thinks)) {
    myState = State::s6_Ending;
    co_return;
  }
  auto describing = QData_SaveInfos::GetSaveInfos(data, phone(), true);
  auto local = co_await describing;
  if (!comesFrom(copy.id)) {
    ShowConflictResolutionPopup(copy, local, forceWinChoose);
    co_return;
  }
  if (local->CompareTo(copy.meta) > 0) co_await SaveData(copy.id);
  myState = State::s6_Ending;
}

// --- The player chooses ---

void OnlineSaveManager::ShowConflictResolutionPopup(const CloudCopy& copy, const Ptr<QData_SaveInfos>& local,
                                                    bool signedIn) {
  shown = copy, later = "";  // He is asked anew, also about what he had put off.
  if (isAnotherAccounts()) {
    myState = State::s4_WaitingPlayerChoose;
    return OfferOwnGame(weak(this, &OnlineSaveManager::KeepNone));
  }
  // Who has signed in to get his game back has nothing to choose while none has begun here. Nor has who just left
  // another player's for it.
  if ((signedIn || data->dureePartie < 60) && !local->_StoryVar && !local->_Vostras && !local->_Aps) {
    KeepCloudGame();
    return;
  }
  myState = State::s4_WaitingPlayerChoose;
  HudManagement_Comp::LoadOnlineSaveActivation(false);
  auto advanced = CompareGameInfosAndGetAdvanced(copy.meta, local);
  Action none = weak(this, &OnlineSaveManager::KeepNone);
  if (!QCore_UIManager::OpenModal("UI_OnlineSavesManager", {none, copy.meta, local, advanced, false}))
    myState = State::s6_Ending;
}

void OnlineSaveManager::KeepNone() {
  later = question(shown);
  myState = State::s6_Ending;
}

Task<bool> OnlineSaveManager::KeepCloudGame() { return carryOut(&OnlineSaveManager::SaveDatasOnlineToLocale); }
Task<bool> OnlineSaveManager::KeepLocalGame() { return carryOut(&OnlineSaveManager::replaceCloudGame); }

Task<bool> OnlineSaveManager::carryOut(Choice choice) {
  myState = State::s5_runSave;
  HudManagement_Comp::LoadPanelActivation(true, vocab("LaunchingScreen08_onlineSave"));
  auto result = CloudWrite::Failed;
  try {
    auto working = (this->*choice)();
    result = co_await working;
    if (result == CloudWrite::OtherCopy) {
      co_await Synchronisation(false);  // Another phone was faster: its game was not seen yet.
      co_return false;
    }
  } catch (...) {
    logCaught("keeping one of two games");
  }
  if (result == CloudWrite::Done)
    myState = State::s6_Ending;
  else
    tellOfFailure(choice);
  co_return result == CloudWrite::Done;
}

// Nothing has changed, and he believes that it has.
void OnlineSaveManager::tellOfFailure(Choice choice) {
  HudManagement_Comp::LoadPanelActivation(false, "");
  Action later = weak(this, [this] { myState = State::s6_Ending; });
  bool told = QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = vocab("UI_OnlineSavesManager_5"),
                                   .message = vocab("UI_WinActiveSave_10") + " " + vocab("UI_WinActiveSave_11"),
                                   .okAction = weak(this, [this, choice] { carryOut(choice); }),
                                   .okText = vocab("UI_WinActiveSave_12"),
                                   .cancelAction = later,
                                   .cancelTxt = vocab("UI_WinActiveSave_15"),
                                   .executeCancelInClose = true},
      true);
  if (!told) later();
}

Task<CloudWrite> OnlineSaveManager::replaceCloudGame() {
  if (!data) co_return CloudWrite::Failed;
  auto bringAlong = [](const Ptr<QData_SaveEvo>& from, const Ptr<PlayerRunSave_Data>& before) {
    if (!from) return;
    auto& game = *data->GameSavedEvo;
    Orders::bringAlong(*from->payments, *game.payments);
    Zorarivoroz_PaiementManager::BringAlong(from->zorariVoroz, *game.zorariVoroz);
    if (auto profile = GameManager::dataProfilPlayer(); profile && before)
      bringGiftsAlong(*from, *before, game, *profile);
  };
  std::string player = ownAccount();
  if (auto waiting = WaitingGame::of(player)) {
    bringAlong(waiting->game, waiting->profile);
    // Another phone has played on: he hasn't seen the cloud's own game yet.
    if (!shown.id.empty() && !waiting->game->cloudCopies.contains(shown.id)) {
      auto keeping = QMgr_SaveManager::SaveGame();
      if (!co_await keeping) co_return CloudWrite::Failed;
      WaitingGame::forget(player);
      co_return CloudWrite::OtherCopy;
    }
  }
  bringAlong(shown.save, shown.profile);
  auto saving = SaveGame({shown.id});
  auto result = co_await saving;
  OnlineSaveUserChooseLocal = result == CloudWrite::Done;
  co_return result;
}

Task<CloudWrite> OnlineSaveManager::SaveDatasOnlineToLocale() {
  Working now(busy);
  std::string player = ownAccount();
  auto reading = _currentSaveProvider->OnlineLoadGame();
  CloudCopy copy = co_await reading;
  if (copy.answered && copy.id != shown.id && !copy.id.empty()) co_return CloudWrite::OtherCopy;
  // It takes the copy's place, and is compared with it when it goes there.
  auto waiting = WaitingGame::of(player);
  if (!copy.answered || (!copy.save && !waiting)) co_return CloudWrite::Failed;
  if (waiting) {
    copy.save = waiting->game, copy.profile = waiting->profile;
    // What he has left in an account that is no more isn't another player's.
    bool known = copy.save->cloudCopies.find([&](auto& one) { return accountOf(one) == player; });
    if (!known) copy.save->gameEvo->lastOnlineSave = 0;
  } else {
    copy.save->cloudCopies = {copy.id};
    copy.save->gameEvo->lastOnlineSave = theClock().unixSeconds();
  }
  auto installing = install(copy);
  co_await installing;
  if (waiting) {
    auto saving = QMgr_SaveManager::SaveGame();
    if (co_await saving) {
      WaitingGame::forget(player);
      // Another phone has played on, as when he keeps this phone's.
      if (!copy.id.empty() && !comesFrom(copy.id)) co_return CloudWrite::OtherCopy;
    }
  }
  co_return CloudWrite::Done;
}

// The game on this phone stays as it is until the other one stands whole beside it.
Task<> OnlineSaveManager::install(CloudCopy copy) {
  auto root = copy.save;
  root->ConfigSaveTambour();
  auto completing = GameManager::CompleteData(root);
  auto state = co_await completing;
  auto& keeper = PlayerRun_Manager::instance;
  if (keeper && copy.profile) {
    copy.profile->ConfigSaveTambour();
    copy.profile->followPile();
    if (data && keeper->dataPlayerRun)
      bringGiftsAlong(*data->GameSavedEvo, *keeper->dataPlayerRun, *root, *copy.profile);
    keeper->dataPlayerRun = copy.profile;
    // Before the game: a phone that dies in between asks once more, and no avatar is lost.
    PlayerRun_Manager::SauvegardeLocaleTambour();
  }
  // What waits to be told, and would be given with it, belongs to the game that goes; so do its explorers.
  QCore_UIManager::ForgetAutoShowSequence();
  Notifications::cancelAll();
  Task<> playing = GameManager::PlayOnWith(state);
  co_await playing;
  if (cloudSaveSTartByLoading) co_return;
  // There is only one change of scene at a time, and the one under way may show the old game.
  co_await until([] { return !LoadingManager::LoadingScreenActive(); });
  GameManager::scenCombatActuel = nullptr;
  data->exmodeGameplay = +QData_Enum::ModeGameplay::TitreLogo;
  LoadingManager::LoadScene(QData_Enum::SceneLoad::Nowloading);
}

// --- An account where another one's game is ---

void OnlineSaveManager::OfferOwnGame(Action later) {
  bool told = QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = vocab("save_Anothers_Title"),
                                   .message = vocab("save_Anothers"),
                                   .okAction = weak(this, &OnlineSaveManager::leaveGameToItsPlayer),
                                   .okText = vocab("save_Anothers_Own"),
                                   .cancelAction = later,
                                   .cancelTxt = vocab("save_ChooseLater"),
                                   .executeCancelInClose = true},
      true);
  if (!told) later();
}

void OnlineSaveManager::leaveGameToItsPlayer() {
  myState = State::s6_Ending;
  auto& game = data->GameSavedEvo;
  std::string player = gamesAccount();
  game->FillFields(*data);
  WaitingGame waits{game, GameManager::dataProfilPlayer()};
  if (Files::canChange(QMgr_SaveManager::DataSaveDirectory()) && waits.waitFor(player))
    return QworldServer_Manager::instance->ClearDataAfterLogOut(player);
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = vocab("Saves_CantSave"), .message = vocab("Saves_CantSave_Text")}, true);
}

// --- Writing ---

Task<CloudWrite> OnlineSaveManager::SaveGame(std::vector<std::string> replaces, bool forced) {
  constexpr std::int64_t minute = 600000000;
  DateTime now = theClock().local();
  bool justNow = std::abs(now.ticks - lastSaveDate.ticks) < minute;  // A clock that was wrong holds nothing up.
  const char* why = DiveZiz::GodMode                                           ? "no copies in god mode"
                    : OnlineSaveSystemState != ::OnlineSaveSystemState::active ? "the service is not active"
                    : !_currentSaveProvider                                    ? "there is no service"
                    : busy                                                     ? "another copy is being written"
                    : !data || !data->GameSavedEvo                             ? "there is no game"
                    : !forced && justNow                                       ? "the last one was just now"
                                                                               : nullptr;
  if (why) {
    logOnlineSave(why);
    co_return CloudWrite::Failed;
  }
  Working writing(busy);
  auto root = data->GameSavedEvo;
  root->FillFields(*data);
  auto describing = QData_SaveInfos::GetSaveInfosAdvanced(root, phone());
  auto meta = co_await describing;
  if (!data || data->GameSavedEvo != root) co_return CloudWrite::Failed;
  root->gameEvo->nomEtapeActuelle = meta->_Stage;
  lastSaveDate = now;
  Preferences::write(lastTry, std::to_string(now.packed()));
  // The texts first, then the file, then the cloud: what this phone remembers is never older than what it has sent, and
  // it knows the copy again even when it dies before the answer.
  root->FillFields(*data);
  auto made = theClock().unixSeconds();
  auto texts = _currentSaveProvider->TextsOf(meta, root, GameManager::dataProfilPlayer());
  texts.id = ownAccount() + "/" + Cipher::chance(16);
  texts.replaces = replaces;
  root->cloudCopies.add(texts.id);
  auto saving = QMgr_SaveManager::SaveGame();
  co_await saving;
  auto sending = _currentSaveProvider->OnlineSaveGame(texts);
  auto result = co_await sending;
  if (result == CloudWrite::Done) {
    root->cloudCopies = {texts.id};
    WaitingGame::forget(accountOf(texts.id));  // This game has taken its place.
    bool first = data && data->GameSavedEvo == root && !std::exchange(data->lastOnlineSave, made);
    if (first) GameManager::SavePartie();  // From then on it is the account's, also after a new start.
  }
  logOnlineSave("the copy: " + nameOf(result));
  co_return result;
}

Task<> OnlineSaveManager::SaveData(std::string replaces) {
  myState = State::s5_runSave;
  auto saving = SaveGame({replaces});
  co_await saving;
}

// Quiet: the player is on the map and has asked for nothing. Only another game in the cloud is worth a question.
Task<> OnlineSaveManager::StartOnlineSave() {
  cloudHoldsThisGame = false;
  auto& client = QworldServer_Manager::instance;
  if (!client || !client->isIdentified() || busy || myState != State::s0_desable) {
    endStep();
    co_return;
  }
  try {
    bool good = co_await open();
    CloudCopy copy;
    if (good) {
      auto reading = playersGame();
      copy = co_await reading;
    }
    if (copy.answered && (copy.meta ? comesFrom(copy.id) : !isAnotherAccounts())) {
      auto saving = SaveGame({copy.id});
      cloudHoldsThisGame = co_await saving == CloudWrite::Done;
    } else if (!asksHere()) {
      // The next arrival on the map finds the same copy, and asks.
    } else if (copy.answered && (client->florLaunchByLogOut ? !staysAfterLogOut() : later != question(copy))) {
      auto describing = QData_SaveInfos::GetSaveInfos(data, phone(), true);
      auto local = co_await describing;
      ShowConflictResolutionPopup(copy, local);
    }
  } catch (...) {
    logCaught("the copy in the cloud");
  }
  endStep();
}

void OnlineSaveManager::endStep() {
  auto& client = QworldServer_Manager::instance;
  if (client && std::exchange(client->cloudSaveCalledByFloor, false))
    client->florPhase = QWorld_Enum::FlorPhase::f17_SuccessFullLivesOpsSyncOnRun;
}
