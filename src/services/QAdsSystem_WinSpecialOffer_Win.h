// The older window of the special offer, which shows and hides itself: what it gives, the wait for an advert, and that
// there is none. Nothing opens it today; QAdsSystem_RewardedDreams_UIWin is the live one.
#pragma once

#include "engine/ui/Parts.h"

ENUM(panelSpecialOffer, none, panelIntro, panelWaiting, panelNoPub)

class QAdsSystem_WinSpecialOffer_Win final : public Component {
 public:
  DESCRIBED(QAdsSystem_WinSpecialOffer_Win, Component)

  Ref<Object> panelOffreIntro, panelWaiting, panelNoPub;
  Ref<Button> btnClose, btnAction, btnCancel, btnOk;
  Ref<Image> packIconIntro, packIconWait;
  Ref<Label> packTitleValue, packTitleWaitValue, txtRegarderPubs, hintTxtRegarderPubs, txtTempsRestant, txtNombreDePub,
      txtAjoutTemps;

  void OpenWindows();
  void CloseWindows();
  bool IsOpen() const { return object().active(); }
  void ActivePanel(panelSpecialOffer panel);
  void RefreshWindows();

  void onCreated() override;
  void onFrame() override;

 private:
  void watch();
};
