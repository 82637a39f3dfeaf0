#include "shop_screens/QUI_OnboardPayment_ButtonShop.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "services/QAnalytic_Manager.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/PackView.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QUI_OnboardPayment_ButtonShop, pan_objectPanel, btn_OpenMenu, txt_remainingTime)

void QUI_OnboardPayment_ButtonShop::onStart() {
  onClick(btn_OpenMenu, [] {
    if (QStoryboarding_RoleRealisateur::IsAScenarioPlaying() || !QWPay_Manager::instance) return;
    QWPay_Manager::instance->OpenPromo();
    QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Shop_Click_MegaOffer, true);
  });
}

void QUI_OnboardPayment_ButtonShop::onFrame() {
  auto& payments = QWPay_Manager::instance;
  constexpr int knowsTheMap = 4;  // Who has just arrived has enough to look at.
  bool runs = payments && payments->offerRuns() && GameManager::data->storyVar >= knowsTheMap;
  show(pan_objectPanel, runs);
  if (runs) setText(txt_remainingTime, PackView::timeLeft(GameManager::data->GameSavedEvo->promoDemo_timerChrono));
}
