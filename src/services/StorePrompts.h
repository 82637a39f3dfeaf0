// Where the store's own prompts would open: to rate the game, and to update it. The store of this machine has neither,
// so nothing shows.
#pragma once

#include "engine/object/Component.h"

class QInAppReview_Manager final : public Component {
 public:
  DESCRIBED(QInAppReview_Manager, Component)
  inline static Ref<QInAppReview_Manager> Instance;

  void ShowReviewUI() {}
  void onCreated() override { Instance = this; }
};

class QComp_InAppReview final : public Component {
 public:
  DESCRIBED(QComp_InAppReview, Component)
  inline static Ref<QComp_InAppReview> Current;

  void ShowReviewUI() {}
  void onStart() override { Current = this; }
};

class QComp_InAppUpdates final : public Component {
 public:
  DESCRIBED(QComp_InAppUpdates, Component)

  void CheckForUpdate() {}
};
