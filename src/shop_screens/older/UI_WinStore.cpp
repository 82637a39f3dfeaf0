#include "shop_screens/older/UI_WinStore.h"

#include "account/GameManager_Report.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "engine/web/WebRequest.h"
#include "shell/UI_Dropdown.h"
#include "shop/GameManager_Country.h"
#include "shop/GameManager_Payments.h"
#include "shop/Zarivuzaroz_IvorirAzadavove.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/UI_StoreItem.h"
#include "shop_screens/older/UI_WinBravo.h"
#include "shop_screens/older/UI_WinPaySystem.h"
#include "shop_screens/older/UI_WinProductCrossMedia.h"
#include "shop_screens/older/UI_WinSelectCurrency.h"

FIELDS(UI_WinStore, txt_Hudtitle, countryName, countryFlag, FilterPanel, PackBorder, TabContainer, FilterContainer,
       PackContainer, LoadPanel, BaseStoreItem, BaseTabButton, closeBtn, changeCountryBtn)

using namespace Zorarivoroz_PaiementManager;
using GatewayScreens::tell;
using QData_Enum::AnalyticEvent;
using QData_Enum::TypePackGain;

namespace {

struct Shelf {
  ShopFilter filter;
  const char* name;  // a text key
  std::vector<TypePackGain> gains;
};
const Shelf shelves[] = {{ShopFilter::AP, "UI_WinStore_AP", {TypePackGain::AP}},
                         {ShopFilter::Energy, "Shop_tab_bolts", {TypePackGain::Energie, TypePackGain::EnergieMax}},
                         {ShopFilter::Glyph, "UI_WinStore_Glyph", {TypePackGain::Glyph}},
                         {ShopFilter::CharSkill, "UI_WinStore_CharSkill", {TypePackGain::Perso, TypePackGain::Skill}}};

const std::string& marketTag(const PackPaiementV2& pack) {
  static const std::string none;
  return pack.prices == nullptr || pack.prices.empty() ? none : pack.prices[0]->groupe_tarifaire;
}

// Packs of a market without a name have no tab to stand on.
bool hasTab(const std::string& tag) {
  auto market = GetGroupeTarifaire(tag);
  if (!market) DiveZiz::Log("[UI_WinStore] packs without a market: '{0}'", tag);
  return market && !market->store_title.empty();
}

// A market without a colour gets one of two, and keeps it: its packs wear it too.
const QData_Style& styleOf(QData_GroupeTarifaire& market, int place) {
  constexpr const char *DefaultOddTabColor = "#3FA9F5", *DefaultEvenTabColor = "#FF8A3D";
  if (!GatewayScreens::isColoured(market.style)) {
    market.style = make<QData_Style>();
    market.style->background_color = place % 2 ? DefaultEvenTabColor : DefaultOddTabColor;
    market.style->foreground_color = "#FFFFFF";
  }
  return *market.style;
}

void paint(Button& tab, const QData_Style& style) {
  auto& ground = *tab.object().get<Image>();
  ground.picture = tab.disabledPicture = Picture("ui/name");  // It is white.
  ground.color = colorOf(style.background_color);
  if (tab.interactable) ground.color.a = 0.6f;
  tab.disabledColor = tab.object().inChildren<Label>()->color = colorOf(style.foreground_color);
}

}  // namespace

bool UI_WinStore::OpenWindow(const Args& parameters) {
  if (!isAwake()) return false;
  if (!GameManager::CountrySelected()) return ChangeCountry(), false;
  Instance = this;
  filter = arg(parameters, 0, Filter::All);
  auto& country = account()->country;
  setText(countryName, country->name);
  UI_Dropdown::showIcon(countryFlag, "flags", country->flag);
  onClick(closeBtn, close);
  onClick(changeCountryBtn, [] {
    close();
    ChangeCountry();
  });
  load();
  return true;
}

bool UI_WinStore::RefreshWindow(const Args& parameters) {
  filter = arg(parameters, 0, Filter::All);
  UpdateView();
  return true;
}

bool UI_WinStore::CloseWindow(const Args&) {
  if (auto& listener = Zarivuzaroz_IvorirAzadavove::Instance) listener->SaveTransaction();
  if (auto& pictures = ImageDownloadManager::Instance) pictures->InSubFolder("pack_icons").StopOngoingProcesses(false);
  return true;
}

