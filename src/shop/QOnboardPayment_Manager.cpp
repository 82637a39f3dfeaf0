#include "shop/QOnboardPayment_Manager.h"

#include <nlohmann/json.hpp>

#include "account/RequestResponse.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "engine/Clock.h"
#include "engine/object/World.h"
#include "platform/Device.h"
#include "shell/QCore_UIManager.h"
#include "shop/GameManager_Country.h"
#include "shop/QWPay_Manager.h"
#include "shop/Zarivuzaroz_IvorirAzadavove.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/QWPay_UIWin_PromoShop.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/UI_WinPaySystem.h"
#include "shop_screens/older/UI_WinStore.h"

FIELDS(QOnboardPayment_Manager)

using DiveZiz::Log;
using Zorarivoroz_PaiementManager::account;

namespace {

using Manager = QOnboardPayment_Manager;
using Offers = List<Manager::Offer>;

AT_START = Features::service(Manager::AutoCreation);

std::string beingPaid;  // It doesn't run out under the player's hands.
AT_START = Features::reset([] {
  beingPaid = "";
  Manager::AllPacksPromos = {};
  Manager::NewPacksPromos = {};
});

Manager::Offer offerIn(const Offers& offers, const std::string& id) {
  return Extensions::Find(offers, [&](auto& one) { return one.IdPack == id; });
}

Manager::Offer newOffer(const std::string& id, float seconds = 0) {
  auto offer = make<QOnboardPayment_PackInfos>();
  offer->IdPack = id;
  offer->RemainingTime = seconds;
  return offer;
}

float timeOf(const Ptr<PackPaiementV2>& pack) { return static_cast<float>(pack->GetPrice()->delay_promo); }

// From those that run to those that are over in one way or another.
bool moveTo(Offers QData_SaveZorariVoroz::*where, const std::string& id) {
  auto save = account();
  auto offer = save ? offerIn(save->packs_promo_vus, id) : nullptr;
  if (!offer || offerIn((*save).*where, id)) return false;
  if ((*save).*where == nullptr) (*save).*where = {};
  ((*save).*where).add(newOffer(id));
  save->packs_promo_vus.remove(offer);
  QData_SaveZorariVoroz::SaveInCache();
  Manager::OnPromoPacksListChanged();
  return true;
}

bool isOffer(const Ptr<PackPaiementV2>& pack) {
  return pack && pack->promo && !pack->is_cross_media &&
         Zorarivoroz_PaiementManager::GetGroupeTarifaire(pack->GetPrice()->groupe_tarifaire);
}

}  // namespace

void QOnboardPayment_Manager::AutoCreation() {
  theWorld().lasting().addChild("~QOnboardPaymentManager").add<Manager>();
}

void QOnboardPayment_Manager::onStart() {
  GameManager::OnCountryChanged.add(weak(this, [this](std::string) { beginAgain(); }));
  QTrad_Manager::OnLangageChanged.add(weak(this, [this](int) { beginAgain(); }));
  theWorld().sceneChanged.add(weak(this, [this](std::string, std::string) {
    if (!Zorarivoroz_PaiementManager::isAwake()) return;
    if (GameManager::CurrentScene() == QData_Enum::SceneLoad::Continent) told = false;
    rest = 0;  // Another scene is a good moment to ask again.
    SetVisiblePacks();
  }));
}

void QOnboardPayment_Manager::beginAgain() {
  ++turn;
  state = ManagerPhase::Waiting;
}

void QOnboardPayment_Manager::onFrame() {
  if (!Zorarivoroz_PaiementManager::isAwake() || !GameManager::CountrySelected()) return;
  float step = theClock().delta();
  if (state == ManagerPhase::ServerCoolingDown && (rest -= step) <= 0) state = ManagerPhase::Waiting;
  if (state == ManagerPhase::Waiting) load(turn);
  if (state != ManagerPhase::RunningPromotion) return;
  UpdatePacksTime(step);
  UpdateResetPromo();
}

// --- What the studio offers ---

