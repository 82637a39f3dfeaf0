// The welcome offer: one stall, one basket.
#pragma once

#include "shop_screens/ShopWindow.h"

class QWPay_UIWidget_PromoItem;

class QWPay_UIWin_PromoShop final : public ShopWindow {
 public:
  DESCRIBED(QWPay_UIWin_PromoShop, ShopWindow)

  Ref<Label> txt_Hudtitle, txt_HudMessage;
  Ref<QWPay_UIWidget_PromoItem> packPromo;
  Ref<DrawGroup> infosPanel;  // what it costs

  // For offers by the shop's level: the first number in the pack's tag is the level that it asks for.
  static bool CheckIsGoodPack(const QWPayPack_Data& pack);
  static int GetNumbersFromStrings(const std::string& text);

 protected:
  void open(const Args&) override;
  void showPacks(const Packs& packs) override;
  void tellOffline(bool offline) override;
  const char* displayTag() const override { return "Promo"; }
};
