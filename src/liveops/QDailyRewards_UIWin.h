// The calendar of daily rewards: the days of this month, and one button that takes all that waits.
#pragma once

#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class QDailyRewards_UIWin final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QDailyRewards_UIWin, Component)

  Ref<Label> txt_Title, txt_TitleDailyReward, txtRewardAlradyTake, txtCompensation;
  Ref<Button> btnClose, btnRecuperer;
  Template RewardPrefab;
  Ref<Object> rewardsParents, compensation;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args& parameters) override { return OpenWindow(parameters); }
  void onResumed() override { OpenWindow({}); }  // It may be another day.

 private:
  void showDays();
  void showWhatIsOwed();
};
