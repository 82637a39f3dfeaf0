// Payments by the phone's own store. It delivers what was paid until it hears that the goods are safe: maybe at a later
// start, or twice. So nothing is confirmed before the game is on the disk, and each of its numbers gives once.
#include <nlohmann/json.hpp>

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/records/QWPayMetaDataPack.h"
#include "engine/Clock.h"
#include "engine/file/Cipher.h"
#include "save/OnlineSaveManager.h"
#include "services/QAnalytic_Manager.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shop/Orders.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWin_General.h"

using nlohmann::json;
using Order = Orders::Order;
using QData_Enum::AnalyticEvent;

namespace {

// Seconds for a store that says nothing, while none of its sheets is up. Deliveries that come later still count.
constexpr float storeSilence = 10;

std::string textIn(const std::string& text, const char* name) {
  json object = json::parse(text, nullptr, false);
  return object.is_object() && object.contains(name) && object[name].is_string() ? object[name].get<std::string>() : "";
}

// A text within a text within a text. Empty when it isn't what a store writes.
std::string inReceipt(const std::string& receipt, const char* key) {
  if (receipt.empty()) return DiveZiz::LogError("Receipt is null or empty."), "";
  std::string found = receipt;
  for (auto [holder, name] : {std::pair("Receipt data", "Payload"), {"Payload", "json"}, {"JSON", key}}) {
    found = textIn(found, name);
    if (found.empty()) return DiveZiz::LogError("{0} is invalid or does not contain '{1}'.", holder, name), "";
  }
  return found;
}
std::string UPayExtractOrderId(const std::string& receipt) { return inReceipt(receipt, "orderId"); }
std::string UPayExtractPurchaseToken(const std::string& receipt) { return inReceipt(receipt, "purchaseToken"); }

// Which phone's store wrote it. What was bought long ago may come back on the other kind of phone.
std::string UPayGetPaysystemTag(const std::string& receipt) {
  using Means = QWorld_Enum::UPayMoyenPaiement;
  std::string store = textIn(receipt, "Store");
  if (store == "AppleAppStore") return nameOf(Means::applepay);
  if (store.empty()) DiveZiz::LogError("Store not identified in receipt.");
  if (store.empty() || store == "GooglePlay") return nameOf(Means::googlepay);
  DiveZiz::LogWarning("Unrecognized store: " + store);
  return "unknown";
}

Ptr<Order> newStoreOrder(const std::string& product, const Ptr<QWPayTransaction_Data>& transaction) {
  auto order = make<Order>();
  order->TransactionUID = "store-" + Cipher::chance(8);  // until the store tells its own
  order->PackTag = order->ProductStoreTag = product;
  order->CreationTimestamp = theClock().unixSeconds();
  order->StoreCountryISO = transaction->country;
  order->PaymentSource = +QData_Enum::RewardSource::AchatBoutique;
  order->transaction = transaction;
  return order;
}

// For what was bought in another game, or long ago: the pack's own record says what it gives.
Ptr<Order> orderOfUnknown(const std::string& product) {
  auto metadata = RemoteConfigSystem_Manager::GetMetaDataPack(product);
  if (!metadata) return nullptr;
  auto pack = make<QWPayPack_Data>();
  pack->tagPack = product;
  pack->metadata = metadata;
  pack->isPromo = metadata->tagUX == QWorld_Enum::QwPayTagUx::Promo;
  auto transaction = make<QWPayTransaction_Data>();
  transaction->Pack(pack);
  return newStoreOrder(product, transaction);
}

// In his own game, not in another one that he found on this phone.
bool plays(const std::string& account) {
  auto& client = QworldServer_Manager::instance;
  auto& cloud = OnlineSaveManager::Instance;
  return client && client->isIdentified() && client->qwUserInfos->uuidQWUser == account &&
         !(cloud && cloud->isUndecided());
}

}  // namespace

// --- Buying ---

Ptr<Order> QWPay_Manager::storeOrder(const std::string& product) const {
  Ptr<Order> found;
  for (auto& order : Orders::open())
    if (order && order->ProductStoreTag == product) {
      found = order;
      if (askedNow.contains(order->TransactionUID)) break;
    }
  return found;
}

void QWPay_Manager::UPaytryProcessPurchase() {
  if (transactionEnCours) paiementState = Phase::kp01_StorePay_Start;
}

