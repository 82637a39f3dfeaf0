#include "shop_screens/older/QOnboardPayment_PromoShop_Win.h"

#include "save/QData_SaveZorariVoroz.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shop/QOnboardPayment_Manager.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/QOnBoardingPayment_PromoWidget.h"

FIELDS(QOnboardPayment_PromoShop_Win, _widgetSample, offers, btn_close)

bool QOnboardPayment_PromoShop_Win::OpenWindow(const Args& parameters) {
  auto packs = arg<QOnboardPayment_Manager::Packs>(parameters, 0);
  for (auto& pack : packs) QOnboardPayment_Manager::SeePackPromo(pack);
  if (!RefreshView()) return false;
  QOnboardPayment_Manager::OnPromoPacksListChanged.add(weak(this, [this] {
    if (!RefreshView()) QCore_UIManager::CloseWindow<QOnboardPayment_PromoShop_Win>();
  }));
  onClick(btn_close, [] { QCore_UIManager::CloseWindow<QOnboardPayment_PromoShop_Win>(); });
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Shop_Openned_MegaOffer, true);
  return true;
}

bool QOnboardPayment_PromoShop_Win::RefreshView() {
  offers->destroyChildren();
  auto save = Zorarivoroz_PaiementManager::account();
  if (!save) return false;
  for (auto& offer : save->packs_promo_vus.copy()) {
    Object& made = _widgetSample.copy(*offers);
    if (!made.get<QOnBoardingPayment_PromoWidget>()->FillInfos(offer)) made.destroy();
  }
  return !offers->children().empty();
}
