// The calendar of daily rewards: test cases, a clock that can be set, and all that both calendars hold.
#include "engine/Clock.h"
#include "liveops/QDailyRewards_Manager.h"
#include "liveops/QDailyRewards_TestCalendars.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/QCore_UIManager.h"
#include "workshop/WorkshopButtons.h"

class TestCodeDaily final : public Bench {
 public:
  DESCRIBED(TestCodeDaily, Bench)

 protected:
  void build() override;

 private:
  void initDailyManager();
  void setClock(std::int64_t unixSeconds);
  void UpdateDetailedLogs();

  std::string logDate;
  std::array<std::string, 5> logs;
};
FIELDS(TestCodeDaily)

namespace {

void addRewards(std::string& text, const QDailyRewards_JourDatas& day, const char* indent) {
  auto add = [&](const char* kind, auto& rewards) {
    if (rewards == nullptr) return;
    for (auto& reward : rewards)
      if (reward) text += filled("{0}Reward {1}: Code: {2}, x: {3}\n", indent, kind, reward->code, reward->x);
  };
  add("Freemium", day.rewardsFreemium);
  add("Premium", day.rewardsPremium);
}

// The player's month says whether it is the current one.
std::string textOfMonth(const QDailyRewards_MoisDatas& month, bool ofPlayer) {
  std::string text = filled("\nMois: {0} (Version: {1}, Slot: {2})", month.mois, month.Version, month.slotMois);
  text += ofPlayer && month.iscurrentMonth ? " (MOIS COURANT)\n" : "\n";
  if (month.rewardByDay == nullptr) return text + "Aucune récompense renseignée.\n";
  for (auto& day : month.rewardByDay) {
    if (!day) continue;
    text += filled("Jour {0} - État: {1}\n", day->Id, day->stateReward);
    addRewards(text, *day, "");
  }
  return text;
}

std::string textOfCalendar(const Ptr<QDailyRewards_CalendarDatas>& calendar, bool ofPlayer) {
  std::string text = ofPlayer ? "===== CALENDRIER PARTIE =====\n" : "===== CALENDRIER SYSTEME =====\n";
  if (!calendar) return text + (ofPlayer ? "Le calendrier partie est null.\n" : "Le calendrier système est null.\n");
  text += filled("Version: {0}\n", calendar->version);
  if (calendar->mois == nullptr) return text + "Aucun mois renseigné.\n";
  for (auto& month : calendar->mois)
    if (month) text += textOfMonth(*month, ofPlayer);
  return text;
}

std::string textOfCompensation(const Ptr<QDailyRewards_CalendarDatas>& calendar, bool ofPlayer) {
  std::string text = ofPlayer ? "===== COMPENSATION PARTIE =====\n" : "===== COMPENSATION SYSTEME =====\n";
  if (!calendar) return text + (ofPlayer ? "Le calendrier partie est null.\n" : "Le calendrier système est null.\n");
  if (!calendar->Compensation) return text + "Aucune compensation renseignée.\n";
  text += filled("Id: {0} - État: {1}\n", calendar->Compensation->Id, calendar->Compensation->stateReward);
  addRewards(text, *calendar->Compensation, ofPlayer ? "\t" : "");
  return text;
}

std::string textOfCurrentMonth(const Ptr<QDailyRewards_CalendarDatas>& calendar) {
  std::string text = "===== MOIS EN Cours =====\n";
  if (!calendar) return text + "Le mois en cour est null.\n";
  text += filled("Version: {0}\n", calendar->version);
  if (calendar->mois == nullptr) return text + "Aucun mois renseigné.\n";
  return text + (calendar->currentMonth ? textOfMonth(*calendar->currentMonth, true) : "Mois null.\n");
}

}  // namespace

void TestCodeDaily::build() {
  heading("Calendar of daily rewards");
  using namespace QDailyRewards_Manager;
  for (auto [name, fillTest] : std::initializer_list<std::pair<const char*, void (*)()>>{
           {"CAS2_1", FillTestCalendarDataCAS2_1},
           {"Cas2_3", FillTestCalendarDataCas2_3},
           {"CAS3SameVersion", FillTestCalendarDataCAS3SameVersion},
           {"CAS3DifferentVersion", FillTestCalendarDataCAS3DifferentVersion}})
    button(name, [this, fillTest = fillTest] {
      fillTest();
      UpdateDetailedLogs();
    });
  button("Begin the day", [this] { initDailyManager(); });
  button("Take all", [this] {
    GetAllReward();
    UpdateDetailedLogs();
  });
  button("Its window", [] { QCore_UIManager::OpenWindow("QDailyRewards_UIWin"); });
  button("Configuration", [] { RemoteConfigSystem_Manager::Init(); });
  heading("Clock");
  button("A day later", quarter, [this] { setClock(theClock().unixSeconds() + 86400); });
  for (auto [name, day] : std::initializer_list<std::pair<const char*, const char*>>{
           {"1 February", "-02-01T00:00:00Z"}, {"1 November", "-11-01T00:00:00Z"}, {"1 December", "-12-01T00:00:00Z"}})
    button(name, quarter, [this, day = day] {
      setClock(DateTime::parse(std::to_string(theClock().utc().fields().year) + day)->unixSeconds());
    });
  reading([this] { return logDate; });
  reading([] {
    return WorkshopButtons::configurationState("Etat des remote : ", "REMOTE DISPO", "LOADING...", "REMOTE VIDE");
  });
  for (auto& log : logs) reading([&log] { return log; });
  UpdateDetailedLogs();
}

void TestCodeDaily::UpdateDetailedLogs() {
  auto own = QDailyRewards_Manager::calendar(), real = QDailyRewards_Manager::calendarSystem();
  logs = {textOfCurrentMonth(own), textOfCompensation(own, true), textOfCalendar(own, true),
          textOfCompensation(real, false), textOfCalendar(real, false)};
}

void TestCodeDaily::initDailyManager() {
  logDate = filled("Date Utc Now: {0}\nDate Système: {1}", theClock().utc().iso(), theClock().local().iso());
  QDailyRewards_Manager::InitDayliReward();
  UpdateDetailedLogs();
}

void TestCodeDaily::setClock(std::int64_t unixSeconds) {
  theClock().set(DateTime::ofUnix(unixSeconds));
  initDailyManager();
}
