// Offers of the older gateway, and purchases through a broker.
#include "engine/Clock.h"
#include "platform/Device.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_SingleItemScrollerWidget.h"
#include "shell/QCore_UIManager.h"
#include "shop/GameManager_Packs.h"
#include "shop/Gateway.h"
#include "shop/QOnboardPayment_Manager.h"
#include "shop/older/QPaymentManager.h"
#include "shop_screens/PackView.h"
#include "shop_screens/QCurrencies_NoAp_ModalWin.h"
#include "shop_screens/older/QOnBoardingPayment_PromoWidget.h"
#include "shop_screens/older/QOnboardPayment_PromoShop_Win.h"
#include "shop_screens/older/UI_WinPaySystem.h"

using Offers = QOnboardPayment_Manager;
using phone::ended;

namespace {

// Two offers for ten and a hundred seconds, and one that no market knows.
struct OffersTest : Gateway {
  OffersTest() {
    replies["packs"].body = R"({"packs": [
      {"tag": "short", "name": "Short", "promo": true, "gains": [{"type": 4, "value": 10}],
       "prices": [{"valeur": 500, "old_price": 900, "delay_promo": 10, "groupe_tarifaire": "xaf", "tag_article": "short"}]},
      {"tag": "long", "name": "Long", "priority": 1, "promo": true, "gains": [{"type": 1, "value": 500}],
       "prices": [{"valeur": 700, "delay_promo": 100, "groupe_tarifaire": "xaf", "tag_article": "long"}]},
      {"tag": "lost", "promo": true, "prices": [{"delay_promo": 100, "groupe_tarifaire": "moon", "tag_article": "lost"}]}]})";
    settleIn();
    run();
  }
  static void run() {
    EXPECT_TRUE(phone::until([] { return Offers::NewPacksPromos.size() == 2; }));
  }
  static std::string standing() {
    auto list = [](const char* name, auto& offers) {
      std::string all = name;
      for (auto& one : offers) all += " " + one->IdPack;
      return all;
    };
    return list("seen", save().packs_promo_vus) + list(", over", save().packs_promo_expires) +
           list(", bought", save().packs_promo_buy);
  }
};

struct Broker final : IPaymentBroker {
  PaymentStatus outcome = PaymentStatus::Success;
  std::string confirmed, heard;
  std::string BrokerPaysystemTag() const override { return "test"; }
  Platform BrokerPlatform() const override { return device().platform; }
  std::string BrokerCurrency() const override { return "XAF"; }
  bool IsInitialized() const override { return true; }
  bool InitializeBroker(const Args&) override { return true; }
  bool CanBuyPack(const std::string&) const override { return true; }
  bool StartPayment(const Ptr<QPayment_TransactionData>&, const Ptr<PackPaiementV2>&, const Args& more) override {
    heard = arg<std::string>(more, 0);
    return true;
  }
  PaymentStatus CheckPaymentStatus(const QPayment_TransactionData&) const override { return PaymentStatus::Invalid; }
  Task<PaymentStatus> ProcessPayment(Cancel ct, Args) override {
    co_await until([&] { return outcome != PaymentStatus::Pending || ct.cancelled(); });
    if (outcome == PaymentStatus::Success) OnPaymentFinnished(GeneratePaymentHash("bolts_xaf"), "order 1", outcome);
    co_return outcome;
  }
  std::string GeneratePaymentHash(const std::string& tag) const override { return "hash of " + tag; }
  void ConfirmTransaction(const QPayment_TransactionData& transaction) override {
    confirmed = transaction.TransactionUID;
  }
};

}  // namespace

