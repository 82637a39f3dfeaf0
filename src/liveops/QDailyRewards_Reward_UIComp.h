// One day in the calendar's window: taken, slept through, awake, or still to come.
#pragma once

#include "engine/ui/Parts.h"
#include "liveops/QDailyRewards_Datas.h"

class QDailyRewards_Reward_UIComp final : public Component {
 public:
  DESCRIBED(QDailyRewards_Reward_UIComp, Component)

  Ref<Object> whole;
  Ref<Image> ground, rewardIcon;
  Ref<Label> txt_Jour, txt_QTEReward1, txt_QTEReward2;
  Ref<Object> rewardJourTaken, rewardJourRate, rewardJourDispo;

  // Not `begun`: a day before the player's first one this month.
  void SetupComp(const QDailyRewards_JourDatas& data, int today, bool begun);
};
