// The client of the older gateway: what it sells, and what becomes of payments.
#include "engine/Text.h"
#include "save/GameManager_Load.h"
#include "shop/GameManager_Payments.h"
#include "shop/Gateway.h"
#include "shop/Zarivuzaroz_IvorirAzadavove.h"

using namespace Zorarivoroz_PaiementManager;
using phone::ended;

TEST_F(Gateway, SellsEachPackAtEachPriceOfTheMarket) {
  settleIn();
  EXPECT_EQ(save().phoneFacture + save().emailFacture, "")
      << "the servers change what they are there for, and nothing else";
  std::string markets, packs;
  for (auto& market : save().groupe_tarifaires) markets += market->tag + ":" + market->paysystems[0]->tag + " ";
  EXPECT_EQ(markets, "xaf:googlepay usd:googlepay eur:bank ")
      << "the phone's store first; who has no way to pay falls away";
  for (auto& pack : save().packs)
    packs += pack->GetArticleTag() + " " +
             GetGroupeTarifaire(pack->GetPrice()->groupe_tarifaire)->GetPriceToShow(pack->GetPrice()->valeur) + "\n";
  EXPECT_EQ(packs,
            "applause_xaf 500 FCFA\nbolts_eur 2.5 €\nbolts_usd 2.99 $\nbolts_xaf 1500 FCFA\ncomic_xaf 9000 FCFA\n");
  EXPECT_TRUE(save().has_cross_media && save().packs[4]->is_cross_media && save().pack_xm.empty());
  EXPECT_EQ(save().packs[0]->gains[0]->value * save().packs[0]->maxAchat, 1500);
  EXPECT_EQ(GetIAPProductTag().size(), 4) << "not what only banks sell";
  EXPECT_TRUE(CanConvertGroupeTarifaire("XAF"));
  EXPECT_FALSE(CanConvertGroupeTarifaire("USD") || GetGroupeTarifaire("USD"));

  replies["packs"] = {500, ""};
  EXPECT_FALSE(ended(GetPacks(true)));
  replies["packs"] = {200, "<html>"};
  EXPECT_FALSE(ended(GetPacks(true)));
  replies["packs"] = {204, ""};
  EXPECT_TRUE(ended(GetPacks(true))) << "nothing new";
  replies["country"] = {500, ""};
  EXPECT_TRUE(ended(FetchGroupeTarifaires())) << "the old ones are still good";
  EXPECT_EQ(save().packs.size(), 5);
  replies["packs"] = {200, R"({"packs": [{"tag": "thanks", "metadata": "{\"gains\": null}"}]})"};
  EXPECT_TRUE(ended(GetPacks(true)));
  EXPECT_TRUE(save().packs[0]->gains.empty()) << "one can look through them";
}

