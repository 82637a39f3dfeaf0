// What the studio hears of a day, a fight and a purchase: these events, once each, in this order.
#include "account/Phone.h"
#include "combat/Fight.h"
#include "combat_screens/QCombatSystem_Defaite_UIWin.h"
#include "combat_screens/UI_WinVictory.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/file/JsonFile.h"
#include "platform/Analytics.h"
#include "platform/Dialler.h"
#include "platform/PhoneSheet.h"
#include "save/PlayerRunSave_Data.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shop/Orders.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWin_BaseShops.h"
#include "shop_screens/QWPay_UIWin_General.h"
#include "storyboard/Newcomer.h"

using UI = QCore_UIManager;

namespace {

// Since the last question, without those whose names begin like one of `without`. One line for each.
std::string told(std::initializer_list<const char*> without = {}) {
  pass(0.1);
  std::string all;
  for (auto& one : Analytics::heard())
    if (one.listener == Listener::Engine &&
        std::none_of(without.begin(), without.end(), [&](auto* name) { return one.name.starts_with(name); }))
      all += one.name + "\n";
  Analytics::forget();
  return all;
}

void share() { GameManager::dataProfilPlayer()->userAcceptedShareDatas = true; }

}  // namespace

// --- The first day, until the first gift of the calendar ---

TEST(ToldTest, AFirstDay) {
  Analytics::forget();
  for (auto part : {"Auto country", "No Modal of type", "No Window of type"}) allowErrors(part);
  Newcomer player;
  player.start();
  auto threeWon = [] {
    return GameManager::scenCombatActuel && GameManager::scenCombatActuel->id == 12 && QCombat_Manager::combatEnd &&
           UI::GetOpenedWindowOfType<UI_WinVictory>();
  };
  ASSERT_TRUE(player.playUntil(threeWon, 1500)) << player.story();
  Fight::pass(4);
  UI::GetOpenedWindowOfType<UI_WinVictory>()->btnGoWorldMap->click();
  auto hasGift = [] { return !Analytics::heard().empty() && Analytics::heard().back().name == "DailyReward05_Taken"; };
  ASSERT_TRUE(player.playUntil(hasGift, 200)) << player.story();

  std::multiset<std::string> lessons;
  for (auto& one : Analytics::heard())
    if (one.listener == Listener::Engine && one.name.starts_with("TutoCombat")) lessons.insert(one.name);
  for (auto& lesson : lessons) EXPECT_EQ(lessons.count(lesson), 1) << lesson;
  for (auto* sure :
       {"TutoCombat1_0_Started", "TutoCombat1_1_MatchEtAttaqueOK", "TutoCombat2_0_Started", "TutoCombat2_3_Completed"})
    EXPECT_TRUE(lessons.contains(sure)) << sure;

  // How he fights, what he learns on the way and when he plays is another day's luck.
  EXPECT_EQ(told({"TutoCombat", "Game_Combat_", "SessionDuree_", "GameDay_", "GameHour_"}),
            "Game_LaunchGame\nGame_OpennedSaveLoading\n"
            "GameLoading_00_Start\nGameLoading_01_LoadingBD\nGameLoading_02_LoadingLocalSave\n"
            "GameLoading_03_CreateNewPartie\nGameLoading_04_LoadingRemoteConfig\nGameLoading_05_InitPub\n"
            "GameLoading_06_SyncQw\nGameLoading_07_LoadingAbsoluteCDN\nGameLoading_08_LoadingOnlineSave\n"
            "GameLoading_10_LoadingRelativeCDN\nGameLoading_11_InitBoutik\nGameLoading_12_SyncEconomy\n"
            "GameLoading_13_SyncPaiement\nGameLoading_14_SyncMessageQW\nBoutikActive01_QW\n"
            "GameLoading_15_InitOtherModules\nDailyReward00_CalendrierPartie_Null\nGameLoading_16_LoadingComplete\n"
            "SessionStart\nGame_OpennedLogo\nGame_OpennedSceneTitre\n"
            "Story_IntroJeu_Debut\nStory_IntroJeu_Fin\n"
            "Game_OpennedCombat\nHerosGlobalPlayed_Enkwo\nStory_000_FinTuto1erCombat\nGame_finCombat\n"
            "CombatParSession_1\n"
            "Game_OpennedCombat\nHerosGlobalPlayed_Ewineh\nStory_001_FinTuto2emeCombat\nGame_finCombat\n"
            "CombatParSession_2\n"
            "Game_FirstOnlyOpenedContinent\nGame_OpennedContinent\nPlayerLifetime_Day_0001\nBoutikActive01_QW\n"
            "Game_OpennedCombat\nHerosGlobalPlayed_Ewineh\nStory_002_FinEtape3\nGame_finCombat\nCombatParSession_3\n"
            "Game_OpennedContinent\nBoutikActive01_QW\nDailyReward03_Open\nDailyReward04_TakeBtnClick\n"
            "DailyReward05_Taken\n");

  // The days after it.
  player.playUntil([] { return false; }, 10);
  Fight::leave();
  GameManager::SavePartie();
  for (std::string day : {"", "PlayerLifetime_Day_0003\n"}) {
    frames(10);
    told();
    theClock().set(DateTime::ofUnix(theClock().unixSeconds() + 86400));
    player.start();
    ASSERT_TRUE(player.playUntil(hasGift, 200)) << player.story();
    EXPECT_EQ(told({"GameLoading_", "GameDay_", "GameHour_"}),
              "Game_LaunchGame\nGame_OpennedSaveLoading\nBoutikActive01_QW\nSessionStart\nGame_OpennedLogo\n"
              "Game_OpennedSceneTitre\nGame_OpennedContinent\n" +
                  day + "BoutikActive01_QW\nDailyReward03_Open\nDailyReward04_TakeBtnClick\nDailyReward05_Taken\n");
  }
}

