#include "shop_screens/older/QOnboardPayment_PromoShop_Win.h"

#include "core/DiveZiz_Log.h"
#include "core/records/QData_SaveZorariVoroz.h"
#include "engine/anim/Tween.h"
#include "shell/QCore_SingleItemScrollerWidget.h"
#include "shell/QCore_UIManager.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/QOnBoardingPayment_PromoWidget.h"

FIELDS(QOnboardPayment_PromoShop_Win, _widgetSample, WidgetScrollerWidget, infosPanel, txt_oldPrice, txt_countDown,
       btn_close, btn_Buy, btn_previous, btn_next)

bool QOnboardPayment_PromoShop_Win::OpenWindow(const Args& parameters) {
  packs = arg<QOnboardPayment_Manager::Packs>(parameters, 0, nullptr);
  if (!RefreshView()) return false;
  QOnboardPayment_Manager::OnPromoPacksListChanged.add(weak(this, [this] {
    packs = nullptr;
    if (!RefreshView()) QCore_UIManager::CloseWindow<QOnboardPayment_PromoShop_Win>();
  }));
  WidgetScrollerWidget->selected.add(weak(this, [this](int index) { OnSelectionChanged(index); }));
  onClick(btn_previous, [this] { WidgetScrollerWidget->PreviousItem(); });
  onClick(btn_next, [this] { WidgetScrollerWidget->NextItem(); });
  onClick(btn_Buy, [this] {
    if (_selectedPack) _selectedPack->BuyPack();
  });
  onClick(btn_close, [] { QCore_UIManager::CloseWindow<QOnboardPayment_PromoShop_Win>(); });
  GatewayScreens::tell(QData_Enum::AnalyticEvent::Shop_Openned_MegaOffer);
  return true;
}

bool QOnboardPayment_PromoShop_Win::RefreshView() {
  Object& offers = WidgetScrollerWidget->object();
  offers.destroyChildren();
  auto save = Zorarivoroz_PaiementManager::account();
  if (!save) return false;
  auto show = [&](const Ptr<QOnboardPayment_PackInfos>& offer) {
    Object& made = _widgetSample.copy(offers);
    if (!made.get<QOnBoardingPayment_PromoWidget>()->FillInfos(offer)) made.destroy();
  };
  bool asked = packs != nullptr;
  DiveZiz::Log("[Onboard Payment] - Opening From {0} Packs", asked ? "new" : "sawn");
  if (asked)
    for (int i = packs.size() - 1; i >= 0; --i) show(QOnboardPayment_Manager::GetPromo(packs[i]->tag));
  else
    for (auto& offer : save->packs_promo_vus.copy()) show(offer);
  if (!offers.children().empty()) return true;
  DiveZiz::LogError(filled("[Onboard Payment] - Opening From {0} Packs failed because no packs where in the list",
                           asked ? "new" : "swan"));
  return false;
}

void QOnboardPayment_PromoShop_Win::OnSelectionChanged(int index) {
  auto& pages = WidgetScrollerWidget->object().children();
  int last = static_cast<int>(pages.size()) - 1;
  if (index > last) return;
  _selectedPack = pages[index]->get<QOnBoardingPayment_PromoWidget>();
  setText(txt_oldPrice, _selectedPack->txt_oldPrice->text);
  setText(btn_Buy, _selectedPack->txt_newPrice->text);
  show(btn_previous, index > 0);
  show(btn_next, index < last);
  infosPanel->color.a = 0;
  fadeTo(infosPanel->object(), 1, 0.5f);
}

void QOnboardPayment_PromoShop_Win::onFrame() {
  if (_selectedPack) setText(txt_countDown, _selectedPack->txt_countDown->text);
}
