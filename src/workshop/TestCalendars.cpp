#include "workshop/TestCalendars.h"

#include "core/QData_Enum_Game.h"
#include "engine/Clock.h"

namespace {

using QData_Enum::CurrencyTypes;
using QData_Enum::DailyRewardMois;
using QData_Enum::DailyRewardState;
using QData_Enum::SlotMois;
using Calendar = Ptr<QDailyRewards_CalendarDatas>;

Ptr<QVectorN> reward(CurrencyTypes currency, int amount) {
  return make<QVectorN>(+currency, static_cast<float>(amount), 0.f);
}

Ptr<QDailyRewards_MoisDatas> month(DailyRewardMois name, int version, int days) {
  auto made = make<QDailyRewards_MoisDatas>();
  made->Version = version;
  made->mois = name;
  made->slotMois = QDailyRewards_CalendarDatas::GetGoodSlot(+name);
  made->year = theClock().utc().fields().year;
  for (int id = 1; id <= days; ++id) {
    auto day = make<QDailyRewards_JourDatas>();
    day->Id = id;
    day->stateReward = DailyRewardState::JourLambda;
    day->rewardsFreemium = {reward(CurrencyTypes::AP, 100 * id)};
    day->rewardsPremium = {reward(CurrencyTypes::AP, 200 * id)};
    made->rewardByDay.add(day);
  }
  return made;
}

// Of the player or of the studio; the second of the two months is always December.
Calendar calendar(DailyRewardMois name, int version, int days, bool owes) {
  auto made = make<QDailyRewards_CalendarDatas>();
  made->version = 1;
  made->mois = {month(name, version, days), month(DailyRewardMois::Decembre, 1, days)};
  made->Compensation = make<QDailyRewards_JourDatas>();
  if (owes) {
    made->Compensation->rewardsFreemium = {reward(CurrencyTypes::AP, 0)};
    made->Compensation->rewardsPremium = {reward(CurrencyTypes::AP, 0)};
  }
  return made;
}

Calendar february() { return calendar(DailyRewardMois::Fevrier, 1, 5, true); }
Calendar november() { return calendar(DailyRewardMois::Novembre, 1, 5, true); }

}  // namespace

const std::array<TestCalendars::Case, 4> TestCalendars::cases = {{
    {"CAS2_1", february, november},
    {"Cas2_3", nullptr, [] { return calendar(DailyRewardMois::Novembre, 1, 31, true); }},
    {"CAS3SameVersion", february, february},
    {"CAS3DifferentVersion", [] { return calendar(DailyRewardMois::Fevrier, 2, 31, false); },
     [] { return calendar(DailyRewardMois::Fevrier, 1, 31, false); }},
}};
