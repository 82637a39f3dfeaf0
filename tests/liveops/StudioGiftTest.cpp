// Gifts of the studio, from its command to the player's purse.
#include <nlohmann/json.hpp>

#include "Testing.h"
#include "account/Phone.h"
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "engine/Numbers.h"
#include "engine/object/World.h"
#include "liveops/Qworld_KdoNotif_Comp.h"
#include "liveops/Qworld_WinKdo_UI.h"
#include "liveops/StudioGift.h"
#include "save/PlayerRun_Manager.h"
#include "shell/QCore_UIManager.h"
#include "studio/Database.h"

using GameManager::data, GameManager::dataProfilPlayer;
using QData_Enum::CurrencyTypes;

namespace {

struct StudioGiftTest : testing::Test {
  Studio studio;

  StudioGiftTest() {
    phone::start();
    phone::syncSession();
    phone::signUp("ada@selvane.example");
    auto copying = QworldServer_Manager::LaunchSynchroCloudSave(true);  // Gifts wait until this game is hers.
    phone::until([&] { return copying.over(); });
  }
  // Until the phone has heard all that the studio has to say.
  static void hear() {
    phone::client().LaunchKDOSyncExternal(0);
    phone::until([] { return phone::client().phaseKdo == QData_Enum::KDOPhase::k00_Disabled; });
  }
  static int waiting(CurrencyTypes currency) {
    int all = 0;
    for (auto& reward : data->GameSavedEvo->payments->recompense_pending)
      if (reward && toInt(reward->x) == +currency) all += toInt(reward->t);
    return all;
  }
  static void take() {
    QCore_UIManager::OpenWindow<Qworld_WinKdo_UI>();
    pass(0.3);
    auto window = QCore_UIManager::GetOpenedWindowOfType<Qworld_WinKdo_UI>();
    ASSERT_TRUE(window);
    auto button = window->buttonRecuperer;
    button->click();
    if (button) button->click();
    pass(0.3);
  }
};

}  // namespace

TEST_F(StudioGiftTest, ComesOnceWhateverHappensOnTheWay) {
  data->GameSavedEvo->payments->recompense_pending = {};
  EXPECT_FALSE(sendStudioGift({"all", "kdo_unknown"}, studio.folder()));
  EXPECT_FALSE(sendStudioGift({"nobody@selvane.example", "kdo_ap"}, studio.folder()));
  ASSERT_TRUE(sendStudioGift({"ada@selvane.example", "kdo_ap:3", "kdo_eclair"}, studio.folder()));
  std::optional<player::FullDisk> full(std::in_place);
  hear();
  EXPECT_EQ(studio.data().row("select state from gifts", {})["state"], "") << "the disk is full: it comes again";
  full.reset();
  hear();
  auto profile = dataProfilPlayer();
  ASSERT_EQ(profile->KdoARecuperer.size(), 1);
  EXPECT_EQ(studio.data().row("select state from gifts", {})["state"], "recu") << "no other phone gets it any more";
  hear();
  EXPECT_EQ(profile->KdoARecuperer.size(), 1);

  auto copy = DiveZiz::Clone(profile->KdoARecuperer[0]);
  take();
  EXPECT_TRUE(profile->KdoARecuperer.empty());
  EXPECT_EQ(waiting(CurrencyTypes::AP), 3000);
  EXPECT_EQ(waiting(CurrencyTypes::Energie), 1);

  // The phone died between its two files: the profile still holds the gift.
  QCore_UIManager::CloseAll();
  pass(0.5);
  profile->KdoARecuperer.add(copy);
  take();
  EXPECT_TRUE(profile->KdoARecuperer.empty());
  EXPECT_EQ(waiting(CurrencyTypes::AP), 3000);
  hear();
  EXPECT_EQ(studio.data().row("select state from gifts", {})["state"], "recupéré");
  hear();
  EXPECT_TRUE(profile->kdoDejaRecupere.empty());
}

