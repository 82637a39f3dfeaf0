// Purchases as a player makes them: the shop, the phone's store and the operators, with all that can die in between.
#include <httplib.h>

#include <cmath>
#include <nlohmann/json.hpp>
#include <thread>

#include "Testing.h"
#include "account/Phone.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QTrad_Manager.h"
#include "core/records/QWPayMetaDataPack.h"
#include "core/records/Zorarivoroz_ShopData.h"
#include "engine/Background.h"
#include "engine/Text.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/JsonFile.h"
#include "engine/object/Template.h"
#include "engine/ui/Button.h"
#include "engine/web/WebRequest.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "platform/Billing.h"
#include "platform/Dialler.h"
#include "platform/PhoneSheet.h"
#include "save/OnlineSaveManager.h"
#include "save/PlayerRunSave_Data.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop/Orders.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/OpenBoutique.h"
#include "shop_screens/PaidPack.h"
#include "shop_screens/QCurrencies_NoEnergy_ModalWin.h"
#include "shop_screens/QPay_UIComp_HudManagement.h"
#include "shop_screens/QWPay_UIWidget_packZVX.h"
#include "shop_screens/QWPay_UIWin_BaseShops.h"
#include "shop_screens/QWPay_UIWin_General.h"
#include "shop_screens/QWPay_UIWin_PromoShop.h"
#include "shop_screens/QWPay_UIWin_choixMoyenPaiement.h"
#include "shop_screens/older/QWPay_UIWin_BaseShop.h"
#include "studio/Database.h"

using Phase = QWorld_Enum::paiementPhase;
using Shelf = QWPay_UIWin_BaseShops;

namespace {

const std::string vivace = "zvxfreemium_eclairvivace";

struct ShopTest : testing::Test {
  Studio studio;
  int choice = 0;  // on every sheet of the phone

  explicit ShopTest(const char* country = "FR") {
    writeJsonFile(studio.folder() + "/location.json", {{"country_code", country}});
    begin();
  }
  ~ShopTest() override { Billing::mood = StoreMood::Works; }

  static QWPay_Manager& payments() { return *QWPay_Manager::instance; }

  void begin() {
    answerSheets();
    phone::start();
    RemoteConfigSystem_Manager::Init();
    phone::syncSession();
    bringInLine();
  }
  // The game is killed, and starts again on the same phone.
  void kill() {
    phone::use(Folders::home());
    answerSheets();
    RemoteConfigSystem_Manager::Init();
    bringInLine();
    payments().askAboutOpenOrders();
    pass(3);
  }
  void answerSheets() {
    PhoneSheet::setShower([this](const PhoneSheet&, auto answered) { return answered(choice), true; });
  }
  static void bringInLine() {
    QWPay_Manager::LaunchSyncMagasin(true);
    ASSERT_TRUE(phone::until([] { return !payments().magasin->running(); }, 40)) << nameOf(payments().magasin->state());
  }
  void choose(const std::string& tag) {
    auto shop = payments().magasin->boutiqueActive;
    ASSERT_TRUE(shop);
    payments().InitTransaction(shop->GetPack(tag));
    payments().OpenWinPaiementGeneral(true);
    pass(0.2);
  }
  // The store has heard of it, and waits for the money.
  static void orderInCash() {
    auto order = make<Orders::Order>();
    order->TransactionUID = "asked";
    order->ProductStoreTag = vivace;
    order->CreationTimestamp = theClock().unixSeconds();
    Orders::begin(order);
    GameManager::SavePartie();
  }
  // How often the player got this pack's ten bolts, whether he has collected them or not.
  static int timesGiven() {
    auto& save = *GameManager::data->GameSavedEvo->payments;
    int times = 0;
    for (auto& list : {save.recompense_pending, save.recompense_log})
      if (list != nullptr)
        for (auto& reward : list) times += reward->k == +QData_Enum::RewardSource::AchatBoutique && reward->t == 10;
    return times;
  }
  static int unconfirmed() {
    int open = 0;
    for (auto& one : Billing::book()) open += !one.confirmed;
    return open;
  }
};

// In Côte d'Ivoire operators take the money.
struct MobileMoneyTest : ShopTest {
  MobileMoneyTest() : ShopTest("CI") {}

  void order() {
    choose(vivace);
    auto window = payments()._Win_General;
    ASSERT_TRUE(window);
    ASSERT_GT(window->listMoyenPaiementTrouves.size(), 1);
    window->OpenPaiementMethode(window->listMoyenPaiementTrouves[0]);
    window->OpenWinPaiementConfirmation("ada@selvane.example", "225", "01 02 03 04 05");
    window->OnConfirmeCommand();
  }
  bool reach(Phase phase) {
    return phone::until([=] { return payments().paiementState == phase; });
  }
  void dial(int answer) {
    choice = answer;
    auto dialled = Dialler::dial("tel:" + payments().transactionEnCours->MoyenPaiement()->codeDialUssd, "0102030405");
    ASSERT_TRUE(phone::until([&] { return dialled.over(); }));
  }
};

}  // namespace

TEST_F(ShopTest, TheFirstWindowShowsOnePack) {
  ASSERT_TRUE(QCore_UIManager::OpenWindow<QWPay_UIWin_BaseShop>());
  pass(1);
  auto window = QCore_UIManager::GetOpenedWindowOfType<QWPay_UIWin_BaseShop>();
  ASSERT_TRUE(window);
  EXPECT_FALSE(window->pack->prixText->text.empty());
  window->pack->SelectPack();
  pass(0.5);
  ASSERT_EQ(Billing::book().size(), 1);
  EXPECT_TRUE(Billing::book()[0].confirmed) << "its goods are safe";
}

// The shop may change while pictures are on the way.
TEST_F(ShopTest, ATileShowsThePictureOfThePackThatItHolds) {
  auto shortWait = [] { std::this_thread::sleep_for(std::chrono::milliseconds(1)); };
  auto until = [&](auto test) {
    for (int left = 3000; left > 0 && !test(); --left) theWorld().frame(1 / 600.0), shortWait();
    return test();
  };
  auto held = std::make_shared<std::atomic<bool>>(true);  // The studio's thread may outlive this test.
  auto serve = [&](const char* path, const char* icon, bool late) {
    studio.onSlowly("GET", path, [=](auto&, auto& answer) {
      while (late && *held) shortWait();
      answer.set_content(*Files::read(assetFile(std::string("art/icons/") + icon + ".png")), "image/png");
    });
  };
  serve("/first.png", "star", false);
  serve("/second.png", "heart", true);
  auto* tile = Template("shop/pack").copy(theWorld().scene()).get<QWPay_UIWidget_packZVX>();
  auto fill = [&](const char* path) {
    auto pack = make<QWPayPack_Data>();
    pack->pictureURL = studio.address() + path;
    tile->SetupWidget(pack);
    return pack;
  };
  auto first = fill("/first.png"), second = fill("/second.png");
  EXPECT_TRUE(until([&] { return bool(first->pictureSprite); }));
  theWorld().frame(1 / 60.0);
  EXPECT_TRUE(tile->LoadPanel->active()) << "its own still comes";
  *held = false;
  EXPECT_TRUE(until([&] { return !tile->LoadPanel->active(); }));
  EXPECT_TRUE(second->pictureSprite && tile->packImage->picture == second->pictureSprite);
}

