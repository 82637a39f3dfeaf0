// Shows the rewards that wait, a card for each, and gives them to the player when he takes them. Argument: the rewards,
// a List<Ptr<QVectorN>>; all that wait without one. Whoever closes it otherwise finds them again next time.
#pragma once

#include "core/records/QVectorN.h"
#include "engine/anim/Animator.h"
#include "engine/object/Template.h"
#include "engine/task/Task.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shell/QCoreBaseUI.h"

class QLootingSystem_RewardItem_Widget;

class QLootingSystem_RewardCollect_Win final : public QCoreBaseUI, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QLootingSystem_RewardCollect_Win, QCoreBaseUI)

  // Keys of its elements.
  static constexpr char btn_Collect_ID[] = "btn_collect", txt_title_ID[] = "txt_title";

  Template _rewardWidgetSample;
  Ref<Object> _rewardWidgetHolder;
  // What flies from a card to the mascot's mouth. Without these three there is no show.
  Template _leanVFX;
  Ref<Object> mouth;
  Ref<Animator> mascot;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args& parameters) override;
  // The back key takes them too: nobody turns a gift down.
  bool AllowSystemNavigationBack() const override;

  void onStart() override;

 private:
  bool DisplayRewards(List<Ptr<QVectorN>> rewards);
  void Collect();
  Task<> FlyToMascot(Cancel ct);
  void close();

  List<Ptr<QVectorN>> _rewardList;
  std::vector<Ref<QLootingSystem_RewardItem_Widget>> _rewardWidgets;
  bool taken = false;
  Cancel show;
};