Task<> QOnboardPayment_Manager::load(int asked) {
  state = ManagerPhase::Loading;
  Log("[Onboard Payment] - Loading online config...");
  auto& user = *Zorarivoroz_AccountManager::userAccount;
  std::string question = filled(
      R"({"user_id": {0}, "device_id": {1}, "service_tag": "{2}", "app_data": {"app_version": {3}, "app_type": {4}}})",
      user.id, nlohmann::json(user.device_id).dump(), DiveZiz::zorariVorozServiceTag, versionJson(),
      device().platform == Platform::IPhone ? 3 : 1);
  auto asking =
      QWebManager::WebPOST(Zorarivoroz_PaiementManager::shopServer() + "/remote-config", question, QWebManager::json);
  auto answer = co_await asking;
  if (asked != turn) co_return;
  // That they answer is all they say: the usual pace.
  if (auto save = account(); save && answer.code == 200) {
    auto& config = *(save->promo_configs = make<QConfig_OnboardPayment>());
    Log("[Onboard Payment] - Online config Loaded: promo duration = {0}, soft reset? = {1}",
        config.promo_global_cooldown_duration, config.must_soft_reset);
  }

  auto fetchingMarkets = Zorarivoroz_PaiementManager::FetchGroupeTarifaires();
  bool fetched = co_await fetchingMarkets;
  if (asked != turn) co_return;
  if (!fetched) {
    Log("[Onboard Payment] - Erreur recuperation Groupe tarifaires: country was selected = {0}",
        GameManager::CountrySelected());
    rest = 60;
    state = ManagerPhase::ServerCoolingDown;
    co_return;
  }
  auto fetchingPacks = Zorarivoroz_PaiementManager::GetPacks(true);
  co_await fetchingPacks;
  if (asked != turn) co_return;
  QData_SaveZorariVoroz::SaveInCache();
  Zarivuzaroz_IvorirAzadavove::listeTagProduitsAVendres = Zorarivoroz_PaiementManager::GetIAPProductTag();
  auto packs = account()->packs;
  if (packs != nullptr && !packs.empty()) {
    AllPacksPromos = packs.copy();
    AllPacksPromos.removeIf([](auto& pack) { return !isOffer(pack); });
  }
  Log("[Onboard Payment] - Run Promotion Now");
  state = ManagerPhase::RunningPromotion;
  SetVisiblePacks();
}

Task<> QOnboardPayment_Manager::SetVisiblePacks() {
  auto save = account();
  if (!save || AllPacksPromos.empty()) co_return;
  Packs fresh;
  for (auto& pack : AllPacksPromos.copy()) {
    bool known = offerIn(save->packs_promo_vus, pack->tag) || offerIn(save->packs_promo_expires, pack->tag) ||
                 offerIn(save->packs_promo_buy, pack->tag);
    if (known || !pack->condition) continue;
    auto testing = pack->condition->TestAllConditions(false);
    bool holds = co_await testing;
    if (!holds) continue;
    Log("[Onboard Payment] - Adding New : {0}", pack->tag);
    fresh.add(pack);
  }
  if (account() != save) co_return;
  NewPacksPromos = fresh;
  for (auto& seen : save->packs_promo_vus.copy()) {
    if (!seen || GetPackPromoDatas(seen->IdPack)) continue;
    DiveZiz::LogWarning("[Onboard Payment] - Seen pack {0} is no longer valid on server. It will be paused",
                        seen->IdPack);
    moveTo(&QData_SaveZorariVoroz::packs_promo_paused, seen->IdPack);
  }
  bool shopOffers = QWPay_Manager::instance && QWPay_Manager::instance->offerRuns();
  if (fresh.empty() || told || !shopOffers) co_return;
  told = QCore_UIManager::RegisterWinForAutoShowSequence<QWPay_UIWin_PromoShop>(
      QData_Enum::UIAutoShowSequenceType::Opportunities, {}, {"QCurrencies_WalletMain_Hud"});
}

Ptr<PackPaiementV2> QOnboardPayment_Manager::GetPackPromoDatas(const std::string& id) {
  return Extensions::Find(AllPacksPromos, [&](auto& pack) { return pack.tag == id; });
}

// --- One offer ---

QOnboardPayment_Manager::Offer QOnboardPayment_Manager::GetPromo(const std::string& id) {
  auto save = account();
  if (!save || id.empty()) return nullptr;
  if (auto seen = offerIn(save->packs_promo_vus, id)) return seen;
  auto* pack = NewPacksPromos.find([&](auto& one) { return one->tag == id; });
  return pack ? newOffer(id, timeOf(*pack)) : nullptr;
}

bool QOnboardPayment_Manager::PackIsValidToBuy(const std::string& id) {
  auto save = account();
  return save && !offerIn(save->packs_promo_buy, id) && !offerIn(save->packs_promo_expires, id) &&
         !offerIn(save->packs_promo_paused, id);
}