TEST_F(ShopTest, OffersMayAskForALevelOfTheShop) {
  GameManager::data->shopData->level = 1;
  QWPayPack_Data pack;
  const std::pair<const char*, bool> cases[] = {
      {"", false}, {"welcome", true}, {"ap1_of_9", true}, {"ap2", false}, {"99999999999", true}};
  for (auto& [tag, good] : cases) {
    pack.tagPack = tag;
    EXPECT_EQ(QWPay_UIWin_PromoShop::CheckIsGoodPack(pack), good) << tag;
  }
}

// Scenes may have doors to the shop, and windows of their own for the payment manager.
TEST_F(ShopTest, ASceneLeadsToItsOwnShop) {
  Object& scene = theWorld().scene();
  auto* own = Template("windows/QWPay_UIWin_BaseShops").copy(scene).get<Shelf>();
  auto& holder = scene.addChild("holder").add<QPay_UIComp_HudManagement>();
  holder.winBoutique = own;
  auto& door = scene.addChild("door").add<OpenBoutique>();
  door.btnOpenBoutique = &door.object().add<Button>();
  frames(1);
  EXPECT_EQ(payments()._winBoutique.get(), own);
  door.btnOpenBoutique->click();
  pass(0.5);
  EXPECT_TRUE(QCore_UIManager::GetOpenedWindowOfType<Shelf>());
}

TEST_F(ShopTest, ThreeTapsBuyAndTheStoreHearsOfItLast) {
  payments().OpenBoutique();
  ASSERT_TRUE(phone::until(
      [] { return payments()._winBoutique && payments()._winBoutique->statut == Shelf::Phase::wshop04_ShopRunning; }));
  auto pack = payments().magasin->boutiqueActive->GetPack(vivace);
  EXPECT_EQ(pack->prixAafficher, payments().magasin->uPayStoreController->find(vivace)->priceText);
  payments()._winBoutique->OnPackSelected(pack);
  ASSERT_TRUE(phone::until([] { return timesGiven() == 1 && unconfirmed() == 0; }));
  pass(1);
  EXPECT_FALSE(payments()._Win_General);
  EXPECT_EQ(payments().paiementState, Phase::kp00_NoPaimentRunning);
  EXPECT_TRUE(Orders::open().empty());
  kill();
  EXPECT_EQ(timesGiven(), 1);
}

TEST_F(ShopTest, EachTabShowsItsOwnPacks) {
  payments().OpenBoutique();
  ASSERT_TRUE(phone::until([] { return payments()._winBoutique->statut == Shelf::Phase::wshop04_ShopRunning; }));
  auto& window = *payments()._winBoutique;
  std::size_t all = 0, bolts = 0, applause = 0;
  for (auto& pack : payments().magasin->boutiqueActive->GetAllPacksBytagUX("BoutiqueNormale", 0)) {
    if (!pack->metadata->condition->TestAllConditions(false).result()) continue;  // It comes later.
    ++all;
    bolts += pack->gives(+QData_Enum::CurrencyTypes::Energie);
    applause += pack->gives(+QData_Enum::CurrencyTypes::AP);
  }
  EXPECT_TRUE(bolts && applause && bolts < all && applause < all);
  for (auto [tab, packs] : {std::pair(Shelf::Filter::All, all),
                            {Shelf::Filter::Energy, bolts},
                            {Shelf::Filter::AP, applause},
                            {Shelf::Filter::CharSkill, all},
                            {Shelf::Filter::Energy, bolts}}) {
    window.SelectPackandTab(tab);
    pass(0.1);
    EXPECT_EQ(window.PackContainer->children().size(), packs) << nameOf(tab);
  }
}

TEST_F(ShopTest, WhoPaysMoreGetsMore) {
  payments().OpenBoutique();
  ASSERT_TRUE(phone::until([] { return payments()._winBoutique->statut == Shelf::Phase::wshop04_ShopRunning; }));
  for (int level = 1; level <= 4; ++level) {
    GameManager::data->shopData->level = level;
    std::map<int, std::map<float, float>> sold;  // for each currency: how much, and its price
    for (auto& pack : payments().magasin->boutiqueActive->GetAllPacksBytagUX("BoutiqueNormale", 0))
      if (pack->metadata->condition->TestAllConditions(false).result())
        sold[pack->metadata->rewards[0]->code][pack->metadata->rewards[0]->x] = pack->price;
    EXPECT_EQ(sold.size(), 2u) << level;
    for (auto& [currency, prices] : sold)
      for (auto& [amount, price] : prices)
        for (auto& [less, cheaper] : prices) {
          if (less >= amount) break;
          EXPECT_GT(price, cheaper) << level << ": " << amount;
          EXPECT_LT(less * std::floor(price / cheaper), amount) << level << ": cheaper in pieces of " << less;
        }
  }
}

// The studio may offer what this version can't take money by.
TEST_F(MobileMoneyTest, AWayToPayThatLeadsNowhereLeavesTheOthers) {
  choose(vivace);
  auto& window = *payments()._Win_General;
  auto& ways = *window._qWPay_UIWin_ChoixMoyenPaiement;
  auto unknown = make<QWPayMoyenPaiement_Data>(*window.listMoyenPaiementTrouves[0]);
  unknown->category = "otp";
  ways.OnMoyenPaiementSelected(unknown);
  EXPECT_TRUE(ways.isOpen());
  window.CloseAllWindows();
  window.OpenPaiementMethodWin({unknown});
  EXPECT_TRUE(ways.isOpen()) << "alone it isn't waited for, either";
}