TEST_F(Gateway, PaymentsBecomeWhatItSays) {
  struct Case {
    const char* name;
    Reply request, check;
    Status becomes;
    bool stays;
  };
  const Case cases[] = {
      {"paid", {}, {200, R"({"status": "paid"})"}, Status::Paid, false},
      {"pending", {}, {202, R"({"status": "pending", "phone": "699"})"}, Status::Pending, true},
      {"refused", {}, {200, R"({"status": "refused"})"}, Status::Refused, false},
      {"failed", {}, {200, R"({"status": "failed"})"}, Status::Failed, false},
      {"too little money", {417, ""}, {}, Status::NotEnough, false},
      {"nobody was asked", {400, ""}, {}, Status::Failed, false},
      {"somebody may have been asked", {500, ""}, {200, R"({"status": "paid"})"}, Status::Paid, false},
      {"unreadable", {}, {200, "<html>paid</html>"}, Status::NoCheck, true},
      {"half a reply", {}, {200, R"({"phone": "699"})"}, Status::NoCheck, true},
      {"none", {}, {200, ""}, Status::Pending, true},
      {"no answer", {}, {500, ""}, Status::NoCheck, true},
      {"an unknown word", {}, {200, R"({"status": "asleep"})"}, Status::Pending, true},
  };
  settleIn();
  int number = 0, given = 0;
  for (auto& one : cases) {
    SCOPED_TRACE(one.name);
    replies["init"].body = filled(R"({"transaction_id": {0}})", ++number);
    replies["request"] = one.request;
    replies["check"] = one.check;
    auto payment = newPayment();
    ended(InitPaymentV2(payment));
    ended(RequestPaymentV2(payment));
    auto asking = HandlePendingPayment(payment, false);
    EXPECT_EQ(HandlePendingPayment(payment, false).over(), true) << "one question at a time";
    pass(35);
    EXPECT_EQ(nameOf(asking.result()), nameOf(one.becomes));
    given += one.becomes == Status::Paid;
    EXPECT_EQ(HandleNotPendingPayment(payment), one.becomes == Status::Paid);
    EXPECT_FALSE(HandleNotPendingPayment(payment)) << "its packs come once";
    pass(0.2);
    EXPECT_EQ(timesGiven(), given);
    EXPECT_EQ(save().ongoingPayments.contains(payment), one.stays);
    EXPECT_EQ(bool(Orders::openOne(orderNumber(*payment))), one.stays);
  }
  replies["request"] = {417, ""};
  auto checks = askedFor("check").size();
  auto again = save().ongoingPayments.back();
  EXPECT_EQ(ended(HandlePendingPayment(again, true)), Status::NotEnough) << "asked for the money once more";
  EXPECT_EQ(askedFor("check").size(), checks);
  replies["request"] = {};
  std::string request = askedFor("request").back();
  EXPECT_NE(request.find("&phone=%2B237699000000&mobile=1"), request.npos) << request;

  // The game dies, and finds out later how the others ended.
  kill();
  replies["check"] = {200, R"({"status": "paid"})"};
  for (auto& payment : save().ongoingPayments.copy()) {
    EXPECT_EQ(ended(HandlePendingPayment(payment, false)), Status::Paid);
    EXPECT_TRUE(HandleNotPendingPayment(payment));
    ++given;
  }
  pass(0.2);
  EXPECT_EQ(timesGiven(), given);
  EXPECT_EQ(given, 7);
  kill();
  ForgetClosedOrders();
  EXPECT_TRUE(save().ongoingPayments.empty() && Orders::open().empty());
  EXPECT_EQ(timesGiven(), given);
}

// Nobody answers, then comes a word of next year's gateway, then the truth.
TEST_F(Gateway, AsksOnUntilItNamesAnEndThatWeKnow) {
  settleIn();
  auto payment = newPayment();
  ended(InitPaymentV2(payment));
  ended(RequestPaymentV2(payment));
  for (auto& reply : {Reply{500, ""}, Reply{200, R"({"status": "asleep"})"}, Reply{200, R"({"status": "paid"})"}}) {
    replies["check"] = reply;
    ended(HandlePendingPayment(payment, false));
  }
  EXPECT_TRUE(HandleNotPendingPayment(payment));
}

// The player has the operator ask once more, and his disk is full. The first question may be paid all the same.
TEST_F(Gateway, AFullDiskLosesNoOpenPayment) {
  settleIn();
  auto payment = newPayment();
  ended(InitPaymentV2(payment));
  ended(RequestPaymentV2(payment));
  std::optional<player::FullDisk> full(std::in_place);
  ended(HandlePendingPayment(payment, true));
  full.reset();
  replies["check"] = {200, R"({"status": "paid"})"};
  EXPECT_EQ(ended(HandlePendingPayment(payment, false)), Status::Paid);
  EXPECT_TRUE(HandleNotPendingPayment(payment));
}

TEST_F(Gateway, AsksAgainWhenThePlayerHasMovedMeanwhile) {
  settleIn();
  replies["country"] = {500, ""};
  ended(FetchGroupeTarifaires());  // The game's own question at its start has been answered before this one.
  auto packs = GetPacks(true);
  save().groupe_tarifaires = {GetGroupeTarifaire("eur")};
  EXPECT_TRUE(ended(packs));
  EXPECT_NE(askedFor("packs").back().find(R"("markets":["eur"])"), std::string::npos) << askedFor("packs").back();
}