// --- Fights ---

namespace {

struct ToldOfFights : testing::Test {
  Studio studio;

  ToldOfFights() {
    for (auto part : {"Auto country", "No Modal of type"}) allowErrors(part);
    Fight::newGame();
    DiveZiz::GodMode = false;
    share();
    Analytics::forget();
  }
  static void end(bool won) {
    if (won)
      QCombat_Manager::statsCombat->totalEnnemiVaincus = QCombat_Manager::listeDataWarrior.size();
    else
      GameManager::data->heroActuelData->mort = true;
    for (int i = 0; i < 900 && !UI::UIOpenned(); ++i) Fight::pass(0.03);
    Fight::pass(1);
  }
  static void wakeUp() {
    GameManager::data->data_Energie->vodavazNormaux = 3;
    UI::GetOpenedWindowOfType<QCombatSystem_Defaite_UIWin>()->btnRePlay->click();
    Fight::pass(1);
  }
};

}  // namespace

TEST_F(ToldOfFights, EachEndsInItsWay) {
  GameManager::data->storyVar = 9;
  const struct {
    const char* what;
    int stage, hero;
    std::function<void()> happens;
    std::string told;
  } cases[] = {{"won, the first boss", 19, 0, [] { end(true); },
                "Game_OpennedCombat\nHerosGlobalPlayed_Enkwo\nStory_003_StartCombat_BossRatiate\n"
                "Story_003_battu_Boss_Ratiate\nGame_finCombat\nCombatParSession_1\n"},
               {"won, once more", 19, 1, [] { end(true); },
                "Game_OpennedCombat\nHerosGlobalPlayed_Ewineh\nGame_finCombat\nCombatParSession_2\n"},
               {"lost", 19, 1, [] { end(false); },
                "Game_OpennedCombat\nHerosGlobalPlayed_Ewineh\nGame_CombatPerdu\nStoryDied_003_ChefRatiate\n"},
               {"lost, woken up, won", 12, 0, [] { end(false), wakeUp(), end(true); },
                "Game_OpennedCombat\nHerosGlobalPlayed_Enkwo\nGame_CombatPerdu\nStoryDied_001_AlentourVuve\n"
                "Game_Resurect_byEclair_Click\nGame_Resurect_byEclair\nGame_finCombat\nCombatParSession_3\n"}};
  for (auto& one : cases) {
    SCOPED_TRACE(one.what);
    ASSERT_TRUE(Fight::begin(one.stage, one.hero));
    one.happens();
    EXPECT_EQ(told({"Game_Combat_", "SessionDuree_", "TutoCombat"}), one.told);
    Fight::leave();
  }
}

