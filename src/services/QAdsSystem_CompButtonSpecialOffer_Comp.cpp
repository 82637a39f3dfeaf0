#include "services/QAdsSystem_CompButtonSpecialOffer_Comp.h"

#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "services/QAdsSystem_RewardedDreams_UIWin.h"
#include "services/QCloud_Messaging_Manager.h"
#include "services/SpecialOffer.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QAdsSystem_CompButtonSpecialOffer_Comp, button, txt_buttonName, txtChronoDown)

void QAdsSystem_CompButtonSpecialOffer_Comp::onStart() {
  onClick(button, [] {
    if (QStoryboarding_RoleRealisateur::IsAScenarioPlaying()) return;
    QCore_UIManager::OpenWindow<QAdsSystem_RewardedDreams_UIWin>();
    QCloud_Messaging_Manager::SendTag("dreamads-ok", true);
  });
  askWhetherOnline();
}

void QAdsSystem_CompButtonSpecialOffer_Comp::onFrame() {
  bool offered = !offline && QAdsSystem_Manager::IsBigRewardEventActive();
  show(button, offered);
  if (!offered) return;
  setText(txt_buttonName, vocab("SpecialAnonce_0"));
  setText(txtChronoDown, offerTimeLeft());
}

Task<> QAdsSystem_CompButtonSpecialOffer_Comp::askWhetherOnline() {
  while (true) {
    co_await until([] { return QAdsSystem_Manager::IsBigRewardEventActive(); });
    Task<bool> asking = QWebManager::CheckInternet();
    offline = !co_await asking;
    co_await realSeconds(60);
  }
}
