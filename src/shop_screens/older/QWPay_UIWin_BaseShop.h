// The shop's first window: one pack of one kind. Nothing opens it today.
#pragma once

#include "engine/anim/Animator.h"
#include "shop_screens/ShopWindow.h"

class QWPay_UIWidget_packZVX;

class QWPay_UIWin_BaseShop final : public ShopWindow {
 public:
  DESCRIBED(QWPay_UIWin_BaseShop, ShopWindow)

  std::string typeAffichage = "BoutiqueNormale";  // name of a QWorld_Enum::QwPayTagUx
  Ref<QWPay_UIWidget_packZVX> pack;
  Ref<::Animator> Animator;  // An offer goes with a movement.
  static constexpr float timeBeforClosePromo = 0.4f;

 protected:
  void open(const Args&) override;
  void showPacks(const Packs& packs) override;
  void tellOffline(bool) override {}
  const char* displayTag() const override { return typeAffichage.c_str(); }
  void leaveByKey() override;

 private:
  bool showsOffer() const { return typeAffichage == "Promo"; }
  Task<> waitForShop();
};