// The studio may change the shop while somebody looks at it.
TEST_F(MobileMoneyTest, ANewPriceIsSeenBeforeItIsPaid) {
  payments().OpenBoutique();
  ASSERT_TRUE(phone::until([] { return payments()._winBoutique->statut == Shelf::Phase::wshop04_ShopRunning; }));
  auto& window = *payments()._winBoutique;
  auto& shop = payments().magasin->boutiqueActive;
  auto seen = shop->GetPack(vivace);
  auto dearer = make<QWPayPack_Data>(*seen);
  dearer->prixAafficher = "4 000 F CFA";
  shop = make<QWPayBoutique_Data>(*shop);
  shop->packs = {dearer};
  window.OnPackSelected(seen);
  pass(0.5);
  EXPECT_FALSE(payments()._Win_General);
  ASSERT_EQ(window.PackContainer->children().size(), 1);
  EXPECT_EQ(window.PackContainer->children()[0]->get<QWPay_UIWidget_packZVX>()->prixText->text, "4 000 F CFA");
  window.OnPackSelected(dearer);
  pass(0.5);
  EXPECT_TRUE(payments()._Win_General);
}

// The studio has closed an edition with a wrong price: whoever still sees it comes back to today's.
TEST_F(MobileMoneyTest, WhoseShopWasClosedFindsTheNewOne) {
  allowErrors("the studio's answer");
  auto shop = [] { return payments().magasin->boutiqueActive; };
  std::string closed = shop()->tagGrpeTarifaire;
  studio.data().rows("update shops set content = json_set(content, '$.packs', json('[]')) where tag = ?", {closed});
  order();
  ASSERT_TRUE(phone::until([&] { return shop() && shop()->tagGrpeTarifaire != closed; }));
  EXPECT_TRUE(shop()->GetPack(vivace));
}

TEST_F(ShopTest, WhateverTheStoreDoesAPurchaseIsGivenOnce) {
  int bought = 0;
  for (auto mood : {StoreMood::Later, StoreMood::Twice, StoreMood::Beside, StoreMood::AfterFailed, StoreMood::Slow}) {
    SCOPED_TRACE(nameOf(mood));
    Billing::mood = mood;
    choose(vivace);
    pass(14);
    Billing::mood = StoreMood::Works;
    phone::answerPopUp();
    kill();
    EXPECT_EQ(timesGiven(), ++bought);
    EXPECT_EQ(unconfirmed(), 0);
    EXPECT_TRUE(Orders::open().empty());
  }
}

// While the disk takes nothing the goods aren't safe: the store has to bring them again.
TEST_F(ShopTest, TheStoreHearsOnlyOfGoodsThatAreSafe) {
  allowErrors("");
  std::optional<player::FullDisk> full;
  PhoneSheet::setShower([&](const PhoneSheet&, auto answered) {
    full.emplace();
    return answered(0), true;
  });
  choose(vivace);
  pass(3);
  EXPECT_EQ(unconfirmed(), 1);
  full.reset();
  pass(8);
  EXPECT_EQ(unconfirmed(), 0);
  kill();
  EXPECT_EQ(timesGiven(), 1);
}

// A store may say that a purchase failed, and bring it all the same.
TEST_F(ShopTest, WhoTriesAgainDoesntPayForWhatHasCome) {
  Billing::mood = StoreMood::AfterFailed;
  choose(vivace);
  pass(6);
  phone::answerPopUp(true);
  pass(6);
  EXPECT_EQ(Billing::book().size(), 1);
  EXPECT_EQ(timesGiven(), 1);
}

// Cash and a parent's consent take hours. Nothing opens over the fight that he is in by then.
TEST_F(ShopTest, LateGoodsWaitForACalmMoment) {
  Billing::mood = StoreMood::Later;
  choose(vivace);
  pass(12);
  ASSERT_TRUE(phone::answerPopUp(true));
  theWorld().scene().name = GameManager::nameScenePuzzle;
  payments().ProcessPurchase(Billing::book()[0]);
  pass(1);
  EXPECT_EQ(timesGiven(), 1);
  EXPECT_FALSE(QCore_UIManager::UIOpenned());
  theWorld().scene().name = GameManager::nameSceneContinent;
  pass(1);
  EXPECT_TRUE(QCore_UIManager::UIOpenned());
}

// Meanwhile somebody else plays on this phone.
TEST_F(ShopTest, LateGoodsWaitForWhoPaid) {
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  Billing::mood = StoreMood::Later;
  choose(vivace);
  pass(12);
  phone::answerPopUp();
  QCore_UIManager::CloseAll();
  phone::client().ServerOp_UXDeconnexion();
  ASSERT_TRUE(phone::until([] { return !phone::client().isIdentified(); }));
  Billing::mood = StoreMood::Works;
  kill();
  pass(8);
  choose(vivace);  // The next player wants the same, and is refused: hers is still open.
  pass(1);
  phone::answerPopUp();
  QCore_UIManager::CloseAll();
  kill();
  pass(8);
  GameManager::data->etoiles = 1;
  phone::signIn("ada@selvane.example");
  auto& cloud = *OnlineSaveManager::Instance;
  cloud.Initialize({}, true);
  ASSERT_TRUE(phone::until([&] { return cloud.isUndecided() && QCore_UIManager::IsModalOpened(); }));
  pass(8);
  EXPECT_EQ(timesGiven(), 0) << "she may leave this game to whose it is";
  EXPECT_EQ(unconfirmed(), 1);
  cloud.KeepCloudGame();
  QCore_UIManager::CloseAll();
  EXPECT_TRUE(phone::until([] { return GameManager::data->storyVar == 1 && timesGiven() == 1 && !unconfirmed(); }));
}

// She pays in cash some days later, when the game has long forgotten that she asked for it.
TEST_F(ShopTest, GoodsPaidDaysLaterWaitForWhoOrderedThem) {
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  orderInCash();
  kill();
  pass(8);
  EXPECT_TRUE(Orders::open().empty());
  phone::client().ServerOp_UXDeconnexion();
  ASSERT_TRUE(phone::until([] { return !phone::client().isIdentified(); }));
  kill();
  pass(8);
  payments().magasin->uPayStoreController->buy(vivace);  // The till does so.
  pass(8);
  EXPECT_EQ(timesGiven(), 0) << "another player is here";
  phone::signIn("ada@selvane.example");
  OnlineSaveManager::Instance->Initialize({}, true);
  EXPECT_TRUE(phone::until([] { return timesGiven() == 1 && !unconfirmed(); }));
}