// --- Purchases ---

namespace {

struct ToldOfPurchases : testing::Test {
  Studio studio;

  static QWPay_Manager& payments() { return *QWPay_Manager::instance; }

  // Ten bolts, in this country. `choice`: on each sheet that the phone shows.
  void buy(const char* country, int choice, const std::function<void()>& pays) {
    writeJsonFile(studio.folder() + "/location.json", {{"country_code", country}});
    PhoneSheet::setShower([choice](const PhoneSheet&, auto answered) { return answered(choice), true; });
    phone::start();
    share();
    RemoteConfigSystem_Manager::Init();
    phone::syncSession();
    QWPay_Manager::LaunchSyncMagasin(true);
    ASSERT_TRUE(phone::until([] { return !payments().magasin->running(); }, 40));
    told();
    payments().OpenBoutique();
    using Shelf = QWPay_UIWin_BaseShops;
    ASSERT_TRUE(phone::until([] {
      return payments()._winBoutique && payments()._winBoutique->statut == Shelf::Phase::wshop04_ShopRunning;
    }));
    payments()._winBoutique->OnPackSelected(payments().magasin->boutiqueActive->GetPack("zvxfreemium_eclairvivace"));
    pass(0.5);
    pays();
    pass(3);
  }
  // Unless he `looks`, he closes the window and lets the payment go on in silence.
  static void payByPhone(bool looks) {
    auto window = payments()._Win_General;
    window->OpenPaiementMethode(window->listMoyenPaiementTrouves[0]);
    window->OpenWinPaiementConfirmation("ada@selvane.example", "225", "01 02 03 04 05");
    window->OnConfirmeCommand();
    ASSERT_TRUE(phone::until(
        [] { return payments().paiementState == QWorld_Enum::paiementPhase::kp10_Ussd_WaitRecheckPaiement; }));
    std::string code = payments().transactionEnCours->MoyenPaiement()->codeDialUssd;
    if (!looks) window->CloseWinWithUIManager();
    auto dialled = Dialler::dial("tel:" + code, "0102030405");
    ASSERT_TRUE(phone::until([&] { return dialled.over(); }));
    ASSERT_TRUE(phone::until([] { return Orders::open().empty(); }));
    phone::until([] { return !payments()._Win_General; });
  }
};

constexpr char chosen[] = "Shop_01_Openned\nBoutikActive01_QW\nShop_03_Click_PackBoutique_X\n";

}  // namespace

TEST_F(ToldOfPurchases, AtTheStore) {
  buy("FR", 0, [] {});
  EXPECT_EQ(told(), chosen + std::string("Shop_04_Open_GooglePay\nShop_07_PaiementSuccess\n"));
}

TEST_F(ToldOfPurchases, ThatHeLeaves) {
  buy("FR", 1, [] {});
  EXPECT_EQ(told(), chosen + std::string("Shop_04_Open_GooglePay\nShop_06_PaiementError\n"));
}

TEST_F(ToldOfPurchases, ByMobileMoney) {
  for (bool looks : {true, false}) {
    buy("CI", 0, [=] { payByPhone(looks); });
    EXPECT_EQ(told(), chosen + std::string("ShopUssd_00_choixMoyenPaiement\nShopUssd_01_commandUssd\n"
                                           "ShopUssd_02_paiementConfirm\nShopUssd_03_paiementEnCours\n"
                                           "Shop_07_PaiementSuccess\n"));
  }
}
