#include "services/QAnalytic_Manager.h"

#include "account/QworldServer_Manager.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QWebManager.h"
#include "core/records/QAnalyticData.h"
#include "engine/Clock.h"
#include "platform/Analytics.h"
#include "platform/Device.h"
#include "services/Consent.h"
#include "services/QCloud_Messaging_Manager.h"

using QData_Enum::AnalyticEvent;
using QWorld_Enum::LoadingScreenPhase;

namespace {

constexpr std::size_t mostWaiting = 500;  // The oldest go.
constexpr float betweenLooks = 30;        // seconds, as long as somebody has still to hear something

struct Told {
  AnalyticEvent event;
  std::string title, details;
  Ptr<QAnalyticData> once;  // the save that is to remember it, once somebody has heard it
};

bool refusesAnalytics;  // The player has said no; until he says yes.
std::deque<Told> waitingForYes;

AT_START = Features::reset([] { refusesAnalytics = false; });

void remember(const Told& told) {
  if (told.once && !told.once->noRepeatEvent.contains(told.event)) told.once->noRepeatEvent.add(told.event);
}

// What a service has still to hear, since it isn't ready. It is asked again with each event, and from time to time.
struct Ear {
  Listener listener;
  std::deque<Told> pile;
  bool starting = false;

  bool misses() const { return !pile.empty() && !starting && !Analytics::isReady(listener); }

  void hear(const Told& told) {
    pile.push_back(told);
    if (pile.size() > mostWaiting) pile.pop_front();
    if (Analytics::isReady(listener)) empty();
  }

  void empty() {
    for (; !pile.empty(); pile.pop_front()) {
      auto& told = pile.front();
      std::string name = nameOf(told.event);
      Analytics::tell({listener, name, told.title, told.details, listener == Listener::SocialNetwork ? 1.f : 0.f});
      if (listener == Listener::Attribution)
        Analytics::log(listener, "Event Sent: " + name,
                       "Event Title: " + told.title + "; Event Details: " + told.details);
      remember(told);
    }
  }