// Her session had ended before the game forgot that she asked for it.
TEST_F(ShopTest, GoodsPaidDaysLaterWaitForWhoseGameOrderedThem) {
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  auto looking = OnlineSaveManager::Instance->Initialize({}, false);
  ASSERT_TRUE(phone::until([&] { return looking.over(); }));
  orderInCash();
  studio.data().rows("delete from tokens", {});
  allowErrors("the studio's answer");
  phone::syncSession();
  kill();
  pass(8);
  phone::client().ClearDataAfterLogOut(OnlineSaveManager::Instance->gamesAccount());
  kill();
  pass(8);
  payments().magasin->uPayStoreController->buy(vivace);
  pass(8);
  EXPECT_EQ(timesGiven(), 0) << "another player is here";
  phone::signIn("ada@selvane.example");
  OnlineSaveManager::Instance->Initialize({}, true);
  EXPECT_TRUE(phone::until([] { return timesGiven() == 1 && !unconfirmed(); }));
}

// The cloud has no copy of her game yet: it is hers all the same.
TEST_F(ShopTest, GoodsPaidDaysLaterComeAtOnceToWhoStillPlays) {
  phone::signUp("ada@selvane.example", "Ada");
  orderInCash();
  kill();
  pass(8);
  payments().magasin->uPayStoreController->buy(vivace);
  pass(8);
  EXPECT_EQ(timesGiven(), 1);
}

TEST_F(ShopTest, AGiftThatLiesOpenIsNoPurchase) {
  Billing::mood = StoreMood::Later;
  choose(vivace);
  pass(12);
  ASSERT_TRUE(phone::answerPopUp(true));
  using namespace QLootingSystem_RewardManager;
  AddReward(MakeCurrencyReward(QData_Enum::RewardSource::SuccesInGame, QData_Enum::CurrencyTypes::AP, 5));
  ShowRewards();
  pass(1);
  auto windows = theWorld().findAll<PaidPack>(false);
  ASSERT_EQ(windows.size(), 1u);
  std::string title = windows[0]->title->text;
  payments().ProcessPurchase(Billing::book()[0]);
  pass(1);
  EXPECT_EQ(timesGiven(), 1);
  EXPECT_EQ(windows[0]->title->text, title) << "what was paid for isn't there yet";
}

TEST_F(MobileMoneyTest, WhoHasPaidIsntAskedToPayAnotherWay) {
  order();
  ASSERT_TRUE(reach(Phase::kp10_Ussd_WaitRecheckPaiement));
  payments().chronoCheckPaiementUSSD = 1000;
  dial(0);
  payments().RecommencerPaiement();
  ASSERT_TRUE(phone::until([] { return timesGiven() == 1; }));
  pass(1);
  EXPECT_FALSE(payments()._Win_General);
}

// He has paid, the network is gone, and he begins again.
TEST_F(MobileMoneyTest, BeforeANewOrderTheLastOneIsSettled) {
  allowErrors("the studio's answer");
  order();
  ASSERT_TRUE(reach(Phase::kp10_Ussd_WaitRecheckPaiement));
  payments().chronoCheckPaiementUSSD = 1000;
  dial(0);
  {
    phone::Mischief outage(studio, Mood::Errors, "/payment-gateway");
    payments().RecommencerPaiement();
    pass(1);
  }
  order();
  ASSERT_TRUE(phone::until([] { return timesGiven() == 1; }, 2));
  pass(1);
  EXPECT_EQ(studio.data().rows("select code from invoices").size(), 1);
  EXPECT_FALSE(payments()._Win_General);
}

TEST_F(MobileMoneyTest, WhomNobodyWasAskedToPayTriesAgainAtOnce) {
  allowErrors("the studio's answer");
  {
    phone::Mischief trouble(studio, Mood::Errors, "/payment-gateway/public/v3/payments/processing");
    order();
    ASSERT_TRUE(phone::until([] { return QNotificationPopUp_Manager::instance->CurrentNotif().has_value(); }));
  }
  pass(1);
  phone::answerPopUp(true);
  pass(1);
  EXPECT_FALSE(QNotificationPopUp_Manager::instance->CurrentNotif()) << "he knows already";
  ASSERT_TRUE(payments()._Win_General);
  EXPECT_EQ(payments()._Win_General->statut, QWPay_UIWin_General::Phase::wPay02_chooseMoyenPaiement_running);
}

TEST_F(ShopTest, ANoCostsNothingAndLeavesNothingOpen) {
  choice = 1;
  choose(vivace);
  pass(1);
  EXPECT_EQ(payments().paiementState, Phase::kp00_NoPaimentRunning);
  EXPECT_TRUE(phone::answerPopUp());
  EXPECT_TRUE(Orders::open().empty());
  EXPECT_EQ(timesGiven(), 0);
}

// The phone's store goes on alone; without both there is no shop, and nobody waits for ever.
TEST_F(ShopTest, SilenceEnds) {
  {
    phone::Mischief silence(studio, Mood::Silence, "/");
    payments().ResetMagasin();
    bringInLine();
    EXPECT_TRUE(payments().magasin->boutiqueActive);
  }
  Billing::mood = StoreMood::Silent;
  payments().ResetMagasin();
  QWPay_Manager::magSyncLaunchedByFLOR = true;
  phone::client().florPhase = QWorld_Enum::FlorPhase::f10_BoutiqueEconomySync_Run;
  bringInLine();
  EXPECT_FALSE(payments().magasin->boutiqueActive);
  EXPECT_NE(phone::client().florPhase, QWorld_Enum::FlorPhase::f10_BoutiqueEconomySync_Run);
}

TEST_F(MobileMoneyTest, WhoConfirmsGetsHisGoodsWhereverTheGameWasKilled) {
  int bought = 0;
  for (auto phase : {Phase::kp09_Ussd_LaunchPaymentOnServer_Wait, Phase::kp10_Ussd_WaitRecheckPaiement,
                     Phase::kp12_Ussd_CheckPaiement_Wait, Phase::kp00_NoPaimentRunning}) {
    SCOPED_TRACE(nameOf(phase));
    order();
    ASSERT_TRUE(reach(Phase::kp10_Ussd_WaitRecheckPaiement));
    dial(0);
    if (+phase)
      reach(phase);
    else
      payments()._Win_General->CloseWinWithUIManager();
    kill();
    EXPECT_EQ(timesGiven(), ++bought);
    EXPECT_TRUE(Orders::open().empty());
  }
  for (auto& given : GameManager::data->GameSavedEvo->payments->payments_done)
    EXPECT_TRUE(!given->transaction || given->transaction->phonePaiement.empty()) << "his number is needed no more";
}

