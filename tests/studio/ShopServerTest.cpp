// The studio's shop, its invoices and the operator, asked as the game and the phone ask them.
#include <nlohmann/json.hpp>

#include "Testing.h"
#include "engine/Background.h"
#include "engine/file/Assets.h"
#include "engine/file/JsonFile.h"
#include "engine/web/WebRequest.h"
#include "platform/Dialler.h"
#include "platform/PhoneSheet.h"
#include "studio/Shop.h"

using nlohmann::json;

namespace {

const std::string accounts = "/api-zorarivoroz/public", payments = "/payment-gateway/public/v3/payments/";
const std::string vivace = "zvxfreemium_eclairvivace";

json& vivaceIn(json& shop) {
  auto& packs = shop["packs"];
  return *std::find_if(packs.begin(), packs.end(), [](auto& pack) { return pack["tag"] == vivace; });
}

struct ShopServerTest : testing::Test {
  Studio studio;
  json player = ask(accounts + "/v3/users", {{"countryCode", "CI"}});
  int status = 0;

  json ask(std::string path, json question, std::string method = "POST") {
    auto request = make<WebRequest>(method, studio.address() + path);
    request->body = question.dump();
    request->send();
    Background::wait();
    status = request->status;
    return json::parse(request->reply, nullptr, false);
  }
  json as(json who, json rest) {
    rest["uuidQWUser"] = who["uuidQWUser"];
    rest["authTokenQW"] = who.contains("authToken") ? who["authToken"] : who["authTokenQW"];
    return rest;
  }
  json shop(std::string country, std::string held = "", std::string locale = "fr") {
    return ask(accounts + "/v3/syncshop",
               as(player, {{"country", country}, {"locale", locale}, {"tagGroupTarifActuel", held}}));
  }
  std::string invoice(std::string market = "xof-fr-1", std::string currency = "XOF", std::string pack = vivace) {
    json reply = ask(payments + "initiate", as(player, {{"market_tag", market},
                                                        {"currency", currency},
                                                        {"items", {{{"pack_tag", pack}, {"quantity", 1}}}},
                                                        {"email", nullptr}}));
    return status == 200 ? reply["facture_code"].get<std::string>() : "";
  }
  int launch(std::string code, std::string phone = "01 02 03 04 05", std::string system = "soleil",
             std::string carried = "") {
    ask(payments + "processing",
        as(player, {{"facture_code", code}, {"phone", phone}, {"paysystem", system}, {"operator", carried}}));
    return status;
  }
  // The word for how it stands, or the code of a refusal.
  std::string stands(std::string code, std::string route = "verify") {
    json reply = ask(payments + route, as(player, {{"facture_code", code}}));
    if (status != 200) return std::to_string(status);
    EXPECT_EQ(reply["facture_code"], code) << "answers may change places on their way";
    return reply["status"];
  }
  // The player dials, and makes this choice on the operator's sheet. Gives what it showed.
  PhoneSheet dial(int choice, std::string address = "tel:*144*82%23", std::string number = "0102030405") {
    PhoneSheet first;
    PhoneSheet::setShower([&](const PhoneSheet& sheet, auto answered) {
      if (first.title.empty()) first = sheet;
      return answered(choice), true;
    });
    auto dialled = Dialler::dial(address, number);
    for (int i = 0; i < 20 && !dialled.over(); ++i) frames(1);
    EXPECT_TRUE(dialled.over());
    return first;
  }
  int charges() { return static_cast<int>(studio.data().rows("select * from operator_book").size()); }
};

}  // namespace

TEST_F(ShopServerTest, EachCountryHasItsMoneyAndItsWaysToPay) {
  struct {
    const char *country, *tag, *currency, *means;
    double price;
  } cases[] = {{"FR", "eur-fr-1", "EUR", "googlepay", 4.99},
               {"CI", "xof-fr-1", "XOF", "soleil", 3000},
               {"", "xof-fr-1", "XOF", "soleil", 3000},
               {"CM", "xaf-fr-1", "XAF", "relais", 3000},
               {"CH", "usd-fr-1", "USD", "googlepay", 4.99}};
  for (auto& one : cases) {
    json offer = shop(one.country);
    EXPECT_EQ(status, 202) << one.country;
    EXPECT_EQ(offer["tag"], one.tag);
    EXPECT_EQ(offer["currency"]["currency"], one.currency);
    EXPECT_EQ(offer["paysystems"][0]["tag"], one.means);
    EXPECT_EQ(vivaceIn(offer)["price"], one.price);
    // A single way of the phone's store would hide all others.
    for (auto& means : offer["paysystems"])
      EXPECT_TRUE(offer["paysystems"].size() == 1 || means["category"] == "ussd") << means;
    for (auto mark : {"thousand_separator", "decimal_mark"})
      EXPECT_EQ(offer["currency"][mark].get<std::string>().size(), 1u);
  }
  shop("CI", "xof-fr-1");
  EXPECT_EQ(status, 204);
  shop("CI", "eur-fr-1");
  EXPECT_EQ(status, 202);
  EXPECT_EQ(shop("CI", "xof-fr-1", "en")["tag"], "xof-en-1");
}

