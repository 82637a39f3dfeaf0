// For scenes that hold shop windows of their own, such as those of the workshop: the payment manager drives them like
// the ones that the game opens.
#pragma once

#include "engine/object/Component.h"

class QWPay_UIWin_BaseShops;
class QWPay_UIWin_General;
class QWPay_UIWin_PromoShop;

class QPay_UIComp_HudManagement final : public Component {
 public:
  DESCRIBED(QPay_UIComp_HudManagement, Component)
  Ref<QWPay_UIWin_BaseShops> winBoutique;
  Ref<QWPay_UIWin_PromoShop> winPromo;
  Ref<QWPay_UIWin_General> winGeneral;

  void onStart() override { InitQWorldWin(); }
  void InitQWorldWin();
};