TEST_F(MobileMoneyTest, AnOrderIsOnTheDiskBeforeAnybodyIsAsked) {
  order();
  ASSERT_TRUE(reach(Phase::kp10_Ussd_WaitRecheckPaiement));
  EXPECT_TRUE(payments().HavePaiementInCache());
  phone::use(Folders::home());
  ASSERT_TRUE(payments().HavePaiementInCache());
  // The shop leads back to it, also where it opens by itself; whoever cancels pays nothing any more.
  QCore_UIManager::RegisterWinForAutoShowSequence<Shelf>(QData_Enum::UIAutoShowSequenceType::Opportunities,
                                                         {Shelf::Filter::All});
  QCore_UIManager::RunAutoShowSequence();
  pass(0.5);
  ASSERT_TRUE(payments()._Win_General);
  EXPECT_EQ(payments()._Win_General->statut, QWPay_UIWin_General::Phase::wPay13_paiementPending_running);
  payments().CancelTransaction();
  pass(2);
  EXPECT_TRUE(Orders::open().empty());
  EXPECT_EQ(timesGiven(), 0);
}

// Who logs out with a question open finds the goods in his account, and the next player of this phone nothing.
TEST_F(MobileMoneyTest, ALogOutTakesTheOrderToTheAccount) {
  phone::signUp("ada@selvane.example", "Ada");
  order();
  ASSERT_TRUE(reach(Phase::kp10_Ussd_WaitRecheckPaiement));
  payments().chronoCheckPaiementUSSD = 1000;
  dial(0);
  phone::client().florLaunchByLogOut = true;  // The copy for the cloud is made already: what came now would be lost.
  payments().chronoCheckPaiementUSSD = 0;
  pass(1);
  EXPECT_EQ(timesGiven(), 0);
  payments().chronoCheckPaiementUSSD = 1000;
  QCore_UIManager::CloseAll();
  phone::client().ServerOp_UXDeconnexion();
  ASSERT_TRUE(phone::until([] { return !phone::client().isIdentified(); }));
  phone::use(Folders::home());
  answerSheets();
  EXPECT_TRUE(Orders::open().empty());
  phone::signIn("ada@selvane.example");
  OnlineSaveManager::Instance->Initialize({}, true);
  ASSERT_TRUE(phone::until([] { return !Orders::open().empty() || timesGiven(); }));
  payments().askAboutOpenOrders();
  EXPECT_TRUE(phone::until([] { return timesGiven() == 1; }));
}

// Her session has ended, so she orders as a guest; then somebody else signs in, and begins a game of his own.
TEST_F(MobileMoneyTest, WhatSheOrderedAsAGuestComesToHerGame) {
  phone::signUp("ben@selvane.example", "Ben");
  phone::client().ClearDataAfterLogOut(phone::client().qwUserInfos->uuidQWUser);
  kill();
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  auto looking = OnlineSaveManager::Instance->Initialize({}, false);
  ASSERT_TRUE(phone::until([&] { return looking.over(); }));
  studio.data().rows("delete from tokens", {});
  allowErrors("the studio's answer");
  phone::syncSession();
  order();
  ASSERT_TRUE(reach(Phase::kp10_Ussd_WaitRecheckPaiement));
  payments().chronoCheckPaiementUSSD = 1000;
  dial(0);
  QCore_UIManager::CloseAll();
  phone::client().qwUserInfos->phonePaiement = "0102030405";  // for her next order
  phone::signIn("ben@selvane.example");
  EXPECT_EQ(phone::client().qwUserInfos->phonePaiement, "") << "she would be asked to pay for him";
  OnlineSaveManager::Instance->OfferOwnGame([] {});
  QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>()->btnOK->click();
  kill();
  EXPECT_TRUE(Orders::open().empty() && timesGiven() == 0) << "he has paid for nothing";
  phone::signIn("ada@selvane.example");
  OnlineSaveManager::Instance->Initialize({}, true);
  ASSERT_TRUE(phone::until([] { return !Orders::open().empty(); }));
  payments().askAboutOpenOrders();
  EXPECT_TRUE(phone::until([] { return timesGiven() == 1; }));
}

TEST_F(MobileMoneyTest, TooLateACancelStillBringsTheGoods) {
  order();
  ASSERT_TRUE(reach(Phase::kp10_Ussd_WaitRecheckPaiement));
  payments().chronoCheckPaiementUSSD = 100;
  dial(0);
  payments().CancelTransaction();
  ASSERT_TRUE(phone::until([] { return timesGiven() == 1; }));
  EXPECT_TRUE(Orders::open().empty());
}

// --- No state holds anybody for ever ---