TEST_F(ShopServerTest, AllThatIsSoldHasItsPicturesAndTexts) {
  json sold = json::parse(readAsset("studio/shop.json"));
  std::vector<std::string> pictures;
  for (auto& pack : sold["packs"]) {
    pictures.push_back(pack["picture"]);
    for (auto text : {"name", "description"})
      for (auto language : {"fr", "en"}) EXPECT_NE(pack[text].value(language, ""), "") << pack;
  }
  for (auto& [tag, means] : sold["means"].items()) pictures.push_back(means["logo"]);
  for (auto& picture : pictures) EXPECT_NO_THROW(readAsset("art/" + picture + ".png")) << picture;
}

TEST_F(ShopServerTest, WhatHasNoPriceInAMarketIsntSoldThere) {
  json sold = json::parse(readAsset("studio/shop.json"));
  auto& packs = sold["packs"];
  packs[0]["price"].erase("XOF");
  packs[1]["before"] = {{"EUR", 99}};
  packs[1]["name"].erase("fr");
  std::string usual = assetFolder();
  setAssetFolder(studio.folder() + "/assets");
  writeJsonFile(assetFolder() + "/studio/shop.json", sold);
  json here = shop("CI")["packs"], there = shop("FR")["packs"];
  setAssetFolder(usual);
  EXPECT_EQ(there.size(), packs.size());
  ASSERT_EQ(here.size(), packs.size() - 1);
  EXPECT_EQ(here[0]["tag"], packs[1]["tag"]);
  EXPECT_EQ(here[0]["price_barred"], here[0]["price"]) << "nothing is struck";
  EXPECT_EQ(there[1]["price_barred"], 99);
}

TEST_F(ShopServerTest, AShopThatLetsNobodyPayIsntPublished) {
  const json sold = json::parse(readAsset("studio/shop.json"));
  EXPECT_NO_THROW(Shop::check(sold));
  for (auto& [place, wrong] : std::vector<std::pair<std::string, json>>{{"/markets/XOF/0", "solei"},
                                                                        {"/markets/XOF", json::array()},
                                                                        {"/markets", {{"XOF", {"soleil"}}}},
                                                                        {"/currencies", json::object()},
                                                                        {"/means/relais/carries/0", "solei"},
                                                                        {"/means/soleil/code", ""},
                                                                        {"/means/soleil/code", "*14a#"},
                                                                        {"/means/soleil/category", "usd"}}) {
    json changed = sold;
    changed.at(json::json_pointer(place)) = wrong;
    EXPECT_THROW(Shop::check(changed), std::exception) << place;
  }
}

TEST_F(ShopServerTest, WhoSawAnOldPricePaysIt) {
  shop("CI");
  json old = json::parse(studio.data().row("select content from shops", {})["content"].get<std::string>());
  vivaceIn(old)["price"] = 1000;
  studio.data().rows("update shops set content = ?", {old.dump()});
  EXPECT_EQ(shop("CI", "xof-fr-1")["tag"], "xof-fr-2") << "the shop has changed since";
  for (auto edition : {"xof-fr-1", "xof-fr-2"}) EXPECT_NE(invoice(edition), "");
  EXPECT_EQ(studio.data().rows("select price from invoices order by rowid"),
            json::parse(R"([{"price": 1000.0}, {"price": 3000.0}])"));
  EXPECT_EQ(invoice("xof-fr-1", "EUR") + invoice("none") + invoice("xof-fr-1", "XOF", "free"), "");
  EXPECT_EQ(status, 422);
}

TEST_F(ShopServerTest, OneInvoiceIsChargedOnce) {
  shop("CI");
  std::string code = invoice();
  for (int times : {1, 2}) EXPECT_EQ(launch(code), 200) << times;
  EXPECT_EQ(stands(code), "pending");
  PhoneSheet sheet = dial(0);
  EXPECT_EQ(sheet.details, (std::vector<std::string>{"Pack Vivace", "0102030405"}));
  EXPECT_EQ(sheet.price, "3\u00A0000\u00A0F\u00A0CFA");
  EXPECT_EQ(launch(code), 200) << "sent again, since the first answer was lost";
  EXPECT_EQ(dial(0).message, "PhoneSheet_nothing");
  for (auto route : {"verify", "cancel", "verify"}) EXPECT_EQ(stands(code, route), "paid");
  EXPECT_EQ(charges(), 1);
}

TEST_F(ShopServerTest, EachPhoneIsAskedForItsOwnPurchase) {
  shop("CI");
  std::string mine = invoice(), another = invoice();
  EXPECT_EQ(launch(mine, "01 02") + launch(another, "03 04"), 400);
  EXPECT_EQ(dial(0, "tel:*144*82%23", "").message, "PhoneSheet_nothing");
  EXPECT_EQ(dial(0, "tel:*144*82%23", "01 02").details[1], "0102");
  EXPECT_EQ(stands(mine) + " " + stands(another), "paid pending");
  EXPECT_EQ(dial(0, "tel:*144*82%23", "01 02").message, "PhoneSheet_nothing");
}

