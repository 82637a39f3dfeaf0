// The older badge for gifts, hidden until somebody has it show itself. Nothing counts for it.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/ui/Parts.h"

class UI_CadeauNotifier final : public QMonoSingleton<UI_CadeauNotifier> {
 public:
  DESCRIBED(UI_CadeauNotifier, Component)

  Ref<Label> badgeCount;
  Ref<Object> badgeHolder;
  Ref<Button> openDetails;
  bool opened = false;

  static void ShowCadeauNotif();
  void ShowSelf() { opened = true; }

  void onCreated() override;
  void onDisabled() override { opened = false; }
};
