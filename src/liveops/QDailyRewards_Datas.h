// The calendar of daily rewards: months of days, each with what it gives and whether it was taken. The studio publishes
// one month for odd ones and one for even ones, and may give any month one of its own; the save holds the player's.
// Days are those of the world's clock.
//
// Premium rewards are counted and kept like the others, but nobody is given or shown them.
#pragma once

#include "core/QData_Enum_Services.h"
#include "core/records/QVectorN.h"
#include "engine/type/DateTime.h"

// A reward's code is its currency, x how much.
struct QDailyRewards_JourDatas {
  DESCRIBED(QDailyRewards_JourDatas)
  int Id = 0;  // day of the month
  List<Ptr<QVectorN>> rewardsFreemium, rewardsPremium;
  QData_Enum::DailyRewardState stateReward = QData_Enum::DailyRewardState::None;
};

struct QDailyRewards_BigRewardDatas {
  DESCRIBED(QDailyRewards_BigRewardDatas)
  int id = -1;
  List<Ptr<QDailyRewards_JourDatas>> bigRewards;
  int condition = 0;
  QData_Enum::DailyRewardState stateReward = QData_Enum::DailyRewardState::None;
};

struct QDailyRewards_MoisDatas {
  DESCRIBED(QDailyRewards_MoisDatas)
  int Version = -1;
  int indexActuel = 0;  // day on which the states were last looked over
  int maxDayInMonth = 0;
  QData_Enum::SlotMois slotMois = QData_Enum::SlotMois::none;
  QData_Enum::DailyRewardMois mois = QData_Enum::DailyRewardMois::none;
  List<Ptr<QDailyRewards_JourDatas>> rewardByDay;
  List<Ptr<QDailyRewards_BigRewardDatas>> bigReward;
  bool iscurrentMonth = false;
  int year = 0;  // that the player's month belongs to

  bool isOf(const DateTime& day) const;
  int GetDaysInMonth() const;
  Ptr<QDailyRewards_JourDatas> day(int id) const;
  // It has days enough for any month but February.
  bool CheckIntegrity() const { return rewardByDay.size() > 29; }
  // Today wakes, days before it that nobody came for are asleep, those ahead are still to come. Taken ones stay taken,
  // and one that woke waits until it is taken.
  void UpdateRewardStatesBasedOnUtcDay(int today);
};

struct QDailyRewards_CalendarDatas {
  DESCRIBED(QDailyRewards_CalendarDatas)
  int version = 0;
  List<Ptr<QDailyRewards_MoisDatas>> mois;
  Ptr<QDailyRewards_MoisDatas> currentMonth;
  Ptr<QDailyRewards_JourDatas> Compensation;  // what a change of the calendar owes the player
  // The last days that were taken, as year, month and day in one number: a month may come back when a clock was wrong.
  List<int> takenDays;

  static QData_Enum::SlotMois GetGoodSlot(int month);
  Ptr<QDailyRewards_MoisDatas> GetMonthBySlot(QData_Enum::SlotMois slot) const;
  // As published for this month: its own, or the one of its slot.
  Ptr<QDailyRewards_MoisDatas> GetMonthFor(int month) const;
  // For calendars that were put together elsewhere: the first whole month, and today's put into its slot.
  Ptr<QDailyRewards_MoisDatas> GetAndTransformMonthDispo() const;
  void ValidateAndAssignSlotForCurrentMonth(const DateTime& today);

  // Brings the player's calendar to this day; a new month is made from the published calendar, if there is one.
  void moveTo(const DateTime& today, const Ptr<QDailyRewards_CalendarDatas>& published);

  bool HasRewardAvailable() const { return GetAvailableRewardCount() > 0; }
  int GetAvailableRewardCount() const;
  // What the player is owed besides, if anything.
  Ptr<QDailyRewards_JourDatas> GetCompensation() const;
  // All that waits, one entry for each currency. It counts as taken from now on.
  QDailyRewards_JourDatas GetAllRewardDispo();
  void FillCompensation(bool isPremium, int code, float amount);
  // What has woken and waits is owed from now on: for a copy that travels without its months.
  void settle();

 private:
  void SetCurrentMonth(const DateTime& today, const Ptr<QDailyRewards_MoisDatas>& published);
  void CopyMonthElementsAndGroupRewards(const QDailyRewards_MoisDatas& published, QDailyRewards_MoisDatas& own);
  // What still waits in a month that is over, or that a wrong clock puts aside, isn't lost with it.
  void bringAlong(QDailyRewards_MoisDatas& month);
  void take(const QDailyRewards_MoisDatas& month, QDailyRewards_JourDatas& day);
};

// The calendar as the studio publishes it.
struct QDailyRewards_DataAssets {
  DESCRIBED(QDailyRewards_DataAssets)
  std::string date;
  Ptr<QDailyRewards_CalendarDatas> CalendarDataBase;
};
