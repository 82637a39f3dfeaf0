// The calendar's button on the map: it shows how much waits. The window opens by itself when something does, but only
// once the player has found his feet.
#pragma once

#include "engine/ui/Parts.h"

class QDailyRewards_Button_UIComp final : public Component {
 public:
  DESCRIBED(QDailyRewards_Button_UIComp, Component)

  Ref<Button> MyButton;
  Ref<Label> txt_Desc, txt_nbreReward;
  Ref<Object> nbreRewardObject;

  void onStart() override;
  void onFrame() override;
  // Phones are left on the map overnight: in the morning the next day wakes there.
  void onResumed() override;

 private:
  static void AutoShowWin();
  void RefreshIcon();
};
