// Where the two shops come from: the studio's answer, and the list that the game carries with it.
#include <nlohmann/json.hpp>

#include "account/QworldServer_Manager.h"
#include "account/WebAnswer.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/PileReader.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/file/Assets.h"
#include "engine/type/Letters.h"
#include "shop/QWPayMagasin_Data.h"

using nlohmann::json;

// --- The studio's ---

Task<> QWPayMagasin_Data::ServerOps_GetBoutiqueQW() {
  auto self = shared_from_this();
  int asked = ++turn;
  DiveZiz::Log(" [qwPayLog] Mise à jour de la boutique QW ");
  auto locating = QworldServer_Manager::ServerOp_GetCountryCode();
  std::string country = co_await locating;
  auto& client = QworldServer_Manager::instance;
  if (!client || !client->qwUserInfos) co_return;
  auto user = client->qwUserInfos;
  int language = GameManager::data ? GameManager::data->langue() : 0;
  nlohmann::ordered_json question = {
      {"uuidQWUser", user->uuidQWUser},
      {"authTokenQW", user->authTokenQW},
      {"last_sync_at", boutiqueQW ? DateTime::ofUnix(boutiqueQW->last_sync_at.unixSeconds()).iso() : ""},
      {"service_tag", client->config->serviceTag},
      {"country", country},
      {"locale", nameOf(static_cast<QData_Enum::LanguageTag>(language))},
      {"tagGroupTarifActuel", boutiqueQW ? boutiqueQW->tagGrpeTarifaire : ""}};
  std::string route = client->config->RouteGetBoutiqueQW();
  DiveZiz::Log("[qworldLog] tag et service :{0}", route);
  auto sending = client->SendRequestToWebServer(route, question.dump(), "POST");
  auto request = co_await sending;
  if (asked != turn) co_return;
  tempRequest = request;
  DiveZiz::Log("[boutiqueQW] resultat requet: {0} {1}", request->status, request->result);

  bool waits = syncState == Phase::mg06_SyncBoutikQW_Wait;
  bool good = request->result == WebResult::Success;
  if (good && request->status == 204 && boutiqueQW) {
    if (!boutiqueQW->UPayCheckMoyenPaiement()) boutiqueQW->last_sync_at = theClock().utc();
  } else if (Shop shop = good && request->status == 202 ? PatchBoutiqueQWFromServer(request->reply) : nullptr) {
    shop->countryCode = country;
    shop->language = language;
    shop->last_sync_at = theClock().utc();
    boutiqueQW = shop;
  } else {
    if (request->status == 401) client->ServerOpsManageErrors(request);  // The player is somebody else for the studio.
    if (waits) ServerOpsManageErrors();
    co_return;
  }
  internetPasse = true;
  if (waits) syncState = Phase::mg10_UPayCreateController_Start;
}

namespace {

template <class T>
T valueIn(const json& object, const char* key, T otherwise) {
  auto found = object.find(key);
  if (found == object.end()) return otherwise;
  if constexpr (std::is_same_v<T, bool>)
    return found->is_boolean() ? found->get<bool>() : otherwise;
  else
    return found->is_number() ? found->get<T>() : otherwise;
}

Ptr<QWPayDevise_Data> moneyIn(const json& sent) {
  auto money = make<QWPayDevise_Data>();
  money->name = webText(sent, "name");
  money->currrency = webText(sent, "currency");
  money->symbol = webText(sent, "symbol");
  money->thousand_separator = webMark(sent, "thousand_separator", money->thousand_separator);
  money->decimal_mark = webMark(sent, "decimal_mark", money->decimal_mark);
  return money;
}

Ptr<QWPayMoyenPaiement_Data> meansIn(const json& sent) {
  auto means = make<QWPayMoyenPaiement_Data>();
  means->name = webText(sent, "name");
  means->infos = webText(sent, "infos");
  means->tagMP = webText(sent, "tag");
  means->logoURL = webText(sent, "logo");
  means->logoSprite = QWPayPack_Data::OwnPicture(means->logoURL);
  means->category = lowerCase(webText(sent, "category"));
  means->codeDialUssd = webText(sent, "codeDialUssd");
  means->isAggregateur = valueIn(sent, "isAggregateur", false);
  if (auto carried = sent.find("tagsMoyenPaimentsContenus"); carried != sent.end() && carried->is_array())
    for (auto& tag : *carried)
      if (tag.is_string()) means->tagsMoyenPaimentsContenus.add(tag);
  return means;
}

Ptr<QWPayPack_Data> packIn(const json& sent) {
  auto pack = make<QWPayPack_Data>();
  pack->name = webText(sent, "name");
  pack->description = webText(sent, "description");
  pack->tagPack = webText(sent, "tag");
  pack->pictureURL = webText(sent, "picture");
  pack->pictureSprite = QWPayPack_Data::OwnPicture(pack->pictureURL);
  pack->priorite = valueIn(sent, "priority", 0);
  pack->tagUX = webText(sent, "tagUX");
  pack->isPromo = valueIn(sent, "isPromo", false);
  pack->promoDuree = valueIn(sent, "promoDuree", 0);
  pack->promoDateDelai = DateTime::parse(webText(sent, "promoDelai")).value_or(DateTime());
  pack->price = valueIn(sent, "price", 0.f);
  pack->price_barred = valueIn(sent, "price_barred", 0.f);
  pack->available_quantity = valueIn(sent, "available_quantity", -1);
  pack->buyers_count = valueIn(sent, "buyers", 0);
  return pack;
}

template <class Record>
List<Ptr<Record>> allIn(const json& sent, const char* key, Ptr<Record> (*read)(const json&)) {
  List<Ptr<Record>> found = nullptr;
  auto array = sent.find(key);
  if (array == sent.end() || !array->is_array()) return found;
  found = {};
  for (auto& one : *array)
    if (one.is_object()) found.add(read(one));
  return found;
}

}  // namespace

