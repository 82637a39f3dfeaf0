#include "shop_screens/QWPay_UIWin_BaseShops.h"

#include "core/QData_Enum_Game.h"
#include "core/QTrad_Manager.h"
#include "engine/ui/ScrollView.h"
#include "services/QAnalytic_Manager.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWidget_packZVX.h"

FIELDS(QWPay_UIWin_BaseShops, txt_Hudtitle, txt_HudMessage, BaseStoreItem, PackContainer, FilterAllBtn, FilterAPBtn,
       FilterEnergyBtn)

using QData_Enum::CurrencyTypes;

void QWPay_UIWin_BaseShops::open(const Args& parameters) {
  LastVisualFilter = arg<Filter>(parameters, 0, Filter::All);
  setText(txt_Hudtitle, vocab("UI_WinSelvaneStore_0"));
  setText(FilterAllBtn, vocab("Shop_tab_all"));
  setText(FilterAPBtn, "AP");
  setText(FilterEnergyBtn, vocab("Shop_tab_bolts"));
  tellOffline(false);
  QWPay_Manager::instance->_winBoutique = this;
  onClick(FilterAllBtn, [this] { SelectPackandTab(Filter::All); });
  onClick(FilterAPBtn, [this] { SelectPackandTab(Filter::AP); });
  onClick(FilterEnergyBtn, [this] { SelectPackandTab(Filter::Energy); });
  for (auto& tab : {FilterAllBtn, FilterAPBtn, FilterEnergyBtn}) show(tab, false);
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Shop_01_Openned, true);
}

void QWPay_UIWin_BaseShops::tellOffline(bool offline) {
  setText(txt_HudMessage, vocab(offline ? "Shop_offline" : "UI_WinSelvaneStore_1"));
}

void QWPay_UIWin_BaseShops::showPacks(const Packs& packs) {
  auto holding = [&](CurrencyTypes currency) {
    Packs found;
    for (auto& pack : packs)
      if (pack->gives(+currency)) found.add(pack);
    return found;
  };
  listAllPacksBoutique = packs;
  listPacksAPDispo = holding(CurrencyTypes::AP);
  listPacksEnergieDispo = holding(CurrencyTypes::Energie);
  // One tab alone would only repeat what stands there.
  bool several = !listPacksAPDispo.empty() && !listPacksEnergieDispo.empty();
  for (auto& tab : {FilterAllBtn, FilterAPBtn, FilterEnergyBtn}) show(tab, several);
  SelectPackandTab(LastVisualFilter);
}

const ShopWindow::Packs& QWPay_UIWin_BaseShops::packsOf(Filter filter) const {
  return filter == Filter::AP       ? listPacksAPDispo
         : filter == Filter::Energy ? listPacksEnergieDispo
                                    : listAllPacksBoutique;
}

void QWPay_UIWin_BaseShops::SelectPackandTab(Filter filter) {
  bool known = filter == Filter::AP || filter == Filter::Energy;
  LastVisualFilter = known && !packsOf(filter).empty() ? filter : Filter::All;
  for (auto& [tab, shows] : {std::pair(FilterAllBtn, Filter::All), std::pair(FilterAPBtn, Filter::AP),
                             std::pair(FilterEnergyBtn, Filter::Energy)})
    if (tab) tab->interactable = shows != LastVisualFilter;
  SetupPack(packsOf(LastVisualFilter));
}

void QWPay_UIWin_BaseShops::SetupPack(const Packs& packs) {
  PackContainer->destroyChildren();
  // Bolts first, then applause, each from little to much.
  auto sorted = packs.copy();
  auto key = [](const Ptr<QWPayPack_Data>& pack) {
    int bolts = pack->amountOf(+CurrencyTypes::Energie);
    return std::pair(bolts == 0, bolts ? bolts : pack->amountOf(+CurrencyTypes::AP));
  };
  auto& all = sorted.items();
  std::stable_sort(all.begin(), all.end(), [&](auto& a, auto& b) { return key(a) < key(b); });
  for (auto& pack : sorted) {
    auto* tile = BaseStoreItem.copy(*PackContainer).get<QWPay_UIWidget_packZVX>();
    if (!tile) continue;
    tile->SetupWidget(pack);
    tile->PackSelected.add(weak(this, [this](auto pack) { OnPackSelected(pack); }));
  }
  // Another tab begins at its top.
  auto* list = PackContainer->inParents<ScrollView>();
  if (list && !PackContainer->children().empty()) list->show(*PackContainer->children()[0], false);
}
