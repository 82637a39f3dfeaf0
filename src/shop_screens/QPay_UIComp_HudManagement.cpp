#include "shop_screens/QPay_UIComp_HudManagement.h"

#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWin_BaseShops.h"
#include "shop_screens/QWPay_UIWin_General.h"
#include "shop_screens/QWPay_UIWin_PromoShop.h"

FIELDS(QPay_UIComp_HudManagement, (winBoutique, optional), (winPromo, optional), (winGeneral, optional))

// What the scene doesn't hold stays as it is: a window may be open already.
void QPay_UIComp_HudManagement::InitQWorldWin() {
  auto& payments = QWPay_Manager::instance;
  if (!payments) return;
  if (winBoutique) payments->_winBoutique = winBoutique;
  if (winPromo) payments->_winPromo = winPromo;
  if (winGeneral) payments->_Win_General = winGeneral;
}