// Every way out of a payment is seen to begin and to end; whatever happens, the window closes and nothing is owed.
TEST_F(MobileMoneyTest, EveryPhaseIsReachedAndLeftAgain) {
  allowErrors("");
  std::set<Phase> reached;
  std::set<QWPay_Manager::Errors> troubles;
  auto watch = [&](const std::function<bool()>& test, double seconds = 60) {
    return phone::until(
        [&] {
          reached.insert(payments().paiementState);
          troubles.insert(payments().errorPaiementState);
          return test();
        },
        seconds);
  };
  auto told = [] { return QNotificationPopUp_Manager::instance->CurrentNotif().has_value(); };
  auto at = [](Phase phase) { return [=] { return payments().paiementState == phase; }; };
  auto idle = at(Phase::kp00_NoPaimentRunning);
  auto view = [] { return payments()._Win_General ? payments()._Win_General->statut : QWPay_UIWin_General::Phase(); };
  using View = QWPay_UIWin_General::Phase;
  auto nothingIsLeft = [&](const char* after) {
    EXPECT_TRUE(watch([&] { return Orders::open().empty() && !payments()._Win_General && idle(); })) << after;
    EXPECT_FALSE(payments().HavePaiementInCache()) << after;
  };

  {  // No internet: he hears it, tries again and pays.
    std::optional<phone::Mischief> outage(std::in_place, studio, Mood::Errors, "/");
    order();
    ASSERT_TRUE(watch(told));
    outage.reset();
    phone::answerPopUp(true);
    ASSERT_TRUE(watch(at(Phase::kp10_Ussd_WaitRecheckPaiement)));
    dial(0);
    nothingIsLeft("an outage");
    EXPECT_EQ(timesGiven(), 1);
  }
  QCore_UIManager::CloseAll();
  pass(1);
  {  // No internet, and he gives up.
    phone::Mischief outage(studio, Mood::Errors, "/");
    order();
    ASSERT_TRUE(watch(told));
    phone::answerPopUp();
    nothingIsLeft("giving up");
  }
  {  // A long tunnel just when he should dial: out of it, he still has the time.
    order();
    ASSERT_TRUE(watch(at(Phase::kp10_Ussd_WaitRecheckPaiement)));
    std::optional<phone::Mischief> outage(std::in_place, studio, Mood::Errors, "/");
    ASSERT_TRUE(watch(told));
    pass(60);
    outage.reset();
    phone::answerPopUp(true);
    ASSERT_TRUE(watch(at(Phase::kp10_Ussd_WaitRecheckPaiement)));
    payments().CancelTransaction();
    nothingIsLeft("a tunnel");
  }
  {  // The studio alone is out of order: back to the ways to pay.
    std::optional<phone::Mischief> trouble(std::in_place, studio, Mood::Errors, "/payment-gateway");
    order();
    ASSERT_TRUE(watch(told));
    trouble.reset();
    phone::answerPopUp(true);
    ASSERT_TRUE(watch([&] { return view() == View::wPay02_chooseMoyenPaiement_running; }));
    payments()._Win_General->CloseWinWithUIManager();
    nothingIsLeft("a studio out of order");
  }
  {  // It can't say whether he has paid: he is asked, says yes, it still can't, and people take over.
    order();
    ASSERT_TRUE(watch(at(Phase::kp10_Ussd_WaitRecheckPaiement)));
    std::optional<phone::Mischief> trouble(std::in_place, studio, Mood::Nonsense, "/payment-gateway");
    ASSERT_TRUE(watch([&] { return view() == View::wPay13_paiementPending_running; }));
    payments().RecheckPaiement();
    ASSERT_TRUE(watch(at(Phase::kp17_ErrorpaiementFinal)));
    EXPECT_EQ(view(), View::wPay15_paiementNotfound_running);
    trouble.reset();
    dial(0);
    nothingIsLeft("a lost payment that was found");
    EXPECT_EQ(timesGiven(), 2);
  }
  QCore_UIManager::CloseAll();
  pass(1);
  for (int answer : {1, 2}) {  // He refuses; he has too little money.
    order();
    ASSERT_TRUE(watch(at(Phase::kp10_Ussd_WaitRecheckPaiement)));
    dial(answer);
    ASSERT_TRUE(watch(told));
    phone::answerPopUp();
    nothingIsLeft("a no");
  }
  {  // The operator knows beforehand that there is too little.
    studio.data().rows("insert into purses values ('0102030405', 10)");
    order();
    ASSERT_TRUE(watch(told));
    phone::answerPopUp();
    nothingIsLeft("an empty purse");
    studio.data().rows("delete from purses");
  }
  {  // He neither pays nor says no: he is asked, and cancels.
    order();
    ASSERT_TRUE(watch(at(Phase::kp16_UssdCRMWin_Wait), 90));
    payments().CancelTransaction();
    nothingIsLeft("a cancel");
  }
  EXPECT_EQ(timesGiven(), 2);

  // The others are over within the frame that begins them.
  for (auto phase : {Phase::kp05_Ussd_waitCompleteCommande, Phase::kp06_Ussd_GetTransactionID_Start,
                     Phase::kp07_Ussd_GetTransactionID_Wait, Phase::kp09_Ussd_LaunchPaymentOnServer_Wait,
                     Phase::kp10_Ussd_WaitRecheckPaiement, Phase::kp11_Ussd_CheckPaiement_Start,
                     Phase::kp12_Ussd_CheckPaiement_Wait, Phase::kp16_UssdCRMWin_Wait, Phase::kp17_ErrorpaiementFinal})
    EXPECT_TRUE(reached.contains(phase)) << nameOf(phase);
  using Errors = QWPay_Manager::Errors;
  for (auto trouble : {Errors::erp01_ManageError, Errors::erp02_WaitAutoRetry, Errors::erp04_PopUpErreurInternet_Wait})
    EXPECT_TRUE(troubles.contains(trouble)) << nameOf(trouble);
}

// The shop is brought in line, or given up, whatever is silent or out of order; and its window tells within five
// seconds that there is no network.
TEST_F(ShopTest, TheShopAlwaysComesInLine) {
  allowErrors("");
  std::set<QWPayMagasin_Data::Phase> reached;
  std::string troubles;
  auto settles = [&] {
    payments().ResetMagasin();
    QWPay_Manager::LaunchSyncMagasin(true);
    return phone::until(
        [&] {
          auto& shop = *payments().magasin;
          reached.insert(shop.state());
          if (auto log = shop.GetLogMagasin(); log.find("er00") == log.npos) troubles += log;
          return !shop.running();
        },
        30);
  };
  for (auto mood : {Mood::Normal, Mood::Errors, Mood::Nonsense, Mood::Silence}) {
    phone::Mischief mischief(studio, mood, "/");
    EXPECT_TRUE(settles()) << nameOf(mood);
    EXPECT_TRUE(payments().magasin->boutiqueActive) << nameOf(mood) << ": the phone's store sells alone";
  }
  for (auto mood : {StoreMood::Broken, StoreMood::Silent}) {
    Billing::mood = mood;
    EXPECT_TRUE(settles()) << nameOf(mood);
  }
  using Sync = QWPayMagasin_Data::Phase;
  for (auto phase : {Sync::mg01_CreateBoutikBackup, Sync::mg02_UPaySyncPrice, Sync::mg06_SyncBoutikQW_Wait,
                     Sync::mg07_AutoSwapBoutiqueActive, Sync::mg11_UPayCreateController_Wait})
    EXPECT_TRUE(reached.contains(phase)) << nameOf(phase);
  for (auto trouble : {"er01_ManageError", "er02_WaitAutoRetry"})
    EXPECT_NE(troubles.find(trouble), troubles.npos) << trouble;

  Billing::mood = StoreMood::Works;
  ASSERT_TRUE(settles());
  studio.mood(Mood::Silence, "/");
  payments().OpenBoutique();
  auto saysSo = [] { return payments()._winBoutique->txt_HudMessage->text == vocab("Shop_offline"); };
  for (int frame = 0; frame < 300 && !saysSo(); ++frame) theWorld().frame(1 / 60.0);  // These wait for no answer.
  EXPECT_TRUE(saysSo());
  EXPECT_TRUE(payments()._winBoutique->CloseBtn->interactable);
  WebRequest::cancelAll();
}

