#include "platform/Billing.h"

#include <nlohmann/json.hpp>

#include "engine/file/Assets.h"
#include "engine/file/Cipher.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/JsonFile.h"
#include "engine/type/Json.h"
#include "engine/type/Money.h"
#include "platform/PhoneSheet.h"

using nlohmann::json;

// The phone's account with its store: in which money it pays, and what it ever bought.
struct StoreAccount {
  DESCRIBED(StoreAccount)
  std::string currency = "EUR";
  List<StorePurchase> purchases;
};

FIELDS(StorePurchase, product, order, receipt, price, currency, confirmed)
FIELDS(StoreAccount, currency, purchases)

namespace {

constexpr float slowness = 8;  // seconds

struct OpenStore {
  StoreListener* listener = nullptr;
  Ptr<StoreController> controller;
  Language language = Language::English;
  bool sheetIsUp = false;
};
OpenStore& openStore() {
  static auto& one = *new OpenStore;  // The game's last listener goes when everything else has gone.
  return one;
}

std::string storeFile() { return Folders::home() + "/phone/store.json"; }

StoreAccount storeAccount() {
  StoreAccount account;
  fromJson(account, jsonFileText(readJsonFile(storeFile())), Form::Local);
  return account;
}
bool keepStore(const StoreAccount& account) { return Files::write(storeFile(), toJson(account, Form::Local, true)); }

// Money as phones write it, each language in its own way.
std::string priceText(double price, const std::string& currency) {
  const std::string space = "\u00A0", narrow = "\u202F", francs = "F" + narrow + "CFA";
  bool french = openStore().language == Language::French, whole = currency == "XOF" || currency == "XAF";
  auto cents = static_cast<std::int64_t>(std::llround(price * 100));
  std::string sign = currency == "EUR" ? "€" : currency == "USD" ? (french ? "$US" : "$") : whole ? francs : currency;
  return moneyText(
      cents / 100, whole ? -1 : static_cast<int>(cents % 100),
      french ? MoneyForm{"{0}" + space + sign, narrow, ","} : MoneyForm{sign + (whole ? space : "") + "{0}", ",", "."});
}

// What the studio has told the store that it sells, in this account's money.
List<StoreProduct> productsOf(const std::vector<std::string>& ids) {
  json sold = json::parse(readAsset("studio/shop.json"));
  std::string currency = storeAccount().currency;
  List<StoreProduct> found;
  for (auto& id : ids)
    for (auto& pack : sold["packs"])
      if (pack["tag"] == id) {
        double price = pack["price"].value(currency, 0.0);
        found.add({id, price > 0, price, priceText(price, currency), currency});
      }
  return found;
}

std::string titleOf(const std::string& product) {
  json sold = json::parse(readAsset("studio/shop.json"));
  for (auto& pack : sold["packs"])
    if (pack["tag"] == product)
      return pack["name"].value(openStore().language == Language::French ? "fr" : "en", product);
  return product;
}

// A text within a text within a text, as stores have it.
std::string receiptOf(const std::string& order) {
  json bought = {{"orderId", order}, {"purchaseToken", Cipher::chance(24)}}, payload = {{"json", bought.dump()}};
  return json{{"Store", "GooglePlay"}, {"Payload", payload.dump()}}.dump();
}

// Tells the listener in a coming frame, whoever that is then. A silent store tells nothing.
Task<> tellListener(float wait, std::function<void(StoreListener&)> what) {
  if (Billing::mood == StoreMood::Silent) co_return;
  if (Billing::mood == StoreMood::Slow) wait += slowness;
  co_await realSeconds(wait);
  if (auto* listener = openStore().listener) what(*listener);
}

void deliver(StoreListener& listener, const StorePurchase& purchase) {
  guarded("a delivery of the store", [&] {
    if (listener.ProcessPurchase(purchase) == PurchaseResult::Complete) StoreController().confirm(purchase.order);
  });
}

// All that is paid and not confirmed; first to last.
void deliverOpen(StoreListener& listener, const std::string& exceptFor = "") {
  for (auto& one : storeAccount().purchases)
    if (!one.confirmed && one.order != exceptFor) deliver(listener, one);
}

void refuse(const std::string& product, PurchaseRefusal reason) {
  tellListener(0, [=](StoreListener& listener) { listener.OnPurchaseFailed(product, reason); });
}

// The player has paid. It is on the disk before anybody hears of it.
void pay(const StoreProduct& product) {
  StoreAccount account = storeAccount();
  std::string order = "SEL." + Cipher::chance(8);
  StorePurchase paid{product.id, order, receiptOf(order), product.price, product.currency};
  account.purchases.add(paid);
  if (!keepStore(account)) return refuse(product.id, PurchaseRefusal::Unknown);
  auto come = [paid](StoreListener& listener) { deliver(listener, paid); };
  switch (Billing::mood) {
    case StoreMood::Later: return;
    case StoreMood::Twice:
      tellListener(0, come);
      tellListener(1, come);
      return;
    case StoreMood::Beside:
      tellListener(0, [=](StoreListener& listener) { deliverOpen(listener, order), come(listener); });
      return;
    case StoreMood::AfterFailed:
      refuse(product.id, PurchaseRefusal::Unknown);
      tellListener(3, come);
      return;
    default: tellListener(0, come);
  }
}

Task<> sell(StoreProduct product) {
  openStore().sheetIsUp = true;
  auto asked = PhoneSheet::ask({.title = "PhoneSheet_store",
                                .details = {titleOf(product.id)},
                                .price = product.priceText,
                                .choices = {"PhoneSheet_buy", "PhoneSheet_cancel"}});
  int choice = co_await asked;
  openStore().sheetIsUp = false;
  if (choice == 0)
    pay(product);
  else
    refuse(product.id, PurchaseRefusal::Cancelled);
}

}  // namespace

StoreListener::~StoreListener() {
  if (openStore().listener == this) openStore() = {};
}

const StoreProduct* StoreController::find(const std::string& id) const {
  return products.find([&](auto& one) { return one.id == id; });
}

void StoreController::buy(const std::string& id) {
  auto* product = find(id);
  auto isOpen = [&](auto& one) { return one.product == id && !one.confirmed; };
  if (Billing::mood == StoreMood::Silent) return;
  if (Billing::mood == StoreMood::Refuses) return refuse(id, Billing::refusal);
  if (!product || !product->available) return refuse(id, PurchaseRefusal::ProductUnavailable);
  if (openStore().sheetIsUp) return refuse(id, PurchaseRefusal::EarlierPending);
  if (storeAccount().purchases.find(isOpen)) return refuse(id, PurchaseRefusal::Duplicate);
  sell(*product);
}

void StoreController::confirm(const std::string& order) {
  StoreAccount account = storeAccount();
  auto* purchase = account.purchases.find([&](auto& one) { return one.order == order; });
  if (!purchase || purchase->confirmed) return;
  purchase->confirmed = true;
  keepStore(account);
}

void Billing::start(const std::vector<std::string>& products, StoreListener& listener, Language language) {
  openStore().listener = &listener;
  openStore().language = language;
  if (mood == StoreMood::Broken) {
    tellListener(0, [](StoreListener& one) { one.OnInitializeFailed("the store can't be reached"); });
    return;
  }
  tellListener(0, [products](StoreListener& one) {
    auto controller = make<StoreController>();
    controller->products = productsOf(products);
    openStore().controller = controller;
    one.OnInitialized(controller);
    deliverOpen(one);
  });
}

List<StorePurchase> Billing::book() { return storeAccount().purchases; }
