#include "shop/Zorarivoroz_PaiementManager.h"

#include <nlohmann/json.hpp>

#include "account/RequestResponse.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QWebManager.h"
#include "engine/file/Settings.h"
#include "engine/type/Json.h"
#include "platform/Device.h"
#include "shell/ImageDownloadManager.h"
#include "shop/GameManager_Country.h"

using DiveZiz::Log;
using nlohmann::ordered_json;

namespace {

// What the servers may change in the save, and nothing else.
struct MarketsReply {
  DESCRIBED(MarketsReply)
  List<Ptr<QData_GroupeTarifaire>> groupe_tarifaires = nullptr;
  std::int64_t gp_lastsync_time = -1;
};
struct PacksReply {
  DESCRIBED(PacksReply)
  List<Ptr<PackPaiementV2>> packs = nullptr, pack_xm = nullptr;
  std::int64_t packs_lastsync_time = -1;
};

FIELDS(MarketsReply, groupe_tarifaires, gp_lastsync_time)
FIELDS(PacksReply, packs, pack_xm, packs_lastsync_time)

template <class Reply>
bool readReply(Reply& reply, const std::string& text) {
  try {
    fromJson(reply, text, Form::General);
    return true;
  } catch (const JsonError& error) {
    Log("[Paiement Manager] {0}", error.what());
    return false;
  }
}

template <class T>
void dropNone(List<Ptr<T>>& list) {
  if (list != nullptr) list.removeIf([](auto& one) { return !one; });
}

std::optional<Task<bool>> packsOnTheWay;
AT_START = Features::reset([] { packsOnTheWay.reset(); });

void forgetPictures(std::initializer_list<const char*> folders) {
  if (auto& pictures = ImageDownloadManager::Instance)
    for (auto* folder : folders) pictures->InSubFolder(folder).CleanUp();
}

// Each market with ways of paying of one kind each, the phone's own store first. Those without any fall away.
void sortMarkets(List<Ptr<QData_GroupeTarifaire>>& markets) {
  dropNone(markets);
  for (auto& market : markets) {
    List<Ptr<QData_PaySystem>> systems;
    dropNone(market->paysystems);
    if (market->paysystems != nullptr)
      for (auto& one : market->paysystems) systems.addAll(QData_PaySystem::ToCompatiblePaySystems(one));
    auto& all = systems.items();
    std::stable_sort(all.begin(), all.end(), [](auto& a, auto& b) { return a->type > b->type; });
    market->paysystems = systems;
  }
  markets.removeIf([](auto& market) { return market->paysystems.empty(); });
}

// One pack for each price, in the order of the shelves.
List<Ptr<PackPaiementV2>> shelved(const List<Ptr<PackPaiementV2>>& packs) {
  List<Ptr<PackPaiementV2>> shelves;
  for (auto& pack : packs) {
    pack->FillFromMetadata();
    dropNone(pack->prices);
    dropNone(pack->gains);
    if (pack->gains == nullptr) pack->gains = {};
    shelves.addAll(pack->ToMonoPricePacks());
  }
  auto key = [](auto& pack) {
    return std::tuple(pack->priority, Zorarivoroz_PaiementManager::GetPackGainScore(*pack), pack->GetPrice()->valeur);
  };
  auto& all = shelves.items();
  std::stable_sort(all.begin(), all.end(), [&](auto& a, auto& b) { return key(a) < key(b); });
  return shelves;
}

}  // namespace