TEST_F(ShopTest, TheWelcomeOfferLastsDaysNotHoursOfPlay) {
  payments().StartCooldown();
  float& left = GameManager::data->GameSavedEvo->promoDemo_timerChrono;
  float whole = left;
  EXPECT_TRUE(payments().offerRuns());
  for (int days : {1, -3, 3}) {
    theClock().set(DateTime::ofUnix(theClock().unixSeconds() + days * 86400));
    pass(0.1);
    EXPECT_NEAR(left, whole - 86400, 2) << days;
  }
  auto letPass = [](int days) {
    theClock().set(DateTime::ofUnix(theClock().unixSeconds() + days * 86400));
    pass(0.1);
  };
  letPass(365);
  EXPECT_FALSE(payments().offerRuns());
  letPass(-365);
  payments().StartCooldown();
  EXPECT_NEAR(left, whole - 86400, 2) << "a clock that was set ahead, and right again, takes nothing either";
  letPass(-365);
  EXPECT_TRUE(payments().offerRuns());
  letPass(1);
  EXPECT_FALSE(payments().offerRuns()) << "who began with a wrong clock has no offer for a year";
  payments().StartCooldown();
  EXPECT_FALSE(payments().offerRuns());
}

TEST_F(ShopTest, WhoRunsOutOfBoltsInAFightFindsTheWelcomeOfferByTheMap) {
  payments().StartCooldown();
  LoadingManager::CurrentScene = QData_Enum::SceneLoad::PuzzleCombat;
  ASSERT_TRUE(QCore_UIManager::OpenModal<QCurrencies_NoEnergy_ModalWin>({QData_Enum::ressourceFilter::Energy, 0.f}));
  pass(0.5);
  auto modal = QCore_UIManager::GetOpenedModalOfType<QCurrencies_NoEnergy_ModalWin>();
  ASSERT_TRUE(modal->btn_megaOffer->object().activeInTree());
  EXPECT_TRUE(modal->offerByMap->object().activeInTree());
  modal->btn_megaOffer->click();
  EXPECT_EQ(GameManager::data->exmodeGameplay, +QData_Enum::ModeGameplay::Combat);
  EXPECT_FALSE(QCore_UIManager::GetOpenedWindowOfType<QWPay_UIWin_PromoShop>()) << "not in the fight";
}

TEST_F(MobileMoneyTest, TheStudiosShopCanBeKeptOnThePhone) {
  auto& shops = *payments().magasin;
  auto studios = shops.boutiqueQW;
  ASSERT_TRUE(studios);
  auto writing = shops.SauvegardeBoutiQWTambour();
  ASSERT_TRUE(phone::until([&] { return writing.over(); }));
  EXPECT_TRUE(writing.result());
  shops.boutiqueQW = nullptr;
  shops.LoadingBoutiqueQwJsonLocale();
  ASSERT_TRUE(shops.boutiqueQW);
  EXPECT_EQ(shops.boutiqueQW->packs.size(), studios->packs.size());
  EXPECT_FALSE(shops.boutiqueQW->VerifyBoutique()) << "the studio may sell something else by now";
  bringInLine();
  EXPECT_EQ(shops.boutiqueActive->GetPack(vivace)->prixAafficher, studios->GetPack(vivace)->prixAafficher);
}

// What nobody sells any more is offered nowhere, whatever time it has left.
TEST_F(ShopTest, AWithdrawnOfferIsGone) {
  using enum QData_Enum::CurrencyTypes;
  payments().StartCooldown();
  auto& shop = *payments().magasin->boutiqueActive;
  auto offer = shop.firstOffer();
  ASSERT_TRUE(offer);
  offer->metadata->rewards = {make<QVectorN>(+AP, 100.f, 0.f), make<QVectorN>(+Energie, 5.f, 0.f)};
  EXPECT_TRUE(payments().offerGives(+AP) && payments().offerGives(+Energie));
  offer->metadata->rewards = {make<QVectorN>(+AP, 100.f, 0.f)};
  EXPECT_TRUE(payments().offerGives(+AP) && !payments().offerGives(+Energie));
  shop.packs.removeIf([&](auto& pack) { return pack == offer; });
  EXPECT_FALSE(payments().offerRuns());
  payments().OpenPromo();  // He has tapped just before.
  ASSERT_TRUE(payments()._winPromo);
  EXPECT_TRUE(phone::until([] { return !payments()._winPromo; }, 10));
  EXPECT_FALSE(QCore_UIManager::IsModalOpened()) << "the shop is still there";
}

// Neither its time nor the purchase begins anew when the player comes back to his account.
TEST_F(ShopTest, TheWelcomeOfferOutlastsALogOut) {
  phone::signUp("ada@selvane.example", "Ada");
  payments().StartCooldown();
  float whole = GameManager::data->GameSavedEvo->promoDemo_timerChrono;
  theClock().set(DateTime::ofUnix(theClock().unixSeconds() + 86400));
  pass(0.1);
  QCore_UIManager::CloseAll();
  phone::client().ServerOp_UXDeconnexion();
  ASSERT_TRUE(phone::until([] { return !phone::client().isIdentified(); }));
  phone::use(Folders::home());
  payments().StartCooldown();
  EXPECT_NEAR(GameManager::data->GameSavedEvo->promoDemo_timerChrono, whole, 2) << "the next player's is his own";
  GameManager::dataProfilPlayer()->promoDemo_isPaye = true;  // He bought it as a guest.
  phone::signIn("ada@selvane.example");
  OnlineSaveManager::Instance->Initialize({}, true);  // Nothing has begun here: the cloud's game comes by itself.
  EXPECT_TRUE(phone::until(
      [&] { return std::abs(GameManager::data->GameSavedEvo->promoDemo_timerChrono - (whole - 86400)) < 60; }));
  EXPECT_TRUE(GameManager::dataProfilPlayer()->promoDemo_isPaye);

  GameManager::data->GameSavedEvo->PromoDemo_Version = -1;  // As copies of earlier versions leave it.
  QCore_UIManager::CloseAll();
  phone::client().ServerOp_UXDeconnexion();
  ASSERT_TRUE(phone::until([] { return !phone::client().isIdentified(); }));
  phone::use(Folders::home());
  payments().StartCooldown();
  phone::signIn("ada@selvane.example");
  OnlineSaveManager::Instance->Initialize({}, true);
  EXPECT_TRUE(phone::until([] { return GameManager::dataProfilPlayer()->promoDemo_isPaye; })) << "he has bought it";
}