Ptr<QWPayBoutique_Data> QWPayMagasin_Data::PatchBoutiqueQWFromServer(const std::string& reply) {
  json sent = foreignJson(reply);
  if (!sent.is_object()) {
    DiveZiz::LogWarning("PatchBoutiqueQWFromServer: objResultat is null.");
    return nullptr;
  }
  auto shop = make<QWPayBoutique_Data>();
  shop->name = webText(sent, "name");
  shop->tagGrpeTarifaire = webText(sent, "tag");
  shop->logoURL = webText(sent, "logo");
  shop->version = webText(sent, "version");
  shop->showLocaldevise = valueIn(sent, "show_local_devise", false);
  shop->Store_Title = webText(sent, "store_title");
  if (auto money = sent.find("currency"); money != sent.end() && money->is_object()) shop->devise = moneyIn(*money);
  shop->moyenPaiement = allIn(sent, "paysystems", meansIn);
  if (shop->moyenPaiement != nullptr) shop->moyenPaiement.removeIf([](auto& means) { return !means->isForGames(); });
  shop->packs = allIn(sent, "packs", packIn);
  // Prices without their money are none; without its sign they show its code. The phone's store brings its own.
  if (!shop->UPayCheckMoyenPaiement() && !(shop->devise && !shop->devise->currrency.empty())) return nullptr;
  shop->GetMetadaPacksFromRemote();
  DiveZiz::Log("PatchBoutiqueQWFromServer: Boutique data patched successfully.");
  return shop;
}

// --- Its copy on this phone ---

Task<bool> QWPayMagasin_Data::SauvegardeBoutiQWTambour() {
  if (!boutiqueQW || !boutiqueQW->VerifyBoutique()) co_return false;
  auto writing = boutiqueQW->SauvegardeBoutiQWTambour();
  co_return co_await writing;
}

void QWPayMagasin_Data::LoadingBoutiqueQwJsonLocale() {
  PileReader<QWPayBoutique_Data> files;
  if (Shop shop = files.next()) {
    DiveZiz::Log("FICHIER DES USERS QW CHARGE = {0}", files.name());
    files.keep(*shop);
    boutiqueQW = shop;
  } else if (!files.empty()) {
    DiveZiz::LogError("Tous les fichiers de BoutiquueQW sont corrompus");
  }
}

// --- The one that the game carries ---

static void AjouterPack(QWPayBoutique_Data& shop, json& sold, const char* language) {
  auto pack = make<QWPayPack_Data>();
  pack->tagPack = sold["tag"];
  pack->name = sold["name"].value(language, "");
  pack->description = sold["description"].value(language, "");
  pack->pictureURL = sold["picture"];
  pack->pictureSprite = QWPayPack_Data::OwnPicture(pack->pictureURL);
  pack->priorite = sold["priority"];
  pack->isPromo = sold["promo"];
  pack->price = pack->price_barred = sold["price"].value("USD", 0.f);
  shop.packs.add(pack);
}

Ptr<QWPayBoutique_Data> QWPayMagasin_Data::GenerateBoutiqueBackUpAPK() {
  json sold = json::parse(readAsset("studio/shop.json"));
  int langue = GameManager::data ? GameManager::data->langue() : 0;
  const char* language = langue == +QData_Enum::Langue::Francais ? "fr" : "en";
  DiveZiz::Log("[boutiqueBackUp] Boutique backup langue {0}.", langue == 0 ? "FR" : "Autre");

  auto shop = make<QWPayBoutique_Data>();
  shop->name = shop->Store_Title = sold["title"][language];
  shop->tagGrpeTarifaire = "zvxfreemium_defaut";
  shop->language = langue;
  shop->devise = make<QWPayDevise_Data>();
  shop->devise->name = shop->devise->currrency = "USD";
  shop->devise->symbol = "$";
  shop->devise->thousand_separator = ',';
  shop->showLocaldevise = true;
  auto store = make<QWPayMoyenPaiement_Data>();
  store->name = "Google Pay";
  store->infos = "In-app purchases via Google Play";
  store->tagMP = nameOf(QWorld_Enum::UPayMoyenPaiement::googlepay);
  store->category = nameOf(QWorld_Enum::CategoryMoyenPaiement::mobile);
  store->logoURL = sold["means"][store->tagMP]["logo"];
  store->logoSprite = QWPayPack_Data::OwnPicture(store->logoURL);
  shop->moyenPaiement = {store};
  for (auto& one : sold["packs"]) AjouterPack(*shop, one, language);
  shop->GetMetadaPacksFromRemote();
  return shop;
}