TEST_F(Gateway, FailsWithoutNumberMarketOrCountry) {
  settleIn();
  for (auto* reply : {"", "<html>", "{}", R"({"transaction_id": 0})"}) {
    replies["init"].body = reply;
    auto payment = newPayment();
    auto asking = RequestPaymentV2(payment);  // It waits for its number, and ends with it.
    ended(InitPaymentV2(payment));
    ended(asking);
    EXPECT_EQ(payment->status, Status::Failed) << reply;
    EXPECT_EQ(payment->failure_step, Step::Init);
  }
  asked.clear();
  auto nowhere = newPayment(), unsold = newPayment("nothing");
  nowhere->country = nullptr;
  for (auto& payment : {nowhere, unsold}) {
    ended(InitPaymentV2(payment));
    ended(RequestPaymentV2(payment));
    EXPECT_EQ(payment->status, Status::Failed);
  }
  EXPECT_TRUE(askedFor("init").empty() && save().ongoingPayments.empty() && Orders::open().empty());
}

TEST_F(Gateway, TellsOfPacksGivenWithoutProof) {
  settleIn();
  auto told = newPayment(), empty = make<PaymentData>(), fresh = newPayment();
  told->archiveSync = true;
  fresh->transaction_id = "77";
  fresh->AddPack(GetPackWithID("applause_xaf"));
  GameManager::data->paiementArchiveOkDoute = {told, empty, fresh};
  asked.clear();
  replies["manual"].code = 200;
  ended(HandleHandedPacks());
  EXPECT_FALSE(fresh->archiveSync) << "only 201 counts";
  replies["manual"].code = 201;
  for (int i = 0; i < 2; ++i) ended(HandleHandedPacks());
  EXPECT_TRUE(fresh->archiveSync);
  auto reports = askedFor("manual");
  ASSERT_EQ(reports.size(), 2u);
  EXPECT_NE(reports[1].find(R"("pack_ids":["bolts_xaf","applause_xaf"])"), reports[1].npos) << reports[1];
  EXPECT_NE(reports[1].find(R"("id_transaction":77,"amount":2000,)"), reports[1].npos) << reports[1];
}

TEST_F(Gateway, GivesWithoutProofOnlyWhatTheStudioGrants) {
  settleIn();
  for (auto status : {Status::Archived, Status::Refused, Status::Pending}) {
    auto payment = newPayment();
    payment->transaction_id = nameOf(status);
    payment->status = status;
    save().ongoingPayments.add(payment);
    GameManager::ArchiverPaiement(payment, GameManager::Archive::WithoutProof);
    EXPECT_EQ(HandleNotPendingPayment(payment), status == Status::Archived) << nameOf(status);
  }
  pass(0.5);
  EXPECT_EQ(timesGiven(), 1);
}

TEST_F(Gateway, PaymentsComeAlongWithAGameFromTheCloud) {
  settleIn();
  auto open = [](const char* number) {
    auto payment = newPayment();
    payment->transaction_id = number;
    payment->status = Status::Pending;
    return payment;
  };
  save().ongoingPayments = {open("1"), open("2")};
  auto game = make<QData_GameManager>();
  game->GameSavedEvo->zorariVoroz->ongoingPayments = {open("2"), open("3")};
  ended(GameManager::PlayOnWith(game));
  std::string all;
  for (auto& payment : save().ongoingPayments) all += payment->transaction_id;
  EXPECT_EQ(all, "123");
}

TEST_F(Gateway, SleepsWithoutAnAddress) {
  settleIn();
  auto payment = newPayment();
  ended(InitPaymentV2(payment));
  ended(RequestPaymentV2(payment));
  asked.clear();
  wake(false);
  EXPECT_FALSE(ended(FetchGroupeTarifaires()));
  EXPECT_FALSE(ended(GetPacks(true)));
  EXPECT_EQ(ended(HandlePendingPayment(payment, true)), Status::Pending);
  EXPECT_FALSE(HandleNotPendingPayment(payment));
  ended(HandleHandedPacks());
  EXPECT_TRUE(asked.empty());
  EXPECT_EQ(save().ongoingPayments.size(), 1) << "nobody can tell how it ended";
}

// --- Its records ---

