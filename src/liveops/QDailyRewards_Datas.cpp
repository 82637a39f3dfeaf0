#include "liveops/QDailyRewards_Datas.h"

FIELDS(QDailyRewards_JourDatas, Id, rewardsFreemium, rewardsPremium, stateReward)
FIELDS(QDailyRewards_BigRewardDatas, id, bigRewards, condition, stateReward)
FIELDS(QDailyRewards_MoisDatas, Version, indexActuel, maxDayInMonth, slotMois, mois, rewardByDay, bigReward,
       iscurrentMonth)
FIELDS(QDailyRewards_CalendarDatas, version, mois, currentMonth, Compensation)
