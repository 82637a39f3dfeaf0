#include "liveops/QDailyRewards_Datas.h"

#include "services/PublishedEntry.h"

FIELDS(QDailyRewards_JourDatas, Id, rewardsFreemium, rewardsPremium, stateReward)
FIELDS(QDailyRewards_BigRewardDatas, id, bigRewards, condition, stateReward)
FIELDS(QDailyRewards_MoisDatas, Version, indexActuel, maxDayInMonth, slotMois, mois, rewardByDay, bigReward,
       iscurrentMonth)
FIELDS(QDailyRewards_CalendarDatas, version, mois, currentMonth, Compensation)
FIELDS(QDailyRewards_DataAssets, date, CalendarDataBase)

// One month for odd ones and one for even ones, each with all days that a month can have.
static void checkCalendar(const QDailyRewards_DataAssets& published) {
  auto& calendar = published.CalendarDataBase;
  if (!calendar || calendar->mois.size() != 2) throw std::runtime_error("the calendar has one odd and one even month");
  for (int place = 0; place < 2; ++place) {
    auto& month = calendar->mois[place];
    std::string name = place == 0 ? "the odd month" : "the even month";
    if (!month || +month->slotMois != place + 1 || +month->mois % 2 != 1 - place || month->Version < 1)
      throw std::runtime_error(name + " needs slotMois " + std::to_string(place + 1) + ", a month and a Version");
    if (month->rewardByDay.size() != 31) throw std::runtime_error(name + " needs 31 days");
    for (int day = 1; day <= 31; ++day) {
      auto& one = month->rewardByDay[day - 1];
      std::string of = name + ", day " + std::to_string(day);
      if (!one || one->Id != day || one->stateReward != QData_Enum::DailyRewardState::JourLambda)
        throw std::runtime_error(of + ": Id is the day, stateReward is JourLambda");
      if (one->rewardsFreemium.empty()) throw std::runtime_error(of + " gives nothing");
      for (auto& reward : one->rewardsFreemium) PublishedEntry::checkReward(reward, of);
      for (auto& reward : one->rewardsPremium) PublishedEntry::checkReward(reward, of);
    }
  }
}
AT_START =
    PublishedEntry::add<QDailyRewards_DataAssets>(QData_Enum::TypeRemote::DailyRewards, "calendar", checkCalendar);
