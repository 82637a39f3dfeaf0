#include "shop_screens/older/QWPay_UIWin_BaseShop.h"

#include "engine/anim/Tween.h"
#include "services/QAnalytic_Manager.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWidget_packZVX.h"

using QData_Enum::AnalyticEvent;

FIELDS(QWPay_UIWin_BaseShop, typeAffichage, pack, Animator)

void QWPay_UIWin_BaseShop::open(const Args&) {
  show(pack, false);
  pack->PackSelected.add([this](auto chosen) { OnPackSelected(chosen); });
  QAnalytic_Manager::SendEvent(showsOffer() ? AnalyticEvent::ShopPromo_01_Openned : AnalyticEvent::Shop_01_Openned,
                               true);
  waitForShop();
}

// The payment manager knows only today's windows.
Task<> QWPay_UIWin_BaseShop::waitForShop() {
  co_await nextFrame();
  co_await until([] { return !QWPay_Manager::instance->magasin->running(); });
  FinDeLaSynchroMagasin();
}

void QWPay_UIWin_BaseShop::leaveByKey() {
  if (!showsOffer()) return close();
  Animator->trigger("Active");
  after(*this, timeBeforClosePromo, [this] { close(); });
}

void QWPay_UIWin_BaseShop::showPacks(const Packs& packs) {
  pack->SetupWidget(packs[0]);
  show(pack, true);
}