Task<> QWPay_Manager::buyFromStore() {
  paiementState = Phase::kp02_StorePay_Wait;
  storePatience = storeSilence;
  int asked = turn;
  auto pack = transactionEnCours ? transactionEnCours->Pack() : nullptr;
  auto controller = magasin->uPayStoreController;
  auto* product = controller && pack ? controller->find(pack->tagPack) : nullptr;
  if (!product || !product->available || !pack->VeriFyPack(false)) {
    bool known = product && !product->available;
    DiveZiz::LogError(filled(known ? "Produit {0} non disponible à l'achat." : "Produit non trouvé : {0}",
                             pack ? pack->tagPack : ""));
    storeFails(PurchaseRefusal::ProductUnavailable);
    co_return;
  }
  auto order = newStoreOrder(pack->tagPack, transactionEnCours);
  auto writing = Orders::begin(order);
  bool safe = co_await writing;
  if (!safe || asked != turn) {
    Orders::drop(order);
    if (asked == turn) storeFails(PurchaseRefusal::Unavailable);
    co_return;
  }
  DiveZiz::Log("Achat en cours pour le produit : {0}", order->PackTag);
  askedNow.insert(order->TransactionUID);
  QAnalytic_Manager::SendEvent(AnalyticEvent::Shop_04_Open_GooglePay, true);
  controller->buy(order->PackTag);
}

void QWPay_Manager::storeFails(PurchaseRefusal reason) {
  TamponUpayErreur = reason;
  paiementState = Phase::kp03_StorePay_Error;
}

void QWPay_Manager::OnPurchaseFailed(const std::string& product, PurchaseRefusal reason) {
  if (auto order = storeOrder(product); order && askedNow.erase(order->TransactionUID)) {
    Orders::drop(order);
    GameManager::SavePartie();  // After a new start it would take what the store still has for another player.
  }
  bool waited = paiementState == Phase::kp02_StorePay_Wait && transactionEnCours;
  if (waited && transactionEnCours->tagPack == product) storeFails(reason);
}

void QWPay_Manager::UPayProcessPurchaseError() {
  using QData_Enum::notificationName;
  static constexpr notificationName words[] = {
      notificationName::alert_achats_Indisponible,   notificationName::alert_achat_existant_En_attente,
      notificationName::alert_produit_indisponible,  notificationName::alert_signature_Invalid,
      notificationName::alert_achat_annule,          notificationName::alert_paiement_refuse,
      notificationName::alert_transaction_en_double, notificationName::alert_paiement_error_Inconnu};
  QAnalytic_Manager::SendEvent(AnalyticEvent::Shop_06_PaiementError, true);
  auto reason = std::exchange(TamponUpayErreur, std::nullopt).value_or(PurchaseRefusal::Unknown);
  paiementState = Phase::kp00_NoPaimentRunning;
  ++turn;  // A slow disk may still write the order: his store's sheet would come after this word.
  if (_Win_General) _Win_General->CloseWinWithUIManager();
  // What is paid already comes by itself. To try again would be to pay twice.
  bool open = reason == PurchaseRefusal::EarlierPending || reason == PurchaseRefusal::Duplicate;
  Action again = open ? Action() : weak(this, &QWPay_Manager::UPaytryProcessPurchase);
  QNotificationPopUp_Manager::ShowNotif(words[std::clamp(+reason, 0, 7)], again, weak(this, &QWPay_Manager::endPayment),
                                        ++timeTryBuy > 1 || open);
}

// --- What the store says ---

void QWPay_Manager::OnInitialized(const Ptr<StoreController>& controller) {
  DiveZiz::Log("[boutiqueBackUp] nous sommes dans le mg10_UPayCreateController_Start.");
  magasin->storeStarted(controller);
  forgetUnpaid();
}

void QWPay_Manager::OnInitializeFailed(const std::string& why) {
  DiveZiz::Log("[boutiqueBackUp] {0}", why);
  magasin->storeFailed();
}

// All that is paid comes in the moment in which the store starts. What an earlier run has asked for and doesn't come
// was never paid, or will be in cash within days: then it is his who has asked for it, whoever plays here.
Task<> QWPay_Manager::forgetUnpaid() {
  co_await realSeconds(1);
  auto& client = QworldServer_Manager::instance;
  auto& cloud = OnlineSaveManager::Instance;
  std::string buyer = cloud ? cloud->gamesAccount() : "";
  if (buyer.empty() && client && client->isIdentified()) buyer = client->qwUserInfos->uuidQWUser;
  for (auto& order : Orders::open())
    if (order && !order->ProductStoreTag.empty() && !askedNow.contains(order->TransactionUID))
      buyer.empty() ? Orders::drop(order) : Orders::waitFor(buyer, order);
}

