#include "shop_screens/QWPay_UIWin_PromoShop.h"

#include "core/QTrad_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWidget_PromoItem.h"

FIELDS(QWPay_UIWin_PromoShop, txt_Hudtitle, txt_HudMessage, packPromo)

void QWPay_UIWin_PromoShop::open(const Args&) {
  setText(txt_Hudtitle, vocab("ShopOrder_02"));
  tellOffline(false);
  show(packPromo, false);
  QWPay_Manager::instance->_winPromo = this;
  packPromo->PackSelected.add([this](auto pack) { OnPackSelected(pack); });
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::ShopPromo_01_Openned, true);
}

void QWPay_UIWin_PromoShop::tellOffline(bool offline) {
  setText(txt_HudMessage, vocab(offline ? "Shop_offline" : "Shop_noHurry"));
}

void QWPay_UIWin_PromoShop::showPacks(const Packs& packs) {
  packPromo->SetupWidget(packs[0]);
  show(packPromo, true);
}