QOnboardPayment_Manager::Offer QOnboardPayment_Manager::FindPackWithCondition(
    const std::function<bool(const Ptr<PackPaiementV2>&)>& condition) {
  if (!Zorarivoroz_PaiementManager::isAwake() || !condition) return nullptr;
  auto* found = AllPacksPromos.find([&](auto& pack) { return PackIsValidToBuy(pack->tag) && condition(pack); });
  if (!found) return Log("[Onboard Payment] - No pack where found with those conditions"), nullptr;
  Log("[Onboard Payment] - Requested Pack tag: {0}", (*found)->tag);
  return GetPromo((*found)->tag);
}

bool QOnboardPayment_Manager::SeePackPromo(const Ptr<PackPaiementV2>& pack) {
  auto save = account();
  if (!pack || !save || !NewPacksPromos.contains(pack) || offerIn(save->packs_promo_vus, pack->tag)) return false;
  save->packs_promo_vus.add(newOffer(pack->tag, timeOf(pack)));
  Log("[Onboard Payment] - Pack Saw : {0}", pack->tag);
  NewPacksPromos.remove(pack);
  Log("[Onboard Payment] - Removed New : {0}; {1} left on News", pack->tag, NewPacksPromos.size());
  if (!save->promo_startDate) save->promo_startDate = theClock().local().packed();
  QData_SaveZorariVoroz::SaveInCache();
  return true;
}

void QOnboardPayment_Manager::StartPayment(const Ptr<PackPaiementV2>& pack) {
  if (!pack) return;
  std::string wanted = pack->GetPrice()->groupe_tarifaire;
  auto market = Zorarivoroz_PaiementManager::GetGroupeTarifaire(wanted);
  if (!market || market->paysystems.empty())
    return DiveZiz::LogError(
        filled("[Onboard Payment] - Failed to Start Payment: groupe tarifaire voulu = {0} ; grp tarifaire = {1} avec 0 "
               "pay Systems",
               wanted, market ? market->tag : ""));
  auto payment = make<Zorarivoroz_PaiementManager::PaymentData>();
  payment->country = account()->country;
  payment->AddPack(pack);
  beingPaid = pack->tag;
  Log("[Onboard Payment] - Trying to launch payment. store instance= {0}", bool(UI_WinStore::Instance));
  QCore_UIManager::OpenWindowAuthoring<UI_WinPaySystem>(
      {payment, market, nullptr, QData_Enum::RewardSource::AchatPromoPopUp}, true);
}

bool QOnboardPayment_Manager::BuyPackPromo(const std::string& id) {
  if (!moveTo(&QData_SaveZorariVoroz::packs_promo_buy, id)) return false;
  Log("[Onboard Payment] - J'ai buy promo {0}", id);
  GatewayScreens::tell(QData_Enum::AnalyticEvent::Shop_Buy_MegaOffer);
  return true;
}

// --- Time ---

void QOnboardPayment_Manager::UpdatePacksTime(float step) {
  auto save = account();
  for (auto& offer : save->packs_promo_vus.copy()) {
    if (!offer) continue;
    offer->RemainingTime = std::max(0.f, offer->RemainingTime - step);
    if (offer->RemainingTime > 0 || offer->IdPack == beingPaid) continue;
    DiveZiz::LogWarning("[Onboard Payment] - Pack Expired: {0}", offer->IdPack);
    moveTo(&QData_SaveZorariVoroz::packs_promo_expires, offer->IdPack);
  }
}

void QOnboardPayment_Manager::UpdateResetPromo() {
  auto save = account();
  int over = save->packs_promo_buy.size() + save->packs_promo_expires.size();
  if (!save->packs_promo_vus.empty() || over < AllPacksPromos.size()) return;
  auto now = theClock().local();
  if (!save->promo_endDate) save->promo_endDate = now.packed();
  float pause = save->promo_configs ? save->promo_configs->promo_global_cooldown_duration : -1;
  double rested = static_cast<double>(now.ticks - DateTime::ofPacked(save->promo_endDate).toLocal().ticks) / 1e7;
  if (pause < 0 || rested <= pause) return;
  for (auto* offers : {&save->packs_promo_expires, &save->packs_promo_buy, &save->packs_promo_paused}) *offers = {};
  save->promo_startDate = save->promo_endDate = 0;
  Log("[Onboard Payment] - Hard Reset");
  QData_SaveZorariVoroz::SaveInCache();
  beginAgain();
}