// The copy for the cloud is made already: what came now would go with the game that is erased.
TEST_F(ShopTest, NothingIsGivenWhileThePlayerLogsOut) {
  phone::client().florLaunchByLogOut = true;
  choose(vivace);
  pass(6);
  EXPECT_EQ(timesGiven(), 0);
  EXPECT_EQ(unconfirmed(), 1);
  phone::client().florLaunchByLogOut = false;  // He stays after all, and his disk is full.
  std::optional<player::FullDisk> full(std::in_place);
  pass(10);
  EXPECT_EQ(unconfirmed(), 1) << "the store keeps what isn't on the disk";
  full.reset();
  ASSERT_TRUE(phone::until([] { return timesGiven() == 1 && unconfirmed() == 0; }, 10));
}

// Who has paid it may never come back, and the clock may have been wrong as he left.
TEST_F(ShopTest, NobodyWaitsForEverForAnothersPayment) {
  Billing::mood = StoreMood::Later;
  choose(vivace);
  pass(12);
  phone::answerPopUp();
  Orders::waitFor("Ada");
  payments().ProcessPurchase(Billing::book()[0]);
  pass(6);
  EXPECT_EQ(timesGiven(), 0);
  theClock().set(DateTime::ofUnix(theClock().unixSeconds() - 30 * 86400));
  pass(6);
  EXPECT_EQ(timesGiven(), 1);
}

// Whoever keeps one of two games has in it what he has paid for in the other, once.
TEST_F(ShopTest, PaidGoodsFollowThePlayerIntoTheGameThatHeKeeps) {
  choose(vivace);
  ASSERT_TRUE(phone::until([] { return timesGiven() == 1 && unconfirmed() == 0; }));
  auto& here = *GameManager::data->GameSavedEvo->payments;
  here.payments_done[0]->PackTag = "sold no more";
  QData_SavedPayment other;
  auto bolts = [&] { return other.recompense_pending == nullptr ? 0 : other.recompense_pending.size(); };
  for (int time : {1, 2}) {
    Orders::bringAlong(here, other);
    EXPECT_EQ(bolts(), 1) << "time " << time;
  }
  // The next player of this phone gets none of them, however often he changes games.
  here.payments_done[0]->ProductStoreTag = vivace;  // as if the store hadn't heard yet
  QData_SavedPayment next, later;
  Orders::leaveBehind(here, next);
  Orders::bringAlong(next, later);
  EXPECT_EQ(later.payments_done.size(), 1) << "the store still has to hear of it";
  EXPECT_TRUE(later.recompense_pending == nullptr || later.recompense_pending.empty());
  // But the one who paid, and comes back to this phone, does: once.
  for (int time : {1, 2}) {
    Orders::bringAlong(here, next);
    EXPECT_EQ(next.recompense_pending.size(), 1) << "time " << time;
    EXPECT_EQ(next.payments_done.size(), 1);
  }
}

// Half an answer may lack the money in which the prices are. The phone's store has its own. A sign isn't needed.
TEST(ShopPrices, NeedTheirMoney) {
  auto isShop = [](const char* means, const char* money) {
    return QWPayMagasin_Data::PatchBoutiqueQWFromServer(
               filled(R"({"paysystems": [{"tag": "{0}", "category": "{1}"}], "currency": {2}})", means,
                      std::string_view(means) == "googlepay" ? "mobile" : "ussd", money)) != nullptr;
  };
  const char* francs = R"({"currency": "XOF", "symbol": "F CFA"})";
  EXPECT_TRUE(isShop("soleil", francs) && isShop("googlepay", francs) && isShop("googlepay", "null"));
  EXPECT_TRUE(isShop("soleil", R"({"currency": "XOF"})"));
  for (auto none : {"null", "{}", R"({"symbol": "F CFA"})"}) EXPECT_FALSE(isShop("soleil", none)) << none;
}

TEST(ShopPrices, AreWrittenWithAnyBlank) {
  for (auto blank : {" ", "\u00A0", "\u202F"}) {
    auto shop = QWPayMagasin_Data::PatchBoutiqueQWFromServer(
        filled(R"({"currency": {"currency": "XOF", "symbol": "F CFA", "thousand_separator": "{0}"}})", blank));
    EXPECT_EQ(QWPayPack_Data::GetGoodFormatOfPrice(30000, shop->devise), "30\u00A0000\u00A0F\u00A0CFA");
  }
}

// The phone's account may be in another country than the player.
TEST(ShopPrices, WhatThePhonesStoreDoesntSellIsntSold) {
  auto pack = make<QWPayPack_Data>();
  pack->tagPack = vivace, pack->price = 4.99f;
  pack->metadata = make<QWPayMetaDataPack>();
  pack->metadata->rewards.add(make<QVectorN>(2, 10.f, 0.f));
  auto store = make<StoreController>();
  pack->UPaySyncPrice(store, true);
  EXPECT_FALSE(pack->VeriFyPack(true));
  store->products.add({vivace, true, 3000, "3 000 F CFA", "XOF"});
  pack->UPaySyncPrice(store, true);
  EXPECT_TRUE(pack->VeriFyPack(true));
}

// An old price stands beside the store's only in the same money, and when more was asked.
TEST(ShopPrices, StrikeWhatWasReallyAsked) {
  for (auto [currency, text, before, struck] : {std::tuple("EUR", "3,99\u00A0€", 7.99f, "7,99\u00A0€"),
                                                {"EUR", "€3.99", 1010.f, "€1,010.00"},
                                                {"EUR", "3,99\u00A0€", 3.99f, ""},
                                                {"XOF", "2 400 F CFA", 7.99f, ""}}) {
    auto shop = make<QWPayBoutique_Data>();
    shop->devise = make<QWPayDevise_Data>();
    shop->devise->currrency = "EUR";
    auto store = make<QWPayMoyenPaiement_Data>();
    store->tagMP = "googlepay", store->category = "mobile";
    shop->moyenPaiement = {store};
    auto pack = make<QWPayPack_Data>();
    pack->tagPack = vivace, pack->price = 3.99f, pack->price_barred = before;
    pack->metadata = make<QWPayMetaDataPack>();
    pack->metadata->rewards.add(make<QVectorN>(2, 10.f, 0.f));
    shop->packs.add(pack);
    auto controller = make<StoreController>();
    controller->products.add({vivace, true, 3.99, text, currency});
    shop->UPaySyncPrice(controller);
    QWPayBoutique_Data::InitBoutique(shop);
    EXPECT_EQ(pack->prixAafficher, text);
    EXPECT_EQ(pack->prixBarredAafficher, struck) << text << ", before " << before;
  }
}