void UI_WinStore::close() { QCore_UIManager::CloseWindow<UI_WinStore>(); }

void UI_WinStore::closeWith(const char* title, const char* message, Action report) {
  close();
  GatewayScreens::sayOops(title, message, std::move(report));
}

void UI_WinStore::ChangeCountry() {
  GameManager::SetCountry(vocab("UI_WinStore_0"), Picture("vedov/infos"), [](bool chosen) {
    if (chosen) QCore_UIManager::OpenWindow<UI_WinStore>({Filter::All}, {"QCurrencies_WalletMain_Hud"});
  });
}

// --- What the studio sells today ---

Task<> UI_WinStore::load() {
  show(LoadPanel, true);
  auto probe = make<WebRequest>("GET", Zorarivoroz_AccountManager::serverRoot());
  probe->timeOut = 10;
  bool online = co_await probe->send() && probe->status == 200;
  if (!online) co_return closeWith("UI_WinOption-connexion_6", "UI_WinOption-connexion_7");
  auto& user = Zorarivoroz_AccountManager::userAccount;
  if (!user->id) {
    auto knowing = Zorarivoroz_AccountManager::SynchronizeSessionFileWithZorariVoroz(nullptr);
    co_await knowing;
  }
  if (!user->id) co_return closeWith("UI_WinMessageSystem_Paiement_31", "UI_WinMessageSystem_Paiement_32");

  auto fetchingMarkets = FetchGroupeTarifaires();
  bool fetched = co_await fetchingMarkets;
  auto save = account();
  if (fetched && CanConvertGroupeTarifaire(save->country->currency)) {
    auto asking = askForCurrency();
    save->convert_accepted = co_await asking;
    QData_SaveZorariVoroz::SaveInCache();
  }
  auto fetchingPacks = GetPacks(true);
  bool current = co_await fetchingPacks;
  if (!current) co_return closeWith("UI_WinStore_4", "UI_WinSelvaneStore_2", GameManager::ReportPackLoadingIssue);
  for (auto& one : save->groupe_tarifaires.copy()) {
    if (!GameManager::CurrencyConversionAccepted()) {
      one->ResetExchangeRate();
      continue;
    }
    auto asking = one->TryFetchExchangeRate(save->country);
    co_await asking;
  }
  if (auto& player = GameManager::data->dataProgressionJoueur) ++player->summary->nbre_shop_open;
  tellOfOpening();
  auto building = UpdateView();
  co_await building;
}

void UI_WinStore::tellOfOpening() const {
  if (filter == Filter::CrossMedia && !std::exchange(UI_WinBravo::analyticCrosMediaPay, false))
    tell(AnalyticEvent::Shop_Click_CrossMedia_Normal);
  if (filter != Filter::CrossMedia && filter != Filter::Glyph && filter != Filter::None)
    tell(AnalyticEvent::Shop_Openned_Shop);
  auto& markets = account()->groupe_tarifaires;
  std::string money = markets.empty() ? "" : markets[0]->devise;
  if (money == "USD") tell(AnalyticEvent::Shop_Open_GooglePay);
  if (money == "XAF" || money == "XOF") tell(AnalyticEvent::Shop_Open_MobileMoney);
}

Task<bool> UI_WinStore::askForCurrency() {
  Answer<bool> answer;
  UI_WinSelectCurrency::Choice choice = [answer](bool accepted) { answer.give(accepted); };
  if (!QCore_UIManager::OpenWindow<UI_WinSelectCurrency>({account()->country->hud_name, choice})) co_return false;
  co_return co_await answer;
}

// --- What the player sees ---

Task<> UI_WinStore::UpdateView() {
  List<Ptr<PackPaiementV2>> allowed;
  for (auto& pack : account()->packs.copy()) {
    if (pack->notDisplay || pack->promo || !hasTab(marketTag(*pack))) continue;
    if (pack->maxAchat > 0 && GameManager::GetNbPaymentsDone(*pack) >= pack->maxAchat) continue;
    if (pack->condition) {
      auto testing = pack->condition->TestAllConditions(false);
      bool holds = co_await testing;
      if (!holds) continue;
    }
    allowed.add(pack);
  }
  packs = allowed;
  if (packs.empty()) {
    close();
    co_return GatewayScreens::sayInfos("UI_WinStore_4", "UI_WinStore_5");
  }
  if (filter == Filter::None || !packs.find([&](auto& pack) { return CanPassFilter(*pack, filter); }))
    filter = Filter::All;
  // Nothing but what is sold elsewhere.
  if (!packs.find([&](auto& pack) { return CanPassFilter(*pack, filter); })) filter = Filter::CrossMedia;
  showTabs();
  FilterView();
  show(LoadPanel, false);
}

