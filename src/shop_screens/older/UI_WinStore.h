// The store of the older gateway: its packs by market and by what they give. It opens on the studio's present prices.
#pragma once

#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shop_screens/QWPay_UIWin_BaseShops.h"

class UI_StoreItem;
struct PackPaiementV2;
struct QData_GroupeTarifaire;

class UI_WinStore final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinStore, Component)
  using Filter = ShopFilter;

  inline static Ref<UI_WinStore> Instance;

  Ref<Label> txt_Hudtitle, countryName;
  Ref<Image> countryFlag;
  Ref<Image> FilterPanel, PackBorder;  // Around what the chosen market sells, in its colour.
  Ref<Object> TabContainer, FilterContainer, PackContainer, LoadPanel;
  Template BaseStoreItem, BaseTabButton;
  Ref<Button> closeBtn, changeCountryBtn;

  // What to show first. Without a country it asks for one, and opens afterwards.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override;
  bool RefreshWindow(const Args& parameters) override;

  // What can be bought now: a payment may have changed that.
  Task<> UpdateView();
  static bool CanPassFilter(const PackPaiementV2& pack, Filter filter);

 private:
  static void ChangeCountry();
  static void close();
  Task<> load();
  void tellOfOpening() const;
  Task<bool> askForCurrency();
  void closeWith(const char* title, const char* message, Action report = nullptr);
  void showTabs();
  void FilterView();
  void OnItemClicked(const UI_StoreItem& tile);

  List<Ptr<PackPaiementV2>> packs;  // Those that he may buy.
  Ptr<QData_GroupeTarifaire> market;
  Filter filter = Filter::All;
};
