// A reward's card: its picture, how much of it, and what it is.
#pragma once

#include "core/records/QVectorN.h"
#include "engine/draw/Picture.h"
#include "engine/type/Ptr.h"
#include "shell/QCoreBaseUI.h"

class QLootingSystem_RewardItem_Widget final : public QCoreBaseUI {
 public:
  DESCRIBED(QLootingSystem_RewardItem_Widget, QCoreBaseUI)

  // Keys of its elements.
  static constexpr char iconID[] = "icn_rewardIcon", txtQte[] = "txt_amount", txtName[] = "txt_name";

  Picture _icon;
  std::string rewardID;
  float value = 0;

  // Skills and stages have no card, nor has what can never be given.
  static bool Shows(const Ptr<QVectorN>& reward);
  // False for what has none.
  bool Init(const Ptr<QVectorN>& reward);
  // Adds one more of the same; false for another reward.
  bool Refresh(const Ptr<QVectorN>& reward);

  // Where its picture stands, in the world.
  Vec3 iconPlace() const;
  // Its picture has left.
  void leave();
};