namespace Zorarivoroz_PaiementManager {

std::string shopServer() { return Settings::text("servers.olderShop"); }
std::string serverPaiementRoot() { return Zorarivoroz_AccountManager::serverPaiementRoot(); }
bool isAwake() { return !shopServer().empty() && !serverPaiementRoot().empty(); }

Ptr<QData_SaveZorariVoroz> account() {
  auto& game = GameManager::data;
  auto save = game && game->GameSavedEvo ? game->GameSavedEvo->zorariVoroz : nullptr;
  if (!save) return nullptr;
  auto fill = [](auto&... lists) { ((lists == nullptr ? void(lists = {}) : void()), ...); };
  fill(save->ongoingPayments, save->groupe_tarifaires, save->packs, save->packs_promo_vus, save->packs_promo_expires,
       save->packs_promo_buy, save->packs_promo_paused);
  return save;
}

// --- Markets ---

Task<bool> FetchGroupeTarifaires() {
  auto save = account();
  if (!isAwake() || !GameManager::CountrySelected()) co_return false;
  std::string country = save->country->iso;
  ordered_json question = {{"service_tag", DiveZiz::zorariVorozServiceTag},
                           {"device", Zorarivoroz_AccountManager::userAccount->ghost},
                           {"locale", GameManager::Locale()},
                           {"device_type", device().platform == Platform::Android  ? "android"
                                           : device().platform == Platform::IPhone ? "ios"
                                                                                   : "N/A"},
                           {"gp_lastsync_time", save->gp_lastsync_time}};
  std::string address = shopServer() + "/markets/country/" + urlEncoded(country);
  Log("[Paiement Manager] '{0}' {1}", address, question.dump());
  auto asking = QWebManager::WebPOST(address, question.dump(), QWebManager::json);
  auto answer = co_await asking;
  Log("[Paiement Manager] groupe tarifaire request ended with code: {0}", answer.code);
  // Meanwhile the player may have moved, or somebody else plays.
  if (account() != save || !save->country || save->country->iso != country) co_return false;
  if (answer.code != 200) co_return save->gp_lastsync_time > 0 && !save->groupe_tarifaires.empty();
  MarketsReply reply;
  reply.gp_lastsync_time = save->gp_lastsync_time;
  if (answer.body.empty() || !readReply(reply, answer.body)) co_return false;
  Log("[Paiement Manager] groupe tarifaire retrieved: {0}", answer.body);
  if (reply.groupe_tarifaires != nullptr) save->groupe_tarifaires = reply.groupe_tarifaires;
  if (save->groupe_tarifaires == nullptr) save->groupe_tarifaires = {};
  save->gp_lastsync_time = reply.gp_lastsync_time;
  sortMarkets(save->groupe_tarifaires);
  save->packs_lastsync_time = -1;
  QData_SaveZorariVoroz::SaveInCache();
  if (!save->groupe_tarifaires.empty()) forgetPictures({"paysystems"});
  co_return true;
}

Ptr<QData_GroupeTarifaire> GetGroupeTarifaire(const std::string& gt_tag) {
  auto save = account();
  if (!save || gt_tag.empty()) return nullptr;
  return Extensions::Find(save->groupe_tarifaires, [&](auto& market) { return market.tag == gt_tag; });
}

void PaymentData::TryFillPaysystemIfNotExist() {
  auto tagged = [](auto& list, const std::string& tag) {
    return Extensions::Find(list, [&](auto& one) { return !tag.empty() && one.tag == tag; });
  };
  auto market = packs.empty() || paysystem ? nullptr : GetGroupeTarifaire(packs[0]->GetPrice()->groupe_tarifaire);
  if (market) paysystem = tagged(market->paysystems, paysystem_tag);
  if (paysystem && !subpaysystem) subpaysystem = tagged(paysystem->subpaysystems, subpaysystem_tag);
}

bool CanConvertGroupeTarifaire(const std::string& country_devise) {
  auto save = account();
  return save && save->groupe_tarifaires != nullptr && save->groupe_tarifaires.find([&](auto& market) {
    return market && market->can_convert && market->devise != country_devise;
  });
}

// --- Packs ---

static ordered_json marketsOf(const QData_SaveZorariVoroz& save) {
  ordered_json markets = ordered_json::array();
  for (auto& market : save.groupe_tarifaires)
    if (market) markets.push_back(market->tag);
  return markets;
}

static Task<bool> FetchPacks(bool saveLastTimestamp) {
  auto save = account();
  auto markets = marketsOf(*save);
  ordered_json version = ordered_json::parse(versionJson());
  ordered_json question = {{"device", Zorarivoroz_AccountManager::userAccount->ghost},
                           {"locale", GameManager::Locale()},
                           {"service_tag", DiveZiz::zorariVorozServiceTag},
                           {"app_data", {{"type", 1}, {"version", version}}},
                           {"markets", markets},
                           {"packs_lastsync_time", save->packs_lastsync_time},
                           {"xm", 1}};
  std::string address = shopServer() + "/markets/packs";
  Log("[Paiement Manager] json to send = {0}", question.dump());
  Log("[Paiement Manager] {0}", address);
  auto asking = QWebManager::WebPOST(address, question.dump(), QWebManager::json);
  auto answer = co_await asking;
  Log("[Paiement Manager] This is the after request LOG. ended wit code {0}", answer.code);
  if (account() == save && marketsOf(*save) != markets) {
    auto again = FetchPacks(saveLastTimestamp);  // The player has moved: these are sold elsewhere.
    co_return co_await again;
  }
  PacksReply reply;
  reply.packs_lastsync_time = save->packs_lastsync_time;
  bool news = answer.code == 200 && !answer.body.empty();
  bool sound = answer.code == 204 || answer.code == 200;
  if (account() != save || !sound || (news && !readReply(reply, answer.body))) co_return false;
  if (!news) co_return true;
  Log("[Paiement Manager] json received = {0}", answer.body);
  if (saveLastTimestamp) save->packs_lastsync_time = reply.packs_lastsync_time;
  auto packs = reply.packs != nullptr   ? reply.packs
               : save->packs != nullptr ? save->packs.copy()
                                        : List<Ptr<PackPaiementV2>>();
  dropNone(packs);
  dropNone(reply.pack_xm);
  if (reply.pack_xm != nullptr && !reply.pack_xm.empty()) {
    packs.removeIf([](auto& pack) { return pack->is_cross_media; });
    for (auto& pack : reply.pack_xm) pack->is_cross_media = true;
    packs.addAll(reply.pack_xm);
  }
  save->pack_xm = {};
  save->packs = shelved(packs);
  save->has_cross_media = save->packs.find([](auto& pack) { return pack->is_cross_media; });
  QData_SaveZorariVoroz::SaveInCache();
  forgetPictures({"pack_icons", "gallery"});
  co_return true;
}

Task<bool> GetPacks(bool saveLastTimestamp) {
  if (!isAwake() || !account()) co_return false;
  if (!packsOnTheWay || packsOnTheWay->over()) packsOnTheWay = FetchPacks(saveLastTimestamp);
  auto download = *packsOnTheWay;
  co_return co_await download;
}

int GetPackGainScore(const PackPaiement& pack) {
  using enum QData_Enum::TypePackGain;
  auto score = [](const Ptr<Gain>& gain) {
    switch (gain ? static_cast<QData_Enum::TypePackGain>(gain->type) : None) {
      case AP: return 1;
      case Energie:
      case EnergieMax: return 2;
      case Perso: return 3;
      case Glyph:
      case Skill: return 4;
      default: return -1;
    }
  };
  int best = -1;
  if (pack.gains != nullptr)
    for (auto& gain : pack.gains) best = std::max(best, score(gain));
  return best;
}

List<std::string> GetIAPProductTag() {
  List<std::string> tags;
  auto save = account();
  if (!save || save->packs == nullptr) return tags;
  auto isMobile = [](auto& system) { return system && system->_Type() == QData_PaySystem::Type::Mobile; };
  for (auto& pack : save->packs)
    for (auto& price : pack->prices) {
      auto market = GetGroupeTarifaire(price->groupe_tarifaire);
      if (market && market->paysystems.find(isMobile)) tags.add(pack->GetArticleTag());
    }
  return tags;
}

Ptr<PackPaiementV2> GetPackWithID(const std::string& packTag) {
  return GetPackWithCondition([&](auto& pack) { return pack->GetArticleTag() == packTag; });
}

Ptr<PackPaiementV2> GetPackWithCondition(const std::function<bool(const Ptr<PackPaiementV2>&)>& condition) {
  auto save = account();
  if (!save || !condition || save->packs == nullptr) return nullptr;
  auto* found = save->packs.find([&](auto& pack) { return pack && condition(pack); });
  return found ? *found : nullptr;
}

}  // namespace Zorarivoroz_PaiementManager
