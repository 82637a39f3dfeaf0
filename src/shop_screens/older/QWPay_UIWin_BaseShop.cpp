#include "shop_screens/older/QWPay_UIWin_BaseShop.h"

#include "services/QAnalytic_Manager.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWidget_packZVX.h"

FIELDS(QWPay_UIWin_BaseShop, typeAffichage, pack)

void QWPay_UIWin_BaseShop::open(const Args&) {
  show(pack, false);
  pack->PackSelected.add([this](auto chosen) { OnPackSelected(chosen); });
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Shop_01_Openned, true);
  waitForShop();
}

// The payment manager knows only today's windows.
Task<> QWPay_UIWin_BaseShop::waitForShop() {
  co_await nextFrame();
  co_await until([] { return !QWPay_Manager::instance->magasin->running(); });
  FinDeLaSynchroMagasin();
}

void QWPay_UIWin_BaseShop::showPacks(const Packs& packs) {
  pack->SetupWidget(packs[0]);
  show(pack, true);
}
