#include "shop_screens/QWPay_UIWin_BaseShops.h"

#include "core/QData_Enum_Game.h"
#include "core/QTrad_Manager.h"
#include "core/records/QData_SaveZorariVoroz.h"
#include "engine/ui/ScrollView.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shop/GameManager_Country.h"
#include "shop/QWPay_Manager.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/QWPay_UIWidget_packZVX.h"

FIELDS(QWPay_UIWin_BaseShops, txt_Hudtitle, txt_HudMessage, BaseStoreItem, PackContainer, FilterAllBtn, FilterAPBtn,
       FilterEnergyBtn, FilterCrossMediaBtn, ChangeCountryBtn, list)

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
  showOlderKeys();
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Shop_01_Openned, true);
}

void QWPay_UIWin_BaseShops::showOlderKeys() {
  namespace Gateway = Zorarivoroz_PaiementManager;
  bool awake = Gateway::isAwake() && Gateway::account();
  show(ChangeCountryBtn, awake);
  show(FilterCrossMediaBtn, awake && Gateway::account()->has_cross_media && LastVisualFilter != Filter::CrossMedia);
  if (!awake) return;
  setText(ChangeCountryBtn, vocab("UI_WinStore_3"));
  setText(FilterCrossMediaBtn, vocab("UI_WinStore_6"));
  onClick(ChangeCountryBtn,
          [] { GameManager::SetCountry(vocab("UI_WinStore_0"), Picture("vedov/infos"), [](bool) {}); });
  onClick(FilterCrossMediaBtn,
          [] { QCore_UIManager::OpenWindow("UI_WinStore", {Filter::CrossMedia}, {"QCurrencies_WalletMain_Hud"}); });
  constexpr float room = 92;  // They take it from the packs.
  list->extra(list->extra() - Vec2(0, room));
  list->at(list->at() + Vec3(0, room / 2, 0));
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