TEST_F(OffersTest, RunWhileOnePlaysAndBeginAnewAfterAPause) {
  allowErrors("no packs where in the list");
  EXPECT_EQ(standing(), "seen, over, bought");
  ASSERT_TRUE(QCore_UIManager::OpenWindow<QOnboardPayment_PromoShop_Win>({Offers::NewPacksPromos.copy()}));
  pass(0.7);
  auto window = QCore_UIManager::GetOpenedWindowOfType<QOnboardPayment_PromoShop_Win>();
  auto& pages = window->WidgetScrollerWidget->object().children();
  auto prices = [&] { return window->txt_oldPrice->text + window->btn_Buy->object().inChildren<Label>()->text; };
  EXPECT_EQ(prices(), "700 FCFA") << "the last one comes first";
  EXPECT_EQ(window->txt_countDown->text, PackView::timeLeft(99));
  window->btn_next->click();
  pass(0.5);
  EXPECT_EQ(prices(), "900 FCFA500 FCFA") << "the second page has its own";
  EXPECT_EQ(standing(), "seen long short, over, bought");
  pass(10);
  EXPECT_EQ(standing(), "seen long, over short, bought");
  EXPECT_EQ(pages.size(), 1u);
  EXPECT_EQ(prices(), "700 FCFA");
  EXPECT_FALSE(Offers::FindPackWithCondition([](auto& pack) { return pack->tag == "short"; }));

  Offers::StartPayment(Offers::GetPackPromoDatas("long"));
  pass(120);
  EXPECT_TRUE(QCore_UIManager::GetOpenedWindowOfType<UI_WinPaySystem>());
  EXPECT_EQ(standing(), "seen long, over short, bought") << "it doesn't run out while he pays";
  GameManager::HandlePack(Offers::GetPackPromoDatas("long"), QData_Enum::RewardSource::AchatBoutique);
  pass(1);
  EXPECT_EQ(standing(), "seen, over short, bought long");
  auto& rewards = GameManager::data->GameSavedEvo->payments->recompense_pending;
  EXPECT_EQ(rewards[0]->k, +QData_Enum::RewardSource::AchatPromoPopUp);

  theClock().set(DateTime::ofUnix(theClock().unixSeconds() + 846010));
  run();
  EXPECT_EQ(standing(), "seen, over, bought");
}

TEST_F(OffersTest, ShowThoseThatTheWindowWasOpenedWith) {
  allowErrors("no packs where in the list");
  allowErrors("QOnboardPayment_PromoShop_Win");
  EXPECT_FALSE(QCore_UIManager::OpenWindow<QOnboardPayment_PromoShop_Win>({Offers::Packs()}));
  Offers::SeePackPromo(Offers::GetPackPromoDatas("long"));
  ASSERT_TRUE(QCore_UIManager::OpenWindow<QOnboardPayment_PromoShop_Win>({Offers::NewPacksPromos.copy()}));
  pass(0.7);
  auto window = QCore_UIManager::GetOpenedWindowOfType<QOnboardPayment_PromoShop_Win>();
  auto& pages = window->WidgetScrollerWidget->object().children();
  ASSERT_EQ(pages.size(), 1u) << "he has seen the other one";
  EXPECT_EQ(pages[0]->get<QOnBoardingPayment_PromoWidget>()->txt_nomPack->text, "Short");
  pass(10);
  ASSERT_EQ(pages.size(), 1u) << "its time is over: those that he has seen";
  EXPECT_EQ(pages[0]->get<QOnBoardingPayment_PromoWidget>()->txt_nomPack->text, "Long");
}

TEST_F(OffersTest, HelpWhoLacksApplauseInAFight) {
  LoadingManager::CurrentScene = QData_Enum::SceneLoad::PuzzleCombat;
  ASSERT_TRUE(QCore_UIManager::OpenModal<QCurrencies_NoAp_ModalWin>());
  pass(0.7);
  auto modal = QCore_UIManager::GetOpenedModalOfType<QCurrencies_NoAp_ModalWin>();
  ASSERT_TRUE(modal && modal->widgetPromo->object().activeInTree());
  EXPECT_EQ(modal->widgetPromo->txt_nomPack->text, "Long") << "the other one gives none";
  EXPECT_EQ(standing(), "seen long, over, bought");
  QCore_UIManager::CloseModal(modal, true);
  wake(false);
  pass(1);
  ASSERT_TRUE(QCore_UIManager::OpenModal<QCurrencies_NoAp_ModalWin>());
  pass(0.7);
  EXPECT_FALSE(QCore_UIManager::GetOpenedModalOfType<QCurrencies_NoAp_ModalWin>()->widgetPromo->object().active());
}

