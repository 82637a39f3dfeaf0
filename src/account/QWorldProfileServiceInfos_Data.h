// The player's profile in this game, as the studio's servers know it.
#pragma once

#include "core/QWorldLiveOps_Base_Data.h"

struct QWorldProfileServiceInfos_Data : QWorldLiveOps_Base_Data {
  DESCRIBED(QWorldProfileServiceInfos_Data, QWorldLiveOps_Base_Data)

  std::string uidProfileService, uuidQWUserParent;
  std::string pseudo;
  int avatar_id = 0;
  std::string grade;

  QWorldProfileServiceInfos_Data() { QWorldProfileServiceInfos_Data::ConfigSaveTambour(); }
  void ConfigSaveTambour() override { configure("selvaneZVXQworldProfileInfos_", 6, 3); }

  // It belongs to the user that the account's client has now.
  bool isCorrect() const;
};