PurchaseResult QWPay_Manager::ProcessPurchase(const StorePurchase& purchase) {
  receive(purchase);
  return PurchaseResult::Pending;
}

void QWPay_Manager::receiveAgain() {
  constexpr float pause = 5;
  rest = pause;
  auto waiting = std::exchange(undelivered, {});
  for (auto& purchase : waiting) receive(purchase);
}

Task<> QWPay_Manager::receive(StorePurchase purchase) {
  if (playerLeaves()) {
    undelivered.push_back(purchase);
    co_return;
  }
  std::string number = UPayExtractOrderId(purchase.receipt);
  if (number.empty()) number = purchase.order;
  Ptr<Order> order;
  if (!Orders::isGiven(number)) {
    order = storeOrder(purchase.product);
    std::string buyer = Orders::awaitedBy(purchase.product);  // It is his when he is back.
    if (!order && !buyer.empty() && !plays(buyer)) {
      undelivered.push_back(purchase);
      co_return;
    }
    if (buyer.empty() || plays(buyer)) Orders::waitNoMore(purchase.product);
    if (!order) order = orderOfUnknown(purchase.product);
    if (!order || !GameManager::data) {
      undelivered.push_back(purchase);  // It stays the player's until somebody knows what it gives.
      co_return;
    }
  }
  auto bought = order ? order->transaction : nullptr;
  bool shown = bought && bought == transactionEnCours && paiementState == Phase::kp02_StorePay_Wait;
  auto giving = order ? Orders::deliver(order, number) : Orders::give(number, {});
  bool safe = co_await giving;
  // Another game may have taken the place of the one that got the goods.
  if (!safe || !Orders::isGiven(number)) {
    undelivered.push_back(purchase);
  } else {
    if (magasin->uPayStoreController) magasin->uPayStoreController->confirm(purchase.order);
    Orders::heard(number);
  }
  if (!bought) co_return;
  ServerOps_UPaySendPaymentReceipt(purchase, bought);
  goodsOf(bought, shown && bought == transactionEnCours);
}

// For the studio's books alone: nobody gets anything by it.
Task<> QWPay_Manager::ServerOps_UPaySendPaymentReceipt(StorePurchase purchase, Ptr<QWPayTransaction_Data> bought) {
  auto& client = QworldServer_Manager::instance;
  if (!client || !client->qwUserInfos) co_return;
  auto& user = *client->qwUserInfos;
  json token = user.authTokenQW.empty() ? json() : json(user.authTokenQW);
  int language = GameManager::data ? GameManager::data->langue() : 0;
  nlohmann::ordered_json who = {
      {"uuid", user.uuidQWUser}, {"name", user.name}, {"firstname", user.firstname}, {"authToken", token}};
  nlohmann::ordered_json item = {{"tag", purchase.product}, {"quantity", 1}};
  nlohmann::ordered_json body;
  body["user"] = who;
  body["locale"] = nameOf(static_cast<QData_Enum::LanguageTag>(language));
  body["country_iso"] = user.countryCode;
  body["service_tag"] = nameOf(QData_Enum::ServiceTag::vkmjwwqvglogwwqgwqtgp);
  body["item"] = item;
  body["currency"] = purchase.currency;
  body["market_tag"] = bought->market;
  auto& chosen = bought->tagMoyenPaiement;
  body["paysystemTag"] = chosen.empty() ? UPayGetPaysystemTag(purchase.receipt) : chosen;
  body["orderId"] = UPayExtractOrderId(purchase.receipt);
  body["purchaseToken"] = UPayExtractPurchaseToken(purchase.receipt);
  body["created_at"] = std::to_string(theClock().unixSeconds());
  body["status"] = "paid";
  body["message"] = "payement ok";
  std::string route = client->config->RouteRecuUPayToQW();
  DiveZiz::Log("requet URL : {0}", route);
  auto sending = client->SendRequestToWebServer(route, body.dump(), "POST");
  auto request = co_await sending;
  if (request->result == WebResult::Success) co_return;
  std::string why = filled("Error sending payment receipt: {0} Error result: {1} Message du Serveur: {2}",
                           request->error, request->result, request->reply);
  // Who buys in a tunnel has done nothing wrong.
  request->result == WebResult::ConnectionError ? DiveZiz::Log(why) : DiveZiz::LogError(why);
}