TEST_F(OffersTest, GoOnInASaveWithoutTheirLists) {
  for (auto* offers : {&save().packs_promo_vus, &save().packs_promo_expires, &save().packs_promo_buy})
    *offers = nullptr;
  pass(1);
  EXPECT_TRUE(Offers::SeePackPromo(Offers::GetPackPromoDatas("long")));
  EXPECT_EQ(standing(), "seen long, over, bought");
}

TEST_F(OffersTest, AskSeldomWhenNobodyAnswers) {
  replies["country"] = {500, ""};
  GameManager::RequireStoreReload(false);
  GameManager::OnCountryChanged("CM");
  asked.clear();
  pass(130);
  EXPECT_LE(askedFor("country").size(), 3u);
  EXPECT_GE(askedFor("country").size(), 2u);
}

TEST_F(Gateway, BrokersGiveOnceAndOnlyWhatIsPaid) {
  settleIn();
  auto pack = Zorarivoroz_PaiementManager::GetPackWithID("bolts_xaf");
  std::string heard;
  auto buy = [&] {
    heard = "";
    Action begin = [&] { heard = "begun "; };
    std::function<void(PaymentStatus)> end = [&](PaymentStatus status) { heard += nameOf(status); };
    return QPaymentManager::ProcessPayment(pack, "test", QData_Enum::RewardSource::AchatBoutique, begin, end,
                                           {std::string("more")});
  };
  EXPECT_EQ(ended(buy()), PaymentStatus::Invalid);
  EXPECT_EQ(heard, "begun Invalid") << "there is no broker";

  auto broker = make<Broker>();
  DiveZiz::loadingDataOK = true;
  ASSERT_TRUE(QPaymentManager::RegisterBroker(broker));
  EXPECT_FALSE(QPaymentManager::RegisterBroker(broker));
  EXPECT_EQ(ended(buy()), PaymentStatus::Success);
  pass(1);
  EXPECT_EQ(broker->confirmed, "order 1");
  EXPECT_EQ(broker->heard, "more");
  EXPECT_EQ(timesGiven(), 1);
  ended(buy());
  pass(1);
  EXPECT_EQ(timesGiven(), 1) << "the same order again";

  broker->outcome = PaymentStatus::Pending;
  auto waiting = buy();
  pass(1);
  EXPECT_EQ(Orders::open().size(), 1);
  EXPECT_EQ(ended(buy()), PaymentStatus::Busy);
  EXPECT_TRUE(QPaymentManager::CancelCurrentPayment());
  EXPECT_FALSE(QPaymentManager::CancelCurrentPayment());
  EXPECT_EQ(ended(waiting), PaymentStatus::Pending);
  broker->OnPaymentFinnished(broker->GeneratePaymentHash("bolts_xaf"), "order 2", PaymentStatus::Success);
  pass(1);
  EXPECT_EQ(timesGiven(), 2) << "he paid it all the same";
  EXPECT_TRUE(Orders::open().empty());

  // What failed, and is paid later.
  auto& failed = GameManager::data->GameSavedEvo->payments->payments_failed;
  QPaymentManager::_simulateBackgroundPayment = true;
  EXPECT_EQ(ended(buy()), PaymentStatus::Failed);
  EXPECT_EQ(Orders::open().size(), 1) << "nobody has said yet how it ended";
  broker->OnPaymentFinnished(broker->GeneratePaymentHash("bolts_xaf"), "order 3", PaymentStatus::Failed);
  ASSERT_EQ(failed.size(), 1);
  EXPECT_EQ(failed[0]->TransactionUID, "order 3");
  broker->OnPaymentFinnished(broker->GeneratePaymentHash("bolts_xaf"), "order 3", PaymentStatus::Success);
  pass(1);
  EXPECT_TRUE(failed.empty());
  EXPECT_EQ(broker->confirmed, "order 3");
  EXPECT_TRUE(Orders::isGiven("order 3"));
}
