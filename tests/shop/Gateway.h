// The studio's older gateway, which answers what the test has written down, and a player who pays there.
#pragma once

#include <httplib.h>

#include <nlohmann/json.hpp>

#include "Testing.h"
#include "account/Phone.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/file/Cipher.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "shop/GameManager_Country.h"
#include "shop/Orders.h"
#include "shop/Zorarivoroz_PaiementManager.h"

struct Gateway : testing::Test {
  using PaymentData = Zorarivoroz_PaiementManager::PaymentData;
  using Step = Zorarivoroz_PaiementManager::TransactionStep;
  using Status = Zorarivoroz_PaiementManager::TransactionStatus;
  struct Reply {
    int code = 200;
    std::string body;
  };

  Studio studio;
  std::map<std::string, Reply> replies = {
      {"country", {200, R"({"gp_lastsync_time": 5, "phoneFacture": "stolen", "groupe_tarifaires": [
        {"tag": "xaf", "devise": "XAF", "hud_name": "FCFA", "store_title": "Cameroun", "paysystems": [
          {"tag": "orange", "name": "Orange Money", "type": 1}, {"tag": "googlepay", "name": "Store", "type": 3}]},
        {"tag": "usd", "devise": "USD", "hud_name": "$", "store_title": "World", "is_default": true, "can_convert": true,
         "paysystems": [{"tag": "googlepay", "name": "Store", "type": 3}]},
        {"tag": "eur", "devise": "EUR", "hud_name": "€", "store_title": "Europe", "paysystems": [
          {"tag": "bank", "name": "Banks", "type": 0}]},
        {"tag": "none", "devise": "GHS", "paysystems": [{"tag": "empty", "aggregator": true, "subpaysystems": []}]}]})"}},
      {"packs", {200, R"({"packs_lastsync_time": 9, "emailFacture": "stolen", "packs": [
        {"id": 7, "tag": "bolts", "name": "Ten bolts", "shortGainDesc": "10 bolts", "gains": [{"type": 4, "value": 10}],
         "prices": [{"valeur": 1500, "groupe_tarifaire": "xaf", "tag_article": "bolts_xaf"},
                    {"valeur": 2.99, "groupe_tarifaire": "usd", "tag_article": "bolts_usd"},
                    {"valeur": 2.5, "groupe_tarifaire": "eur", "tag_article": "bolts_eur"}]},
        {"id": 8, "tag": "applause", "name": "Applause", "gains": [],
         "metadata": "{\"gains\": [{\"type\": 1, \"value\": 500}], \"maxAchat\": 3}",
         "prices": [{"valeur": 500, "groupe_tarifaire": "xaf", "tag_article": "applause_xaf"}]}],
        "pack_xm": [{"id": 9, "tag": "comic", "name": "The comic", "priority": 1, "prices": [
          {"valeur": 9000, "groupe_tarifaire": "xaf", "tag_article": "comic_xaf"}]}]})"}},
      {"init", {200, R"({"transaction_id": 123})"}},
      {"request", {}},
      {"check", {202, R"({"status": "pending"})"}},
      {"manual", {201, ""}}};
  std::vector<std::string> asked;  // "check ?paysystem=...", in their order

  Gateway() {
    auto answer = [this](const char* method, const char* path, const char* name) {
      studio.on(method, std::string("/older") + path,
                [this, name](const httplib::Request& request, httplib::Response& reply) {
                  asked.push_back(std::string(name) + " " + (request.method == "GET" ? request.target : request.body));
                  reply.status = replies[name].code;
                  reply.set_content(replies[name].body, "application/json");
                });
    };
    answer("POST", "/markets/country/.*", "country");
    answer("POST", "/markets/packs", "packs");
    answer("POST", "/init-payment", "init");
    answer("GET", "/request-payment", "request");
    answer("GET", "/check-payment/.*", "check");
    answer("POST", "/manual-payment", "manual");
    studio.on("GET", "/api-zorarivoroz/public", [](auto&, auto&) {});
    studio.on("GET", "/older/payment-system", [](auto& request, auto& reply) {
      std::string back = Cipher::fromBase64(request.get_param_value("return_url"));
      reply.set_content("<h1>Pay</h1><a href='" + back + "?status=ok'>Yes</a>", "text/html");
    });
    wake();
    phone::start();
    phone::syncSession();
  }

  ~Gateway() override {
    wake(false);  // Settings outlive a test.
    Settings::change("exchange.address", "");
  }

  void wake(bool awake = true) {
    for (auto* server : {"servers.olderShop", "servers.olderPayments"})
      Settings::change(server, awake ? studio.address() + "/older" : "");
  }

  // The questions of one kind.
  std::vector<std::string> askedFor(const std::string& name) const {
    std::vector<std::string> found;
    for (auto& one : asked)
      if (one.starts_with(name + " ")) found.push_back(one);
    return found;
  }

  static QData_SaveZorariVoroz& save() { return *GameManager::data->GameSavedEvo->zorariVoroz; }

  static void settleIn() {
    auto country = make<QData_Country>();
    country->iso = "CM", country->name = "Cameroun", country->phonecode = "237", country->currency = "XAF";
    country->hud_name = "FCFA";
    save().country = country;
    EXPECT_TRUE(phone::ended(Zorarivoroz_PaiementManager::FetchGroupeTarifaires()));
    EXPECT_TRUE(phone::ended(Zorarivoroz_PaiementManager::GetPacks(true)));
  }

  // Before anybody was asked for money.
  static Ptr<PaymentData> newPayment(const char* article = "bolts_xaf") {
    auto payment = make<PaymentData>();
    payment->country = save().country;
    payment->AddPack(Zorarivoroz_PaiementManager::GetPackWithID(article));
    payment->paysystem_tag = "orange";
    payment->phone_number = "+237 699 00 00 00";
    payment->email = "ada@selvane.example";
    payment->TryFillPaysystemIfNotExist();
    return payment;
  }

  // The game is killed where it stands, and starts again on the same phone.
  void kill() {
    phone::use(Folders::home());
    wake();
  }

  // How often the player got the ten bolts, whether he has collected them or not.
  static int timesGiven() {
    auto& payments = *GameManager::data->GameSavedEvo->payments;
    int times = 0;
    for (auto& list : {payments.recompense_pending, payments.recompense_log})
      if (list != nullptr)
        for (auto& reward : list) times += reward->k == +QData_Enum::RewardSource::AchatBoutique && reward->t == 10;
    return times;
  }
};
