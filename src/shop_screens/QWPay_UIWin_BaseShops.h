// The shop: packs of bolts and applause, by tabs.
#pragma once

#include "engine/object/Template.h"
#include "shop_screens/ShopWindow.h"

// What a shop window shows first; its one argument.
ENUM(ShopFilter, None, All, AP, Energy, Glyph, CharSkill, CrossMedia)

class QWPay_UIWin_BaseShops final : public ShopWindow {
 public:
  DESCRIBED(QWPay_UIWin_BaseShops, ShopWindow)
  using Filter = ShopFilter;

  Ref<Label> txt_Hudtitle, txt_HudMessage;
  Template BaseStoreItem;
  Ref<Object> PackContainer;
  Ref<Button> FilterAllBtn, FilterAPBtn, FilterEnergyBtn;
  // Below the packs while the older gateway is awake: what is sold beyond the game, and the country that it goes by.
  Ref<Button> FilterCrossMediaBtn, ChangeCountryBtn;
  Ref<Object> list;

  // A tab without packs isn't there; who asks for it sees all.
  void SelectPackandTab(Filter filter);

 protected:
  void open(const Args& parameters) override;
  void showPacks(const Packs& packs) override;
  void tellOffline(bool offline) override;
  const char* displayTag() const override { return "BoutiqueNormale"; }
  bool isWholeShop() const override { return true; }

 private:
  void SetupPack(const Packs& packs);
  void showOlderKeys();
  const Packs& packsOf(Filter filter) const;

  Packs listAllPacksBoutique, listPacksEnergieDispo, listPacksAPDispo;
  Filter LastVisualFilter = Filter::All;
};
