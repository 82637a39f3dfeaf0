#include "account_screens/QWorld_UIWidget_ListRewards.h"

#include "core/records/QData_PubMissionTavrin.h"

FIELDS(UI_Comp_Reward, icon, boostType_img, quantity_img, qteReward_txt)
FIELDS(QWorld_UIWidget_ListRewards, uI_Comp_Rewards, flares)

void UI_Comp_Reward::InitComp(const Ptr<QData_Reward>& reward) {
  if (reward && icon) icon->overridePicture = {};
}

void UI_Comp_Reward::IsBoost(bool yes) {
  if (!boostType_img) return;
  show(boostType_img, yes);
  if (!yes) show(quantity_img, true);
}

void QWorld_UIWidget_ListRewards::SetupRewards(const List<Ptr<QData_Reward>>& rewards) {
  if (rewards == nullptr || rewards.empty()) return;
  object().active(true);
  for (int i = 0; i < uI_Comp_Rewards.size(); ++i) {
    auto& tile = uI_Comp_Rewards[i];
    bool given = tile && i < rewards.size() && rewards[i];
    show(tile, given);
    if (i < flares.size()) show(flares[i], given);
    if (given) tile->InitComp(rewards[i]);
  }
}
