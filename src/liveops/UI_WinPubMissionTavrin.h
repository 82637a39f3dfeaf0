// The window of a mission that a partner pays for. Of its buttons only the one for sharing does something: it keeps a
// picture of the screen.
#pragma once

#include "core/QMonoSingleton.h"
#include "core/records/QData_PubMissionTavrin.h"
#include "engine/ui/Parts.h"

class UI_WinPubMissionTavrin final : public QMonoSingleton<UI_WinPubMissionTavrin> {
 public:
  DESCRIBED(UI_WinPubMissionTavrin, Component)

  Ref<Label> txt_hudName, txt_hudSmallName, txt_textrecompence;
  Ref<Button> btn_plustard, btn_partager, btn_regarder;

  void OpenUI(const Ptr<QData_PubMissionTavrin>&) {}
  void InitialiseUIComponents();
  void PartagerScreenShotOnRS();

  void onStart() override { InitialiseUIComponents(); }
};