bool UI_WinStore::CanPassFilter(const PackPaiementV2& pack, Filter filter) {
  if (pack.promo) return false;
  if (filter == Filter::CrossMedia || pack.is_cross_media) return filter == Filter::CrossMedia && pack.is_cross_media;
  for (auto& shelf : shelves)
    if (filter == shelf.filter || filter == Filter::All || filter == Filter::None)
      for (auto gain : shelf.gains)
        if (pack.gains != nullptr && pack.gains.find([&](auto& one) { return one && one->type == +gain; })) return true;
  return false;
}

void UI_WinStore::showTabs() {
  auto addTab = [&](const Ref<Object>& row, const std::string& name, Action choose) {
    auto* tab = BaseTabButton.copy(*row).get<Button>();
    setText(tab, name);
    onClick(tab, [this, choose] {
      choose();
      showTabs();
      FilterView();
    });
    return tab;
  };
  for (auto& row : {TabContainer, FilterContainer}) row->destroyChildren();

  List<Ptr<QData_GroupeTarifaire>> markets;
  for (auto& one : account()->groupe_tarifaires)
    if (packs.find([&](auto& pack) { return marketTag(*pack) == one->tag && CanPassFilter(*pack, filter); }))
      markets.add(one);
  if (!markets.contains(market)) market = markets.empty() ? nullptr : markets[0];
  for (int i = 0; i < markets.size(); ++i) {
    auto one = markets[i];
    auto* tab = addTab(TabContainer, one->store_title, [this, one] { market = one; });
    tab->interactable = one != market;
    auto& style = styleOf(*one, i);
    paint(*tab, style);
    for (auto& ground : {FilterPanel, PackBorder})
      if (one == market) ground->color = colorOf(style.background_color);
  }
  show(TabContainer, TabContainer->children().size() > 1);

  auto addFilter = [&](Filter kind, const char* name) {
    if (packs.find([&](auto& pack) { return CanPassFilter(*pack, kind); }))
      addTab(FilterContainer, vocab(name), [this, kind] { filter = kind; })->interactable = kind != filter;
  };
  addFilter(Filter::All, "Shop_tab_all");
  for (auto& shelf : shelves) addFilter(shelf.filter, shelf.name);
  addFilter(Filter::CrossMedia, "UI_WinStore_6");
  show(FilterPanel, FilterContainer->children().size() > 1);
}

void UI_WinStore::FilterView() {
  setText(txt_Hudtitle, vocab(filter == Filter::CrossMedia ? "UI_WinSelvaneStore_4" : "UI_WinSelvaneStore_0"));
  PackContainer->destroyChildren();
  for (auto& pack : packs) {
    if (!CanPassFilter(*pack, filter) || !market || marketTag(*pack) != market->tag) continue;
    auto* tile = BaseStoreItem.copy(*PackContainer).get<UI_StoreItem>();
    tile->SetData(pack);
    tile->onClick.add([this](auto chosen) { OnItemClicked(*chosen); });
  }
}

void UI_WinStore::OnItemClicked(const UI_StoreItem& tile) {
  if (tile.Pack->is_cross_media) {
    tell(AnalyticEvent::Shop_Click_CrossMedia_Pack, tile.Pack->tag);
    QCore_UIManager::OpenWindow<UI_WinProductCrossMedia>({tile.Pack});
    return;
  }
  tell(AnalyticEvent::Shop_Click_PackBoutique_X, tile.Pack->tag);
  auto payment = make<PaymentData>();
  payment->country = account()->country;
  payment->AddPack(tile.Pack);
  QCore_UIManager::OpenWindowAuthoring<UI_WinPaySystem>({payment, tile.GroupeTarifaire()}, true);
}