TEST_F(StudioGiftTest, ReachesMoreThanAPortionOfPlayers) {
  studio.data().rows(
      "with recursive players(i) as (select 1 union all select i + 1 from players where i < 4500)"
      " insert into users (uuid, email) select i, i || '@selvane.example' from players");
  ASSERT_TRUE(sendStudioGift({"all", "kdo_ap"}, studio.folder()));
  EXPECT_EQ(studio.data().row("select count(distinct user) as players from gifts where state = ''", {})["players"],
            4501);
}

// Its pack is so new that this start doesn't know it: to take the rest would lose it.
TEST_F(StudioGiftTest, WaitsWholeForWhatThePhoneDoesntKnowYet) {
  data->GameSavedEvo->payments->recompense_pending = {};
  auto gift = make<Qworld_Kdo_Data>();
  gift->metadata->uidKdo = "new";
  gift->allTagPack = {"kdo_ap", "kdo_feast"};
  gift->allPackQte = {2, 1};
  dataProfilPlayer()->KdoARecuperer = {gift};
  take();
  EXPECT_EQ(dataProfilPlayer()->KdoARecuperer.size(), 1);
  EXPECT_EQ(waiting(CurrencyTypes::AP), 0);
}

// The answer is on its way while the player takes his game from the cloud, and its profile.
TEST_F(StudioGiftTest, ReachesTheProfileThatGoesOn) {
  ASSERT_TRUE(sendStudioGift({"ada@selvane.example", "kdo_ap"}, studio.folder()));
  studio.mood(Mood::Late, "/payment-gateway");
  phone::client().LaunchKDOSyncExternal(0);
  theWorld().frame(1 / 60.0);
  ASSERT_EQ(phone::client().phaseKdo, QData_Enum::KDOPhase::k02_SyncKdoServer_Wait);
  PlayerRun_Manager::instance->dataPlayerRun = make<PlayerRunSave_Data>();
  phone::until([] { return phone::client().phaseKdo == QData_Enum::KDOPhase::k00_Disabled; });
  studio.mood(Mood::Normal, "/payment-gateway");
  hear();
  EXPECT_EQ(dataProfilPlayer()->KdoARecuperer.size(), 1);
}

TEST_F(StudioGiftTest, WhoOpensTheWindowTooEarlyWaitsForTheAnswer) {
  using Phase = QWorld_Enum::FlorPhase;
  auto& client = phone::client();
  auto gift = make<Qworld_Kdo_Data>();
  gift->metadata->uidKdo = "late";
  gift->metadata->kdoStatu = QData_Enum::KDOStatu::recu;
  gift->allTagPack = {"kdo_ap"};
  gift->allPackQte = {2};
  for (bool answers : {true, false}) {
    SCOPED_TRACE(answers);
    dataProfilPlayer()->KdoARecuperer = {};
    client.florPhase = Phase::f10_BoutiqueEconomySync_Run;
    ASSERT_TRUE(QCore_UIManager::OpenWindow<Qworld_WinKdo_UI>());
    pass(1);
    auto window = QCore_UIManager::GetOpenedWindowOfType<Qworld_WinKdo_UI>();
    EXPECT_TRUE(window->panelSynchro->active() && !window->buttonRecuperer->object().active());
    dataProfilPlayer()->KdoARecuperer.add(gift);
    if (answers) client.florPhase = Phase::f0_Disabled;
    pass(answers ? 0.1 : 10);
    EXPECT_TRUE(!window->panelSynchro->active() && window->buttonRecuperer->object().active());
    EXPECT_EQ(window->textAP->text, GameManager::SpokenNumber(2000));
    client.florPhase = Phase::f0_Disabled;
    QCore_UIManager::CloseAll();
    pass(0.5);
  }
}

TEST_F(StudioGiftTest, TheMapsButtonLetsThePlayerArrive) {
  dataProfilPlayer()->KdoARecuperer = {make<Qworld_Kdo_Data>()};
  theWorld().load("Scene_Continent");
  auto* button = theWorld().find<Qworld_KdoNotif_Comp>();
  pass(4);
  EXPECT_FALSE(button->btnKdo->object().active());
  pass(2);
  EXPECT_TRUE(button->btnKdo->object().active());
}
