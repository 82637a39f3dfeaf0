// What the outside services hear of a player, and when.
#include <nlohmann/json.hpp>

#include "Testing.h"
#include "account/QworldServer_Manager.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "core/records/QAnalyticData.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "platform/Analytics.h"
#include "platform/PushService.h"
#include "save/Player.h"
#include "save/PlayerRunSave_Data.h"
#include "services/QAnalytic_Manager.h"
#include "services/QCloud_Messaging_Manager.h"
#include "services/Zorarivoroz_CrashReporter.h"
#include "shell/LoadingManager.h"
#include "studio/Studio.h"

using namespace QAnalytic_Manager;
using GameManager::data;

namespace {

struct AnalyticTest : testing::Test {
  Studio studio;

  AnalyticTest() {
    player::start();
    auto& client = theWorld().lasting().addChild("account").add<QworldServer_Manager>();
    client.qwUserInfos = make<QWorldUserInfos_Data>();
    client.qwUserInfos->uuidQWUser = "ada";
    QworldServer_Manager::instance = &client;
    Analytics::forget();
    share(true);
  }
  ~AnalyticTest() override {
    Analytics::behaviour = Behaviour::Works;
    OnConsent(false);
  }

  static void share(bool yes) { GameManager::dataProfilPlayer()->userAcceptedShareDatas = yes; }
  // The names that one of the services has heard since the last question.
  static std::string told(Listener listener = Listener::Engine) {
    frames(3);
    std::string all;
    for (auto& one : Analytics::heard())
      if (one.listener == listener) all += one.name + " ";
    Analytics::forget();
    return all;
  }
};

TEST_F(AnalyticTest, NothingGoesOutBeforeThePlayerAgrees) {
  share(false);
  OnConsent(true);  // An answer of a run before is over.
  SendEvent(AnalyticEvent::Game_LaunchGame, true);
  SendEvent(AnalyticEvent::Game_FirstOnlyOpenedContinent, false);
  SendEvent(AnalyticEvent::Game_FirstOnlyOpenedContinent, false);
  EXPECT_EQ(told(), "");
  EXPECT_TRUE(record().noRepeatEvent.empty());

  OnConsent(false);  // What waited is gone, and was never told.
  SendEvent(AnalyticEvent::Game_Travelled, true);
  share(true);
  SendEvent(AnalyticEvent::Game_FirstOnlyOpenedContinent, false);
  EXPECT_EQ(told(), "Game_FirstOnlyOpenedContinent ");
  SendEvent(AnalyticEvent::Game_FirstOnlyOpenedContinent, false);
  EXPECT_EQ(told(), "");

  share(false);
  SendEvent(AnalyticEvent::Game_OpennedLogo, true);
  SendEvent(AnalyticEvent::Game_OpennedSceneTitre, true);
  share(true);
  OnConsent(true);
  EXPECT_EQ(told(), "Game_OpennedLogo Game_OpennedSceneTitre ");
}

TEST_F(AnalyticTest, EachServiceHearsTheSameInTheSameOrder) {
  SendEvent(AnalyticEvent::Game_Travelled, true);
  frames(3);
  SendEvent(AnalyticEvent::Game_Travelled, true);
  frames(3);
  std::string order;
  for (auto& one : Analytics::heard()) order += nameOf(one.listener) + " ";
  EXPECT_EQ(order, "Engine MobileBackend Attribution SocialNetwork Engine MobileBackend Attribution SocialNetwork ");
  auto& last = Analytics::heard().back();
  EXPECT_EQ(last.title, "User: ada");
  EXPECT_EQ(last.details.rfind("at: 20", 0), 0u);
}

TEST_F(AnalyticTest, WithoutInternetTheLastFiveHundredWait) {
  studio.mood(Mood::Errors, "/ip");
  SendEvent(AnalyticEvent::Game_LaunchGame, true);
  for (int i = 0; i < 499; ++i) SendEvent(AnalyticEvent::Game_Travelled, true);
  SendEvent(AnalyticEvent::Game_OpennedLogo, true);
  SendEvent(AnalyticEvent::Game_FirstOnlyOpenedContinent, false);
  frames(3);
  SendEvent(AnalyticEvent::Game_FirstOnlyOpenedContinent, false);
  EXPECT_TRUE(record().noRepeatEvent.empty()) << "nobody has heard it yet";
  studio.mood(Mood::Normal, "/ip");
  SendEvent(AnalyticEvent::Game_OpennedSceneTitre, true);
  frames(3);
  EXPECT_EQ(record().noRepeatEvent.size(), 1);
  EXPECT_EQ(Analytics::heard().size(), 2000u);
  std::string all = told();
  EXPECT_EQ(all.find("Game_LaunchGame"), std::string::npos);
  EXPECT_NE(all.find("Game_Travelled Game_OpennedLogo Game_FirstOnlyOpenedContinent Game_OpennedSceneTitre "),
            std::string::npos);
}

TEST_F(AnalyticTest, WhatWaitedGoesOutByItselfOnceThereIsInternet) {
  studio.mood(Mood::Errors, "/ip");
  SendEvent(AnalyticEvent::Game_Travelled, true);
  SendEvent(AnalyticEvent::Game_FirstOnlyOpenedContinent, false);
  pass(65);
  EXPECT_EQ(told(), "");
  studio.mood(Mood::Normal, "/ip");
  pass(31);
  EXPECT_EQ(told(), "Game_Travelled Game_FirstOnlyOpenedContinent ");
  EXPECT_EQ(record().noRepeatEvent.size(), 1);
}

// Counters, and what they tell on their way.
TEST_F(AnalyticTest, CountersTellTheirSteps) {
  auto& remembers = record();
  const struct {
    const char* what;
    std::function<void()> happens;
    std::string told;
  } cases[] = {
      {"26 Rounds in a fight",
       [&] {
         for (maxClickCount = 1; maxClickCount <= 26; ++maxClickCount) EventMaxCombo();
       },
       "Game_Combat_MaxClick_1 Game_Combat_MaxClick_3 Game_Combat_MaxClick_5 Game_Combat_MaxClick_10 "
       "Game_Combat_MaxClick_15 Game_Combat_MaxClick_20 Game_Combat_MaxClick_25 "},
      {"a fight of 95 seconds",
       [] {
         for (float second = 0; second <= 95; second += 0.5f) EventDureeCombat(std::floor(second));
       },
       "Game_Combat_Duree_30s Game_Combat_Duree_45s Game_Combat_Duree_1min Game_Combat_Duree_1m30 "},
      {"the tenth glyph, and one more",
       [&] {
         for (remembers.PlayerGlyphe_Total = 9; remembers.PlayerGlyphe_Total <= 11; ++remembers.PlayerGlyphe_Total)
           EventGlypheTotal();
       },
       "Game_Combat_GlypheTotalJoueur_10 "},
      {"a session of three minutes",
       [&] {
         analyticEventsDuree = {};
         remembers.dureeSession = 3;
         for (int frame = 0; frame < 9; ++frame) EventDureeSession();
       },
       "SessionDuree_3min "},
      {"a defeat at the matron's, and behind her",
       [] {
         SendAnalyticDefeat(16, 103);
         SendAnalyticDefeat(16, 104);
         SendAnalyticDefeat(25, 104);
       },
       "StoryDied_022_MatronneTrakas StoryDied_021_ForetKahIsao "},
      {"two days of play",
       [&] {
         for (int time = 0; time < 3; ++time) PlayerLifeTime_Sync();
       },
       "PlayerLifetime_Day_0001 "},
  };
  analyticEventsCombat = {};
  for (auto& one : cases) {
    SCOPED_TRACE(one.what);
    one.happens();
    EXPECT_EQ(told(), one.told);
  }
}

TEST_F(AnalyticTest, TheWayThroughALandIsTold) {
  auto& save = *data->GameSavedEvo->zorariVoroz;
  save.analyticData = nullptr;  // as in a damaged save
  record().noRepeatEvent = nullptr;
  save.analyticData->continentComplete = nullptr;
  auto wishes = [](int stage, bool true_) { GameManager::GetEvoMission(1, stage)->objectifsOK.fill(true_); };
  for (int stage = 10; stage <= 39; ++stage) wishes(stage, stage != 12);
  CheckVostraForContinent(1);
  EXPECT_EQ(told(), "");
  wishes(12, true);
  CheckVostraForContinent(1);
  CheckVostraForContinent(1);
  EXPECT_EQ(told(), "Vostras_FullStory_1_Odane ");
  EXPECT_EQ(record().continentComplete.size(), 1);

  const int stages = DiveZiz::GetScenarioCombats(1, true).result().size();
  for (int stage = 40; stage < stages; ++stage) {
    data->storyBoolContinent.add(Int4(1, stage));
    GameManager::GetEvoMission(1, stage)->isLevelPass = stage < 45;
    EventCombatEpiqueDebloque();
    EventCombatEpiqueDebloqueContinent(1);
  }
  EventCombatEpiqueGagne();
  EXPECT_EQ(told(),
            "CombatEpic_00_Unlocked_1 CombatEpic_01_Unlocked_10 CombatEpic_04_UnlockedFull_1Odane "
            "CombatEpic_Finish_5 ");
}

TEST_F(AnalyticTest, ANewSessionTellsItsDayAndHour) {
  theClock().set(*DateTime::parse("2026-12-27T12:30:00Z"));
  SendEvent(AnalyticEvent::SessionStart, true);
  EXPECT_EQ(told().rfind("SessionStart GameDay_07_Sunday GameHour_", 0), 0u);
}

TEST_F(AnalyticTest, OlderGamesTellWhatTheyHadReached) {
  player::save();
  data->dataProgressionJoueur->summary->nbre_de_parties = 60;
  data->dataProgressionJoueur->summary->nbre_parties_win = 1;
  data->storyVar = 4;
  data->etoiles = 10;
  share(false);
  AnalyticEvent_Patcher_EventAsync();
  OnConsent(false);
  EXPECT_EQ(told(), "");
  share(true);  // Another day he says yes.
  AnalyticEvent_Patcher_EventAsync();
  EXPECT_EQ(told(),
            "CombatTotalJoueur_50 CombatTotalJoueur_25 CombatTotalJoueur_10 Story_002_FinEtape4 "
            "Story_002_FinEtape3 Story_001_FinTuto2emeCombat Story_000_FinTuto1erCombat ");
  record().noRepeatEvent = {};
  AnalyticEvent_Patcher_EventAsync();  // Not before the next version.
  EXPECT_EQ(told(), "");
}

TEST_F(AnalyticTest, ErrorsReachTheStudioOnceAndWithoutThePlayersWords) {
  allowErrors("test exception ZVX");
  allowErrors("ada@selvane.example");
  for (int start = 0; start < 2; ++start) {
    theWorld().load("Scene_Logo");
    theWorld().frame(0);
  }
  std::vector<Zorarivoroz_CrashReporter*> all;
  theWorld().lasting().eachInChildren<Zorarivoroz_CrashReporter>([&](auto& one) { all.push_back(&one); });
  ASSERT_EQ(all.size(), 1u);
  SendEvent(AnalyticEvent::Game_Travelled, true);  // The service is there.
  frames(3);
  auto reports = [] {
    frames(2);
    std::vector<std::string> lines;
    for (auto& one : Analytics::heard())
      if (one.name == "error" && one.listener == Listener::MobileBackend) lines.push_back(one.title);
    return lines;
  };
  share(false);
  guarded("reading a game",
          [] { throw std::runtime_error("no 'Zsélie \n \"7' in /home/ada/saves of ada@selvane.example now"); });
  EXPECT_TRUE(reports().empty()) << "nothing before the consent";
  share(true);
  auto lines = reports();
  ASSERT_EQ(lines.size(), 1u);
  EXPECT_EQ(lines[0].rfind("in reading a game: no ... in ... now", 0), 0u) << lines[0];
  allowErrors("Ada Maria Lovelace");
  allowErrors("a long story");
  guarded("the answer to /users/2f7a-ada/networks",
          [] { throw std::runtime_error("nothing in [/home/Ada Maria Lovelace/saves] today"); });
  guarded("a long story", [] { throw std::runtime_error("x" + replaced(std::string(400, 'e'), "e", "é")); });
  auto more = reports();
  ASSERT_EQ(more.size(), 3u);
  EXPECT_EQ(more[1].rfind("in the answer to: nothing in ... today", 0), 0u) << more[1];
  EXPECT_NO_THROW(nlohmann::json(more[2]).dump()) << "half a letter is none";

  all[0]->debugMode = true;
  frames(200);
  lines = reports();
  ASSERT_EQ(lines.size(), 4u) << "one that comes every second is told once";
  EXPECT_NE(lines[3].find("test exception ZVX please ignore"), lines[3].npos);

  all[0]->updatesBeforeException = 0;
  int raised = 0;
  for (int frame = 0; frame < 123; ++frame) try {
      all[0]->onFrame();
    } catch (const std::runtime_error&) {
      EXPECT_EQ(frame, 61 * raised++);
    }
  EXPECT_EQ(raised, 3);
}

TEST_F(AnalyticTest, ThePushServiceKnowsWhoPlaysNow) {
  auto& infos = *QworldServer_Manager::instance->qwUserInfos;
  infos.uuidQWUser = "one";
  infos.email = "one@selvane.example";
  LoadingManager::OnLoadScene(QData_Enum::SceneLoad::Continent);
  SendEvent(AnalyticEvent::Story_007_battu_Ngarba, true);
  EXPECT_EQ(PushService::user().id, "user_one");
  EXPECT_EQ(PushService::user().email, "one@selvane.example");
  EXPECT_EQ(PushService::user().tags.at("ngarba-ok"), "oui");
  infos.uuidQWUser = "two";
  infos.email = "";
  LoadingManager::OnLoadScene(QData_Enum::SceneLoad::Continent);
  EXPECT_EQ(PushService::user().id, "user_two");
  EXPECT_TRUE(PushService::user().tags.empty() && PushService::user().email.empty());
  share(false);
  infos.uuidQWUser = "three";
  LoadingManager::OnLoadScene(QData_Enum::SceneLoad::Continent);
  EXPECT_FALSE(PushService::hasUser()) << "neither the one before nor who hasn't agreed";
}

}  // namespace