  // One that never answers holds up no other.
  static Task<> start(Ear* ear) {
    if (std::exchange(ear->starting, true)) co_return;
    auto ready = Analytics::start(ear->listener);
    bool works = co_await ready;
    ear->starting = false;
    if (works)
      ear->empty();
    else
      DiveZiz::LogWarning("[Analytics] - {0} isn't available", nameOf(ear->listener));
  }
};

// In the order in which they hear.
Ear ears[] = {{Listener::Engine}, {Listener::MobileBackend}, {Listener::Attribution}, {Listener::SocialNetwork}};
bool lookingForThem, willLookAgain;

Task<> startEars() {
  if (std::exchange(lookingForThem, true)) co_return;
  Task<bool> looking = QWebManager::CheckInternet();
  bool online = co_await looking;
  lookingForThem = false;
  for (auto& ear : ears)
    if (online && !Analytics::isReady(ear.listener)) Ear::start(&ear);
}

bool somebodyMisses() {
  return std::any_of(std::begin(ears), std::end(ears), [](auto& ear) { return ear.misses(); });
}

// Internet may come back while the player does nothing that is told.
Task<> keepLooking() {
  if (std::exchange(willLookAgain, true)) co_return;
  while (willLookAgain) {
    co_await realSeconds(betweenLooks);
    willLookAgain = somebodyMisses();
    if (willLookAgain) startEars();
  }
}

// Nothing outlives the run.
AT_START = Features::service([] {
  QAnalytic_Manager::nbreCombatLance = QAnalytic_Manager::nbreCombatJoue = QAnalytic_Manager::nbrePub = 0;
  QAnalytic_Manager::dayVerfied = false;
  waitingForYes.clear();
  lookingForThem = willLookAgain = false;
  for (auto& ear : ears) {
    ear.pile.clear();
    ear.starting = false;
  }
});

void tellAll(const Told& told) {
  for (auto& ear : ears) {
    // The studio's own server stands between them.
    if (ear.listener == Listener::SocialNetwork) Zorarivoroz_AccountManager::AnalyticToZorariVoroz(+told.event, 1);
    ear.hear(told);
  }
  if (somebodyMisses()) {
    startEars();
    keepLooking();
  }
  QCloud_Messaging_Manager::SendTag(QCloud_Messaging_Manager::AnalyticTagToString(told.event), true);
  DiveZiz::Log("[Analytics] - {0} at {1}", nameOf(told.event), GameManager::data ? GameManager::data->storyVar : 0);
}

void tellWaiting() {
  for (; !waitingForYes.empty(); waitingForYes.pop_front()) tellAll(waitingForYes.front());
}

bool waits(AnalyticEvent event, const QAnalyticData& save) {
  auto isIt = [&](auto& told) { return told.event == event && told.once.get() == &save; };
  auto isIn = [&](auto& pile) { return std::any_of(pile.begin(), pile.end(), isIt); };
  return isIn(waitingForYes) ||
         std::any_of(std::begin(ears), std::end(ears), [&](auto& ear) { return isIn(ear.pile); });
}

void tellOrKeep(Told told) {
  told.details += " Platform: " + device().model + " App Version: " + device().version;
  if (sharesData()) {
    refusesAnalytics = false;
    tellWaiting();
    tellAll(told);
  } else if (!refusesAnalytics) {
    waitingForYes.push_back(std::move(told));
    if (waitingForYes.size() > mostWaiting) waitingForYes.pop_front();
  }
}

constexpr AnalyticEvent days[] = {AnalyticEvent::GameDay_07_Sunday,   AnalyticEvent::GameDay_01_Monday,
                                  AnalyticEvent::GameDay_02_Tuesday,  AnalyticEvent::GameDay_03_Wednesday,
                                  AnalyticEvent::GameDay_04_Thursday, AnalyticEvent::GameDay_05_Friday,
                                  AnalyticEvent::GameDay_06_Saturday};
constexpr const char* dayNames[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

// From Sunday, 0, on. The first day of the year 1 was a Monday.
int weekday(DateTime date) { return static_cast<int>((date.ticks / 864000000000 + 1) % 7); }

AnalyticEvent bandOfHour(int hour) {
  return hour <= 6    ? AnalyticEvent::GameHour_01_0h_6h
         : hour <= 10 ? AnalyticEvent::GameHour_02_7h_10h
         : hour <= 13 ? AnalyticEvent::GameHour_03_11h_13h
         : hour <= 17 ? AnalyticEvent::GameHour_04_14h_17h
         : hour <= 20 ? AnalyticEvent::GameHour_05_18h_20h
                      : AnalyticEvent::GameHour_06_21h_23h;
}

}  // namespace

namespace QAnalytic_Manager {

std::string TitleOfUser() {
  auto& client = QworldServer_Manager::instance;
  return "User: " + (client && client->qwUserInfos ? client->qwUserInfos->uuidQWUser : "");
}

std::string DetailsOfToday() { return "at: " + theClock().local().iso().substr(0, 10); }

QAnalyticData& record() {
  auto& game = GameManager::data;
  if (!game) game = make<QData_GameManager>();
  if (!game->GameSavedEvo) game->GameSavedEvo = make<QData_SaveEvo>();
  auto& account = game->GameSavedEvo->zorariVoroz;
  if (!account) account = make<QData_SaveZorariVoroz>();
  if (!account->analyticData) account->analyticData = make<QAnalyticData>();
  auto& remembers = *account->analyticData;
  if (remembers.noRepeatEvent == nullptr) remembers.noRepeatEvent = {};
  if (remembers.continentComplete == nullptr) remembers.continentComplete = {};
  return remembers;
}

void SendEvent(AnalyticEvent event, bool repeat) {
  (repeat ? SendAnalyticRepeatEvent : SendAnalyticNoRepeatEvent)(event, TitleOfUser(), DetailsOfToday());
}

void SendAnalyticRepeatEvent(AnalyticEvent event, const std::string& title, const std::string& details) {
  auto now = theClock().local();
  int day = weekday(now);
  actualHour = now.fields().hour;
  actualDay = dayNames[day];
  tellOrKeep({event, title, details, nullptr});
  if (event == AnalyticEvent::Game_OpennedCombat) {
    ++nbreCombatLance;
    EventWhenCombatOpen();
  } else if (event == AnalyticEvent::Game_finCombat) {
    ++nbreCombatJoue;
    EventNbreCombatSession();
  } else if (event == AnalyticEvent::SessionStart) {
    SendEvent(days[day], true);
    SendEvent(bandOfHour(actualHour), true);
  }
}

void SendAnalyticNoRepeatEvent(AnalyticEvent event, const std::string& title, const std::string& details) {
  auto& remembers = record();
  if (remembers.noRepeatEvent.contains(event) || waits(event, remembers)) return;
  tellOrKeep({event, title, details, GameManager::data->GameSavedEvo->zorariVoroz->analyticData});
}

void OnConsent(bool given) {
  refusesAnalytics = !given;
  if (given)
    tellWaiting();
  else
    waitingForYes.clear();
}

void SendLoadingStateEvent(LoadingScreenPhase phase) {
  static const std::map<LoadingScreenPhase, AnalyticEvent> events = {
      {LoadingScreenPhase::ls0_Start, AnalyticEvent::GameLoading_00_Start},
      {LoadingScreenPhase::ls1_LoadBD_Start, AnalyticEvent::GameLoading_01_LoadingBD},
      {LoadingScreenPhase::ls3_LoadLocalSave_Start, AnalyticEvent::GameLoading_02_LoadingLocalSave},
      {LoadingScreenPhase::ls5_CreateNewPartie_Start, AnalyticEvent::GameLoading_03_CreateNewPartie},
      {LoadingScreenPhase::ls8_RemoteConfig_Start, AnalyticEvent::GameLoading_04_LoadingRemoteConfig},
      {LoadingScreenPhase::ls10_InitPub_Start, AnalyticEvent::GameLoading_05_InitPub},
      {LoadingScreenPhase::ls12_SyncQw_Start, AnalyticEvent::GameLoading_06_SyncQw},
      {LoadingScreenPhase::ls14_SyncCDNAbsolu_Start, AnalyticEvent::GameLoading_07_LoadingAbsoluteCDN},
      {LoadingScreenPhase::ls16_OnlineSave_Start, AnalyticEvent::GameLoading_08_LoadingOnlineSave},
      {LoadingScreenPhase::ls18_SyncCDRelatif_Start, AnalyticEvent::GameLoading_10_LoadingRelativeCDN},
      {LoadingScreenPhase::ls20_InitBoutique_Start, AnalyticEvent::GameLoading_11_InitBoutik},
      {LoadingScreenPhase::ls22_SyncEconomy_Start, AnalyticEvent::GameLoading_12_SyncEconomy},
      {LoadingScreenPhase::ls24_SyncPaiement_Start, AnalyticEvent::GameLoading_13_SyncPaiement},
      {LoadingScreenPhase::ls26_SyncMsgQw_Start, AnalyticEvent::GameLoading_14_SyncMessageQW},
      {LoadingScreenPhase::ls28_InitOtherModule_Start, AnalyticEvent::GameLoading_15_InitOtherModules},
      {LoadingScreenPhase::ls30_LoadingComplete, AnalyticEvent::GameLoading_16_LoadingComplete}};
  auto event = events.find(phase);
  if (event != events.end()) SendEvent(event->second, true);
}

}  // namespace QAnalytic_Manager
