// Purchases as a player makes them: the shop, the phone's store and the operators, with all that can die in between.
#include <nlohmann/json.hpp>

#include "Testing.h"
#include "account/Phone.h"
#include "core/GameManager.h"
#include "engine/Background.h"
#include "engine/file/Folders.h"
#include "engine/file/JsonFile.h"
#include "platform/Billing.h"
#include "platform/Dialler.h"
#include "platform/PhoneSheet.h"
#include "save/OnlineSaveManager.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shop/Orders.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWin_BaseShops.h"
#include "shop_screens/QWPay_UIWin_General.h"
#include "shop_screens/QWPay_UIWidget_packZVX.h"
#include "shop_screens/older/QWPay_UIWin_BaseShop.h"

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
    auto dialled = Dialler::dial("tel:" + payments().transactionEnCours->MoyenPaiement()->codeDialUssd);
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
  EXPECT_EQ(timesGiven(), 1) << "and sells it";
}

TEST_F(ShopTest, ThreeTapsBuyAndTheStoreHearsOfItLast) {
  payments().OpenBoutique();
  ASSERT_TRUE(phone::until([] { return payments()._winBoutique && payments()._winBoutique->statut == Shelf::Phase::wshop04_ShopRunning; }));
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
    if (+phase) reach(phase);
    else payments()._Win_General->CloseWinWithUIManager();
    kill();
    EXPECT_EQ(timesGiven(), ++bought);
    EXPECT_TRUE(Orders::open().empty());
  }
}

TEST_F(MobileMoneyTest, AnOrderIsOnTheDiskBeforeAnybodyIsAsked) {
  order();
  ASSERT_TRUE(reach(Phase::kp10_Ussd_WaitRecheckPaiement));
  EXPECT_TRUE(payments().HavePaiementInCache());
  phone::use(Folders::home());
  ASSERT_TRUE(payments().HavePaiementInCache());
  // The shop leads back to it; whoever cancels pays nothing any more.
  payments().OpenBoutique();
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
  QCore_UIManager::CloseAll();
  phone::client().ServerOp_UXDeconnexion();
  ASSERT_TRUE(phone::until([] { return !phone::client().isIdentified(); }));
  phone::use(Folders::home());
  answerSheets();
  EXPECT_TRUE(Orders::open().empty());
  phone::signIn("ada@selvane.example");
  auto& cloud = *OnlineSaveManager::Instance;
  cloud.Initialize({}, true);
  ASSERT_TRUE(phone::until([&] { return cloud.myState == OnlineSaveManager::State::s4_WaitingPlayerChoose; }));
  cloud.KeepCloudGame();
  ASSERT_TRUE(phone::until([] { return !Orders::open().empty() || timesGiven(); }));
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
