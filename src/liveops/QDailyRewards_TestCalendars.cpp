#include "liveops/QDailyRewards_TestCalendars.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "liveops/QDailyRewards_Manager.h"

namespace QDailyRewards_Manager {

namespace {

using Mois = QData_Enum::DailyRewardMois;
using State = QData_Enum::DailyRewardState;
using Calendar = QDailyRewards_CalendarDatas;

struct Gift {
  int code, amount;
};
// December and one other month. A day gives so many times these amounts as its number.
struct TestCalendar {
  Mois other;
  int versionOfOther, days;
  Gift free, premium;
  int bigRewards;  // in each month
  Gift bigFree, bigPremium;
  bool owesNothings;  // a compensation of zeros, in place of an empty one
};

List<Ptr<QVectorN>> rewards(Gift gift, int times = 1) {
  return {make<QVectorN>(gift.code, static_cast<float>(gift.amount * times), 0)};
}

Ptr<QDailyRewards_JourDatas> testDay(int id, State state, List<Ptr<QVectorN>> free, List<Ptr<QVectorN>> premium) {
  auto day = make<QDailyRewards_JourDatas>();
  day->Id = id, day->stateReward = state;
  day->rewardsFreemium = free, day->rewardsPremium = premium;
  return day;
}

Ptr<QDailyRewards_MoisDatas> testMonth(const TestCalendar& of, Mois mois, QData_Enum::SlotMois slot, int version) {
  auto month = make<QDailyRewards_MoisDatas>();
  month->mois = mois, month->slotMois = slot, month->Version = version;
  month->year = theClock().utc().fields().year;
  for (int day = 1; day <= of.days; ++day)
    month->rewardByDay.add(testDay(day, State::JourLambda, rewards(of.free, day), rewards(of.premium, day)));
  for (int count = 0; count < of.bigRewards; ++count) {
    auto big = make<QDailyRewards_BigRewardDatas>();
    big->condition = 5, big->stateReward = State::JourLambda;
    big->bigRewards.add(testDay(100, State::JourLambda, rewards(of.bigFree), rewards(of.bigPremium)));
    month->bigReward.add(big);
  }
  return month;
}

Ptr<Calendar> calendarOf(const TestCalendar& test) {
  using QData_Enum::SlotMois;
  auto calendar = make<Calendar>();
  calendar->version = 1;
  calendar->mois = {testMonth(test, test.other, SlotMois::B, test.versionOfOther),
                    testMonth(test, Mois::Decembre, SlotMois::A, 1)};
  bool zeros = test.owesNothings;
  calendar->Compensation = testDay(0, State::None, zeros ? rewards({1, 0}) : List<Ptr<QVectorN>>(),
                                   zeros ? rewards({1, 0}) : List<Ptr<QVectorN>>());
  return calendar;
}

void fill(const TestCalendar& ofPlayer) {
  auto& game = GameManager::data;
  if (!game || !game->GameSavedEvo) return;
  auto own = calendarOf(ofPlayer);
  auto* now = own->mois.find([](auto& month) { return month->isOf(theClock().utc()); });
  own->currentMonth = now ? *now : nullptr;
  game->GameSavedEvo->_calendarPartie = own;
}

// Days 1 to 5, paid in what nobody is ever given.
TestCalendar studioWith(Mois other) { return {other, 1, 5, {1, 10}, {2, 20}, 1, {1, 50}, {1, 100}, true}; }
TestCalendar playerWith(Mois other) { return {other, 1, 5, {1, 15}, {1, 25}, 0, {}, {}, true}; }

}  // namespace

void FillTestCalendarDataCAS2Autofix() {
  _calendarSystem = calendarOf(studioWith(Mois::Novembre));
  fill(playerWith(Mois::Novembre));
}
void FillTestCalendarDataCAS2_1() {
  _calendarSystem = calendarOf(studioWith(Mois::Fevrier));
  fill(playerWith(Mois::Novembre));
}
void FillTestCalendarDataCAS3SameVersion() {
  _calendarSystem = calendarOf(studioWith(Mois::Fevrier));
  fill(playerWith(Mois::Fevrier));
}
void FillTestCalendarDataCas2_3() { fill({Mois::Novembre, 1, 31, {1, 15}, {1, 25}, 31, {1, 50}, {1, 100}, true}); }
void FillTestCalendarDataCAS3DifferentVersion() {
  _calendarSystem = calendarOf({Mois::Fevrier, 2, 31, {3, 30}, {2, 40}, 1, {3, 50}, {2, 100}, false});
  fill({Mois::Fevrier, 1, 31, {3, 15}, {2, 25}, 0, {}, {}, false});
}

}  // namespace QDailyRewards_Manager
