// The calendar of daily rewards: months of days, each with what it gives and whether it was taken.
#pragma once

#include "core/QData_Enum_Services.h"
#include "core/QVectorN.h"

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
};

struct QDailyRewards_CalendarDatas {
  DESCRIBED(QDailyRewards_CalendarDatas)
  int version = 0;
  List<Ptr<QDailyRewards_MoisDatas>> mois;
  Ptr<QDailyRewards_MoisDatas> currentMonth;
  Ptr<QDailyRewards_JourDatas> Compensation;  // what a change of the calendar owes the player
};

// The calendar as the studio publishes it.
struct QDailyRewards_DataAssets {
  DESCRIBED(QDailyRewards_DataAssets)
  std::string date;
  Ptr<QDailyRewards_CalendarDatas> CalendarDataBase;
};
