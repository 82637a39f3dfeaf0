// The window of a mission that a partner pays for: a page to look at, or a picture of the screen to share. What it
// promises nobody has paid yet.
#pragma once

#include "core/QMonoSingleton.h"
#include "core/records/QData_PubMissionTavrin.h"
#include "engine/ui/Parts.h"

class UI_WinPubMissionTavrin final : public QMonoSingleton<UI_WinPubMissionTavrin> {
 public:
  DESCRIBED(UI_WinPubMissionTavrin, Component)

  Ref<Label> txt_hudName, txt_hudSmallName, txt_pubInfos, txt_textrecompence, txt_pubRecompense;
  Ref<Image> img_pubIconRecompense, img_pubIllustration;
  Ref<Button> btn_plustard, btn_partager, btn_regarder;

  void OpenUI(const Ptr<QData_PubMissionTavrin>& mission);
  void CloseUI() { object().active(false); }
  void RegarderVideo();
  void InitialiseUIComponents();
  void PartagerScreenShotOnRS();

  void onStart() override { InitialiseUIComponents(); }
};