TEST(GatewayRecords, PricesAndNumbersReadTheSameEverywhere) {
  QData_GroupeTarifaire market;
  market.hud_name = "XAF", market.exchange_currency = "€";
  const std::tuple<float, float, const char*> prices[] = {{-1.f, 1500.f, "1500 XAF"},  {-1.f, 100000.f, "100000 XAF"},
                                                          {0.5f, 0.25f, "0.12 €"},     {0.5f, 0.75f, "0.38 €"},
                                                          {0.0015f, 1500.f, "2.25 €"}, {0.f, 1500.f, "1500 XAF"}};
  for (auto& [rate, value, text] : prices) {
    market.exchange_rate = rate;
    EXPECT_EQ(market.GetPriceToShow(value), text);
  }
  QData_Country country;
  EXPECT_EQ(country.GetFullPhoneNumber("+237 699 00"), "23769900");
  country.phonecode = "237";
  for (auto* typed : {"+237 699 00", "237699 00", "69900"}) EXPECT_EQ(country.GetFullPhoneNumber(typed), "+23769900");
  EXPECT_EQ(country.GetFullPhoneNumber("+"), "+237");
}

TEST(GatewayRecords, AggregatorsBecomeOneWayToPayOfEachKind) {
  auto aggregator = make<QData_PaySystem>();
  EXPECT_EQ(QData_PaySystem::ToCompatiblePaySystems(aggregator)[0], aggregator);
  aggregator->aggregator = true;
  EXPECT_TRUE(QData_PaySystem::ToCompatiblePaySystems(aggregator).empty());
  aggregator->subpaysystems = {};
  for (int type : {2, 1, 2}) {
    auto one = make<QData_SubPaySystem>();
    one->type = type;
    aggregator->subpaysystems.add(one);
  }
  auto all = QData_PaySystem::ToCompatiblePaySystems(aggregator);
  ASSERT_EQ(all.size(), 2);
  EXPECT_EQ(all[0]->type, 2);
  EXPECT_EQ(all[0]->subpaysystems[1], aggregator->subpaysystems[2]);
  EXPECT_EQ(all[1]->subpaysystems.size(), 1);
}

TEST_F(Gateway, ExchangeRatesAreReadWithAPoint) {
  std::string reply;
  studio.on("GET", "/rates/exchange", [&](auto&, auto& answer) { answer.set_content(reply, "text/plain"); });
  Settings::change("exchange.address", studio.address() + "/rates");
  auto country = make<QData_Country>();
  country->hud_name = "FCFA";
  QData_GroupeTarifaire market;
  market.hud_name = "$", market.can_convert = true;
  const std::pair<const char*, const char*> cases[] = {
      {"655.95", "1311.9 FCFA"}, {"0.0015\n", "0 FCFA"}, {"much", "2 $"}, {"0", "2 $"}};
  for (auto& [text, price] : cases) {
    reply = text;
    ended(market.TryFetchExchangeRate(country));
    EXPECT_EQ(market.GetPriceToShow(2), price) << text;
  }
  reply = "2";
  ended(market.TryFetchExchangeRate(country));
  studio.mood(Mood::Errors);
  ended(market.TryFetchExchangeRate(country));
  EXPECT_EQ(market.GetPriceToShow(2), "4 FCFA") << "the last one stays";
}

TEST(GatewayRecords, OldPacksCarryTheirMetadata) {
  PackPaiement old;
  old.maxAchat = 1;
  old.gains[0]->type = 1, old.gains[0]->value = 500;
  PackPaiementV2 pack;
  EXPECT_EQ(pack.GetArticleTag(), "");
  pack.metadata = PackPaiementV2::getPackMetadata(old);
  EXPECT_TRUE(pack.metadata.ends_with(R"(,"gains":[{"type":1,"value":500}],"maxAchat":1})")) << pack.metadata;
  pack.FillFromMetadata();
  EXPECT_EQ(pack.gains[0]->value + pack.maxAchat, 501);
  pack.metadata = "{half";
  pack.FillFromMetadata();
  EXPECT_EQ(pack.GetPrice()->devise, 1);
}

// It stands aside for today's shop, and would not confirm what nobody has given.
TEST_F(Gateway, TheRetiredStoreListenerLeavesAtOnce) {
  Object& holder = theWorld().lasting().addChild("~IAPHandler");
  holder.add<Zarivuzaroz_IvorirAzadavove>();
  frames(1);
  EXPECT_FALSE(theWorld().find<Zarivuzaroz_IvorirAzadavove>() || Zarivuzaroz_IvorirAzadavove::Instance);
}
