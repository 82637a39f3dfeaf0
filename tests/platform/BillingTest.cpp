// The phone's store, with all that real ones do to a game.
#include "platform/Billing.h"

#include <nlohmann/json.hpp>

#include "Testing.h"
#include "platform/Device.h"
#include "platform/PhoneSheet.h"

namespace {

const std::string vivace = "zvxfreemium_eclairvivace", bindi = "zvxfreemium_apbindi01";

// Notes what it hears: "+pack" for a delivery, "-pack 4" for a refusal.
struct Buyer final : StoreListener {
  Ptr<StoreController> store;
  std::vector<std::string> heard, orders;
  PurchaseResult result = PurchaseResult::Pending;

  void OnInitialized(const Ptr<StoreController>& controller) override { store = controller, heard.push_back("store"); }
  void OnInitializeFailed(const std::string&) override { heard.push_back("no store"); }
  PurchaseResult ProcessPurchase(const StorePurchase& purchase) override {
    heard.push_back("+" + purchase.product);
    orders.push_back(purchase.order);
    return result;
  }
  void OnPurchaseFailed(const std::string& product, PurchaseRefusal reason) override {
    heard.push_back("-" + product + " " + std::to_string(+reason));
  }
  std::vector<std::string> news() { return std::exchange(heard, {}); }
};

using Heard = std::vector<std::string>;

struct BillingTest : testing::Test {
  int choice = 0;
  PhoneSheet shown;

  BillingTest() {
    PhoneSheet::setShower(
        [this](const PhoneSheet& sheet, auto answered) { return shown = sheet, answered(choice), true; });
  }
  ~BillingTest() override { Billing::mood = StoreMood::Works; }

  // A new start of the game.
  void start(Buyer& buyer) {
    Billing::start({vivace, bindi, "gone"}, buyer);
    pass(0.1);
  }
};

}  // namespace

TEST_F(BillingTest, WhatIsPaidComesAtEachStartUntilItIsConfirmed) {
  std::string order;
  {
    Buyer buyer;
    start(buyer);
    buyer.store->buy(vivace);
    pass(0.1);
    EXPECT_EQ(buyer.news(), (Heard{"store", "+" + vivace}));
    EXPECT_EQ(shown.price, buyer.store->find(vivace)->priceText);
    buyer.store->buy(vivace);
    pass(0.1);
    EXPECT_EQ(buyer.news(), Heard{"-" + vivace + " 6"}) << "still open";
    order = buyer.orders[0];
  }
  Buyer again;
  start(again);
  EXPECT_EQ(again.news(), (Heard{"store", "+" + vivace}));
  EXPECT_EQ(again.orders[0], order);
  again.store->confirm(order);
  start(again);
  EXPECT_EQ(again.news(), Heard{"store"});
  again.result = PurchaseResult::Complete;
  again.store->buy(vivace);
  pass(0.1);
  start(again);
  EXPECT_EQ(again.news(), (Heard{"+" + vivace, "store"}));
  ASSERT_EQ(Billing::book().size(), 2);
  auto receipt = nlohmann::json::parse(Billing::book()[0].receipt);
  auto payload = nlohmann::json::parse(receipt["Payload"].get<std::string>());
  EXPECT_EQ(nlohmann::json::parse(payload["json"].get<std::string>())["orderId"], order);
}

TEST_F(BillingTest, NothingIsPaidWithoutAYes) {
  Buyer buyer;
  start(buyer);
  buyer.news();
  for (int no : {1, PhoneSheet::left}) {
    choice = no;
    buyer.store->buy(vivace);
    pass(0.1);
    EXPECT_EQ(buyer.news(), Heard{"-" + vivace + " 4"});
  }
  buyer.store->buy("gone");
  Billing::mood = StoreMood::Refuses;
  buyer.store->buy(bindi);
  pass(0.1);
  EXPECT_EQ(buyer.news(), (Heard{"-gone 2", "-" + bindi + " 5"}));
  PhoneSheet::setShower([](auto&, auto) { return true; });  // left open
  Billing::mood = StoreMood::Works;
  buyer.store->buy(vivace);
  buyer.store->buy(bindi);
  pass(0.1);
  EXPECT_EQ(buyer.news(), Heard{"-" + bindi + " 1"});
  EXPECT_TRUE(Billing::book().empty());
}

TEST_F(BillingTest, DeliversAsRealStoresDo) {
  struct {
    StoreMood mood;
    Heard atOnce, after10s, atTheNextStart;
  } cases[] = {
      {StoreMood::Slow, {}, {"+" + bindi}, {"store", "+" + bindi}},
      {StoreMood::Later, {}, {}, {"store", "+" + bindi}},
      {StoreMood::Twice, {"+" + bindi}, {"+" + bindi}, {"store", "+" + bindi}},
      {StoreMood::AfterFailed, {"-" + bindi + " 7"}, {"+" + bindi}, {"store", "+" + bindi}},
      {StoreMood::Silent, {}, {}, {"store"}},
  };
  for (auto& one : cases) {
    SCOPED_TRACE(nameOf(one.mood));
    Buyer buyer;
    start(buyer);
    buyer.news();
    Billing::mood = one.mood;
    buyer.store->buy(bindi);
    pass(0.1);
    EXPECT_EQ(buyer.news(), one.atOnce);
    pass(10);
    EXPECT_EQ(buyer.news(), one.after10s);
    Billing::mood = StoreMood::Works;
    start(buyer);
    EXPECT_EQ(buyer.news(), one.atTheNextStart);
    for (auto& order : buyer.orders) buyer.store->confirm(order);
  }
  Buyer buyer;
  start(buyer);
  buyer.store->buy(vivace);
  pass(0.1);
  Billing::mood = StoreMood::Beside;
  buyer.store->buy(bindi);
  pass(0.1);
  EXPECT_EQ(buyer.news(), (Heard{"store", "+" + vivace, "+" + vivace, "+" + bindi}));
  for (auto mood : {StoreMood::Silent, StoreMood::Broken}) {
    Billing::mood = mood;
    start(buyer);
    EXPECT_EQ(buyer.news(), mood == StoreMood::Silent ? Heard{} : Heard{"no store"});
  }
}

TEST_F(BillingTest, WritesMoneyAsPhonesDo) {
  Language before = device().language;
  for (auto [language, text] : {std::pair(Language::French, "4,99\u00A0€"), {Language::English, "€4.99"}}) {
    device().language = language;
    Buyer buyer;
    start(buyer);
    EXPECT_EQ(buyer.store->find(vivace)->priceText, text);
    EXPECT_EQ(buyer.store->find("gone"), nullptr);
  }
  device().language = before;
}
