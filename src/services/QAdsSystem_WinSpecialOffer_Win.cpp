#include "services/QAdsSystem_WinSpecialOffer_Win.h"

#include "core/GameManager_Spoken.h"
#include "core/QTrad_Manager.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAdsSystem_RewardedDreams_UIWin.h"
#include "services/SpecialOffer.h"

FIELDS(QAdsSystem_WinSpecialOffer_Win, panelOffreIntro, panelWaiting, panelNoPub, btnClose, btnAction, btnCancel, btnOk,
       packIconIntro, packIconWait, packTitleValue, packTitleWaitValue, txtRegarderPubs, hintTxtRegarderPubs,
       txtTempsRestant, txtNombreDePub, txtAjoutTemps)

void QAdsSystem_WinSpecialOffer_Win::onCreated() {
  onClick(btnClose, [this] { CloseWindows(); });
  onClick(btnAction, [this] { watch(); });
  onClick(btnCancel, [this] {
    QAdsSystem_Manager::CancelAdsLoading();
    ActivePanel(panelSpecialOffer::panelIntro);
  });
  onClick(btnOk, [this] { ActivePanel(panelSpecialOffer::panelIntro); });
}

void QAdsSystem_WinSpecialOffer_Win::OpenWindows() {
  ActivePanel(panelSpecialOffer::panelIntro);
  object().active(true);
}

void QAdsSystem_WinSpecialOffer_Win::CloseWindows() {
  QAdsSystem_Manager::CancelAdsLoading();
  object().active(false);
}

void QAdsSystem_WinSpecialOffer_Win::onFrame() { setText(txtTempsRestant, offerTimeLeft()); }

void QAdsSystem_WinSpecialOffer_Win::ActivePanel(panelSpecialOffer panel) {
  show(panelOffreIntro, panel == panelSpecialOffer::panelIntro);
  show(panelWaiting, panel == panelSpecialOffer::panelWaiting);
  show(panelNoPub, panel == panelSpecialOffer::panelNoPub);
  RefreshWindows();
}

void QAdsSystem_WinSpecialOffer_Win::RefreshWindows() {
  auto content = QAdsSystem_Manager::GetDataContent();
  if (!content) return;
  if (auto pack = QAdsSystem_Manager::bigRewardPack()) {
    std::string line = GameManager::SpokenNumber(toInt(pack->x)) + " " + vocab(pack->Libelle);
    Picture icon(pack->code == 1 ? "icons/bolt" : "icons/ap");
    for (auto& label : {packTitleValue, packTitleWaitValue}) setText(label, line);
    for (auto& image : {packIconIntro, packIconWait}) setPicture(image, icon);
  }
  auto left = std::to_string(content->maxBigRewardEventCount_() - QAdsSystem_Manager::GetFromDataBigRewardEventCount());
  setText(txtRegarderPubs, replaced(vocab("UI_specialOffer_intro_7"), "#X", left));
  setText(hintTxtRegarderPubs, replaced(vocab("UI_specialOffer_intro_8"), "#X", left));
  setText(txtNombreDePub, left);
  setText(txtAjoutTemps,
          replaced(vocab("UI_specialOffer_pasdepub_3"), "#X", std::to_string(content->bigRewardAddDuration_())));
}

void QAdsSystem_WinSpecialOffer_Win::watch() {
  Action begun = weak(this, [this] { ActivePanel(panelSpecialOffer::panelWaiting); });
  Action seen = weak(this, [this] {
    QAdsSystem_Manager::IsBigRewardEventActive() ? RefreshWindows() : ActivePanel(panelSpecialOffer::panelIntro);
  });
  Action none = weak(this, [this] {
    ActivePanel(QAdsSystem_Manager::WasLeft() ? panelSpecialOffer::panelIntro : panelSpecialOffer::panelNoPub);
  });
  QAdsSystem_Manager::LoadSondageOrMultiPleAds(begun, none, seen);
}