TEST_F(ShopServerTest, EveryEndIsForGood) {
  shop("CI");
  auto launched = [&] {
    std::string code = invoice();
    EXPECT_EQ(launch(code), 200);
    return code;
  };
  std::string refused = launched();
  dial(1);
  std::string poor = launched();
  dial(2);
  std::string cancelled = launched();
  EXPECT_EQ(stands(cancelled, "cancel"), "failed");
  std::string old = launched();
  studio.data().rows("update invoices set asked = asked - 601 where code = ?", {old});
  std::string unpaid = invoice();
  studio.data().rows("insert into purses values ('77', 10)");
  EXPECT_EQ(launch(unpaid, "7 7"), 417);
  std::string never = invoice();
  for (int times : {1, 2}) {
    EXPECT_EQ(stands(refused), "refused") << times;
    EXPECT_EQ(stands(poor) + stands(unpaid), "417417");
    EXPECT_EQ(stands(cancelled) + stands(old) + stands(never), "failedfailedfailed");
    for (auto& code : {refused, cancelled, old, never}) EXPECT_EQ(launch(code), 409);
    dial(0);
  }
  EXPECT_EQ(charges(), 0);
}

TEST_F(ShopServerTest, AnAnswerThatComesTooLateIsTold) {
  shop("CI");
  std::string code = invoice();
  launch(code);
  std::vector<std::string> messages;
  PhoneSheet::setShower([&](const PhoneSheet& sheet, auto answered) {
    messages.push_back(sheet.message);
    if (messages.size() == 1) stands(code, "cancel");
    return answered(0), true;
  });
  auto dialled = Dialler::dial("tel:*144*82%23", "0102030405");
  frames(20);
  EXPECT_EQ(messages, (std::vector<std::string>{"PhoneSheet_secret", "PhoneSheet_tooLate"}));
  EXPECT_EQ(charges(), 0);
  studio.mood(Mood::Errors, "/operator");
  EXPECT_EQ(dial(0).message, "PhoneSheet_offline");
  for (auto address : {"*144#", "tel:+33 1", "tel:"}) {
    auto nothing = Dialler::dial(address, "0102030405");
    EXPECT_TRUE(nothing.over() && !nothing.result()) << address;
  }
}

TEST_F(ShopServerTest, AnAggregatorNeedsOneOfItsOperators) {
  shop("CM");
  std::string code = invoice("xaf-fr-1", "XAF");
  EXPECT_EQ(launch(code, "1", "relais"), 422);
  EXPECT_EQ(launch(code, "1", "relais", "lune"), 200);
  EXPECT_EQ(dial(0, "tel:*133*4%23", "1").title, "Lune Mobile");
  EXPECT_EQ(stands(code), "paid");
}

TEST_F(ShopServerTest, InvoicesBelongToOnePlayerAndFollowHim) {
  shop("CI");
  std::string code = invoice();
  json guest = player, known = ask(accounts + "/v3/users", json::object());
  json account = {{"mode", "email"}, {"email", "ada@selvane.example"}, {"password", "secret1"}};
  ask(accounts + "/v3/users/" + known["uuidQWUser"].get<std::string>(), as(known, account), "PATCH");
  player = known;
  EXPECT_EQ(stands(code), "404");
  json forged = as(guest, account);
  forged["authTokenQW"] = "guessed";
  player = ask(accounts + "/v3/login", forged)["user"];
  EXPECT_EQ(stands(code), "404") << "his token must prove him";
  player = ask(accounts + "/v3/login", as(guest, account))["user"];
  EXPECT_EQ(launch(code), 200);
  dial(0);
  EXPECT_EQ(stands(code), "paid");

  // The other way: a guest who wants to make an account, and has one.
  player = guest;
  code = invoice();
  player = ask(accounts + "/v3/users/" + guest["uuidQWUser"].get<std::string>(), as(guest, account), "PATCH")["user"];
  EXPECT_EQ(launch(code), 200);
}

TEST_F(ShopServerTest, ReceiptsCountOnceAndBringNothing) {
  json receipt = {{"user", {{"uuid", player["uuidQWUser"]}, {"authToken", nullptr}}},
                  {"item", {{"tag", "zvxfreemium_apbindi01"}, {"quantity", 1}}},
                  {"purchaseToken", std::string(300, 't')},  // as long as stores like
                  {"orderId", "SEL.1"}};
  for (int times : {1, 2}) {
    ask("/payment-gateway/public/v2/transactions", receipt);
    EXPECT_EQ(status, 200) << times;
  }
  EXPECT_EQ(studio.data().rows("select pack, proven from receipts"),
            (json{{{"pack", "zvxfreemium_apbindi01"}, {"proven", 0}}}));
}
