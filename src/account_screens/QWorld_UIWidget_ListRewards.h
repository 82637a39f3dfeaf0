// Gifts side by side, for a window that tells what an account is good for. It sleeps until it has some: today a new
// account brings action points alone.
#pragma once

#include "engine/ui/Parts.h"

struct QData_Reward;

class UI_Comp_Reward final : public Component {
 public:
  DESCRIBED(UI_Comp_Reward, Component)

  Ref<Image> icon, boostType_img, quantity_img;
  Ref<Label> qteReward_txt;

  // The template says what it looks like, and how much it is.
  void InitComp(const Ptr<QData_Reward>& reward);
  // A boost has a sign in place of an amount.
  void IsBoost(bool yes);
};

class QWorld_UIWidget_ListRewards final : public Component {
 public:
  DESCRIBED(QWorld_UIWidget_ListRewards, Component)

  List<Ref<UI_Comp_Reward>> uI_Comp_Rewards;
  List<Ref<Object>> flares;  // the light behind each

  // Shows as many as there are. None changes nothing.
  void SetupRewards(const List<Ptr<QData_Reward>>& rewards);
};
