// The player's calendar of daily rewards: one gift for each day on which he comes.
#pragma once

#include "liveops/QDailyRewards_Datas.h"

namespace QDailyRewards_Manager {

// Brings the calendar in the player's save to today: at the game's start, when another game takes its place, and at
// each arrival on the map.
void InitDayliReward();

// As the studio has it: a test calendar of the workshop, else what is published. None when nothing is.
inline Ptr<QDailyRewards_CalendarDatas> _calendarSystem;
Ptr<QDailyRewards_CalendarDatas> calendarSystem();
// The player's own; none before a calendar was ever published, or without a game.
Ptr<QDailyRewards_CalendarDatas> calendar();
// The phone's clock is more than a day away from the world's: no day wakes then.
bool IsHeavyFraudDetected();
bool HasRewardAvailable();
int GetAvailableRewardCount();

// Puts all that waits among the player's rewards, notes in the same moment that it was taken, and shows them.
void GetAllReward();

}  // namespace QDailyRewards_Manager
