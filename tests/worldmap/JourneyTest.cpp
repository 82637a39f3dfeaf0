// Explorers, the ferry, and what stars open: all of it on the real map.
#include "Testing.h"
#include "account/Phone.h"
#include "core/DiveZiz.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Continent.h"
#include "engine/input/Input.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QNotificationAndAlert_Manager.h"
#include "liveops/QNotificationAndAlert_UINewItem_UIWin.h"
#include "liveops/QPromo_SelvaneVerse_UIWin.h"
#include "platform/Notifications.h"
#include "save/Player.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_Confirmation_ModalWin.h"
#include "worldmap/Comp_Etape.h"
#include "worldmap/QExploration_Data.h"
#include "worldmap/QExploration_Manager.h"
#include "worldmap/QExploration_WidgetExploHero.h"
#include "worldmap/QExploration_WinExploration.h"
#include "worldmap/QExploration_WinHeroEnExploration.h"
#include "worldmap/QExploration_WinPopUpMissionReussi.h"
#include "worldmap/UI_WinContinent.h"
#include "worldmap/UI_WinListContinents.h"

using GameManager::data;
using Back = QExploration_WinPopUpMissionReussi;

namespace {

struct JourneyTest : testing::Test {
  JourneyTest() {
    player::start();
    begin();
  }

  void begin() {
    DiveZiz::loadingDataOK = true;
    GameManager::dataExplorationEvo = DiveZiz::GetAPTimeExplorationsEvo(false).result();
  }
  void arrive() {
    theWorld().load("Scene_Continent");
    LoadingManager::CurrentScene = QData_Enum::SceneLoad::Continent;
    pass(2);
  }
  void win(int stages) {
    for (int id = 10; id < 10 + stages; ++id) player::winStage(id);
  }
  // The player's watch goes on, the game is closed meanwhile.
  static void later(int seconds) { theClock().set(DateTime::ofUnix(theClock().unixSeconds() + seconds)); }

  // Closes whatever opens, and counts the heroes who come home with a bag.
  int welcome(double seconds) {
    int home = 0;
    for (double end = theClock().realNow() + seconds; theClock().realNow() < end; pass(0.25)) {
      if (auto bag = QCore_UIManager::GetOpenedModalOfType<Back>()) {
        ++home;
        bag->ok_button->click();
      } else if (QCore_UIManager::IsWindowOpened()) {
        QCore_UIManager::NavigationBack({}, true);
      }
    }
    return home;
  }
  static int finds() {
    auto all = QExploration_Manager::CheckExplorationPossible(1);
    return all.glyphs + all.stages;
  }
};

}  // namespace

TEST_F(JourneyTest, HeroesComeHomeOnceWithWhatTheyFound) {
  win(10);
  arrive();
  welcome(20);
  int before = finds();

  // Sent by touching the list.
  QCore_UIManager::OpenWindow<QExploration_WinExploration>();
  frames(3);
  auto rows = theWorld().findAll<QExploration_WidgetExploHero>(false);
  ASSERT_EQ(rows.size(), 4u);
  Vec2 send = rows[1]->btn_widgetBtn->object().worldBox().centre();  // "Yes" comes up there.
  for (int i = 0; i < 3; ++i) theInput().press(send), frames(3), theInput().release(), pass(0.35);
  EXPECT_FALSE(QExploration_Manager::IsHeroExploring(1)) << "there is a question first, and haste doesn't answer it";
  auto question = QCore_UIManager::GetOpenedModalOfType<QNotification_Confirmation_ModalWin>();
  EXPECT_EQ(question->avatar->picture, rows[1]->img_heroIcon->picture) << "it shows who goes";
  question->btnYes->click();
  frames(3);
  EXPECT_TRUE(QExploration_Manager::IsHeroExploring(1));
  EXPECT_FALSE(QExploration_Manager::SendHeroExploration(data->heroesData[1], 1)) << "nobody goes twice";
  EXPECT_NEAR(QExploration_Manager::GetRemainingExploTime(1), GameManager::Exploration_GetDuree(data->heroesData[1]),
              2);
  QCore_UIManager::CloseAll();

  // The clock is set back by a week, the game ends, and the time passes.
  float whole = QExploration_Manager::GetRemainingExploTime(1);
  later(-7 * 86400);
  EXPECT_LE(QExploration_Manager::GetRemainingExploTime(1), whole + 2);
  player::save();
  ASSERT_TRUE(player::restart());
  begin();
  EXPECT_TRUE(QExploration_Manager::IsHeroExploring(1));
  later(static_cast<int>(whole) + 60);
  arrive();
  while (QExploration_Manager::IsHeroExploring(1)) pass(0.1);
  frames(3);
  ASSERT_TRUE(player::restart());
  begin();
  EXPECT_EQ(finds(), before + 1) << "it is on the disk before anybody looks into the bag";
  arrive();
  EXPECT_EQ(welcome(30), 1);
  EXPECT_FALSE(QExploration_Manager::IsHeroExploring(1));
  EXPECT_EQ(finds(), before + 1);
  EXPECT_EQ(welcome(20), 0);
  ASSERT_TRUE(player::restart());
  begin();
  EXPECT_FALSE(QExploration_Manager::IsHeroExploring(1)) << "the program's death brings no other find";
  EXPECT_EQ(finds(), before + 1);

  // A bag that nobody looked into waits in the save.
  auto bag = make<QExploration_SacVoyageData>();
  bag->IdHero = 0, bag->IdContinent = 1;
  data->GameSavedEvo->gameEvo->bagagesVoyage.add(bag);
  player::save();
  player::restart();
  begin();
  arrive();
  EXPECT_EQ(welcome(20), 1);
}

TEST_F(JourneyTest, CallingAHeroHomeCostsOnlyWhatHeBrings) {
  win(10);
  arrive();
  welcome(20);
  auto hero = data->heroesData[0];
  auto call = [&] {
    QExploration_Manager::SendHeroExploration(hero, 1);
    QCore_UIManager::OpenModal<QExploration_WinHeroEnExploration>({hero});
    frames(3);
    QCore_UIManager::GetOpenedModalOfType<QExploration_WinHeroEnExploration>()->btn_finirViteEtSeSoigner->click();
    frames(3);
  };
  GameManager::RetirerScore(GameManager::GetFullAp());
  allowErrors("QCurrencies_NoEnergy_ModalWin");
  call();
  EXPECT_TRUE(QExploration_Manager::IsHeroExploring(0)) << "not for nothing";
  QCore_UIManager::CloseAll();
  pass(1);
  QExploration_Manager::FinirViteExploration(0, 1);

  GameManager::ScoreUpdate(100000, true);
  int price = GameManager::Exploration_GetAPCost(hero), before = GameManager::GetFullAp();
  call();
  EXPECT_FALSE(QExploration_Manager::IsHeroExploring(0));
  EXPECT_EQ(GameManager::GetFullAp(), before - price);
  EXPECT_EQ(welcome(10), 1);
  QExploration_Manager::RemindOfReturn();
  EXPECT_TRUE(Notifications::scheduled().empty()) << "who is here isn't announced";

  // Nothing is left to find.
  for (auto& glyph : DiveZiz::GetGlyphes(true).result())
    if (!data->glyphesDecouvert.contains(glyph->id)) data->glyphesDecouvert.add(glyph->id);
  for (int id = 40; id < 52; ++id) data->storyBoolContinent.add({1, id});
  before = GameManager::GetFullAp();
  call();
  EXPECT_FALSE(QExploration_Manager::IsHeroExploring(0));
  EXPECT_EQ(GameManager::GetFullAp(), before);
}

TEST_F(JourneyTest, WhoIsFetchedBringsNothingButLeavesNoReminder) {
  using Explorers = QExploration_Manager;
  auto hero = data->heroesData[0];
  hero->imageExploration = Picture("map/feast");
  arrive();
  ASSERT_TRUE(Explorers::SendHeroExploration(hero, 1));
  EXPECT_FALSE(Notifications::scheduled().empty());
  QCore_UIManager::OpenModal<QExploration_WinHeroEnExploration>({hero});
  auto window = QCore_UIManager::GetOpenedModalOfType<QExploration_WinHeroEnExploration>();
  EXPECT_EQ(window->img_HeroExplo->picture.name(), "map/feast");
  int before = finds();
  window->btn_rappeler->click();
  frames(3);
  QCore_UIManager::GetOpenedModalOfType<QNotification_Confirmation_ModalWin>()->btnYes->click();
  frames(3);
  EXPECT_FALSE(Explorers::IsHeroExploring(0));
  EXPECT_FALSE(Explorers::RetrieveHeroFromExploration(0));
  EXPECT_TRUE(Notifications::scheduled().empty());
  EXPECT_EQ(finds(), before);

  auto bag = make<QExploration_SacVoyageData>();
  bag->IdHero = 1;
  EXPECT_FALSE(Explorers::IsExplorationFinnished(1));
  data->GameSavedEvo->gameEvo->bagagesVoyage.add(bag);
  EXPECT_TRUE(Explorers::IsExplorationFinnished(1));
  EXPECT_EQ(Explorers::GetHeroSacDeVoyage(1), bag);
  EXPECT_FALSE(Explorers::GetHeroSacDeVoyage(1));
}

TEST_F(JourneyTest, ExplorersFindNoStageThatIsFarTooHard) {
  data->etoiles = 13;
  data->storyVar = 10;
  for (auto& glyph : DiveZiz::GetGlyphes(true).result()) data->glyphesDecouvert.add(glyph->id);
  auto left = [] { return QExploration_Manager::CheckExplorationPossible(1).left(); };
  auto found = [&] {
    QExploration_Manager::SendHeroExploration(data->heroesData[0], 1);
    EXPECT_FALSE(left()) << "nobody else goes for nothing";
    return QExploration_Manager::FinirViteExploration(0, 1)->etapesTrouvees.size();
  };
  EXPECT_FALSE(left());
  EXPECT_EQ(found(), 0);
  data->etoiles = 14;
  EXPECT_TRUE(left());
  EXPECT_EQ(found(), 1);
  EXPECT_EQ(data->storyBoolContinent[0], Int4(1, 40));
  EXPECT_FALSE(left());
  data->etoiles = 126;
  EXPECT_FALSE(QExploration_Manager::CheckExplorationPossible(2).left()) << "he has just come to that land's ferry";

  // One treat for two lands.
  data->glyphesDecouvert.remove(17);
  EXPECT_TRUE(QExploration_Manager::CheckExplorationPossible(2).left());
  QExploration_Manager::SendHeroExploration(data->heroesData[0], 1);
  EXPECT_FALSE(QExploration_Manager::CheckExplorationPossible(2).left()) << "who is out in the first may bring it";
}

namespace {

struct Walks {
  int all = 0, empty = 0;
};

// Through both lands, with so many heroes out whenever there is something to find. What the player wins meanwhile, in
// ten stages, opens more by itself.
Walks exploreBothLands(int heroes, float starsOfAStage) {
  constexpr int stagesInAWalk = 10;
  Walks walks;
  std::map<int, std::pair<int, int>> away;  // By hero: how many stages are won when he is back, and his land.
  std::set<std::pair<int, int>> played;     // Land and stage, beside the road.
  int won = 0, road = 0;
  data->storyVar = 0;
  data->glyphesUnlock = data->glyphesDecouvert = {};
  data->storyBoolContinent = {};
  data->GameSavedEvo->payments->recompense_pending = data->GameSavedEvo->payments->recompense_log = {};
  for (int land : {1, 2}) {
    data->continentActu = land;
    auto stages = DiveZiz::GetScenarioCombats(land, true).result();
    for (auto& stage : stages) road += stage->numeroEtape > 0 && stage->tipe != QData_Enum::TipeCombat::Hardcore;
    while (true) {
      data->etoiles = static_cast<int>(static_cast<float>(won) * starsOfAStage);
      QNotificationAndAlert_Manager::CheckAll(land);
      QLootingSystem_RewardManager::CollectAllPendingRewards();
      std::erase_if(away, [&](auto& one) {
        auto [hero, walk] = one;
        if (walk.first > won) return false;
        auto bag = QExploration_Manager::FinirViteExploration(hero, walk.second);
        ++walks.all;
        walks.empty += bag->glyphesTrouvees.empty() && bag->etapesTrouvees.empty();
        return true;
      });
      constexpr int firstExplorations = 10;
      for (int hero = 0; hero < heroes && data->storyVar >= firstExplorations; ++hero)
        if (!away.count(hero) && QExploration_Manager::CheckExplorationPossible(land).left()) {
          QExploration_Manager::SendHeroExploration(data->heroesData[hero], land);
          away[hero] = {won + stagesInAWalk, land};
        }
      bool beside = stages.find([&](auto& stage) {
        return data->storyBoolContinent.contains(Int4(land, stage->id)) && played.insert({land, stage->id}).second;
      });
      if (!beside && data->storyVar == road) break;
      data->storyVar += !beside;
      ++won;
    }
  }
  return walks;
}

}  // namespace

TEST_F(JourneyTest, ExplorersSeldomComeHomeEmpty) {
  for (int heroes : {1, 4})
    for (float stars : {1.6f, 2.5f}) {
      auto [all, empty] = exploreBothLands(heroes, stars);
      EXPECT_GT(all, 10);
      EXPECT_LE(empty * 10, all) << "of " << all << " walks, with " << heroes << " heroes and " << stars << " stars";
    }
}

TEST_F(JourneyTest, OtherLandsSleepAndNoFerryLeaves) {
  int sleeper = 1;
  while (DiveZiz::GetScenarioCombats(sleeper, true).result() != nullptr) ++sleeper;
  win(12);
  data->unlocksContinents.add(sleeper);
  data->unlocksNewContinents.add(sleeper);
  data->unlocksNewHeros.add(2);
  arrive();
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType("UI_WinHeroDebloquer")) << "Ngarba is awake";
  EXPECT_TRUE(data->unlocksNewHeros.empty());
  QCore_UIManager::CloseAll();
  EXPECT_FALSE(QCore_UIManager::GetOpenedModalOfType("UI_WinPopUpNewContinent")) << "it still sleeps";
  welcome(60);
  QCore_UIManager::OpenWindow<UI_WinListContinents>();
  frames(3);
  auto list = QCore_UIManager::GetOpenedWindowOfType<UI_WinListContinents>();
  ASSERT_TRUE(list);
  EXPECT_EQ(list->awake->children().size(), 1u);
  EXPECT_EQ(list->asleep->children().size(), 5u);
  EXPECT_TRUE(data->unlocksNewContinents.contains(sleeper)) << "news for the day it wakes";
  list->GetApExigerToTrave(sleeper);
  frames(3);
  EXPECT_FALSE(QCore_UIManager::IsModalOpened());
}

TEST_F(JourneyTest, FerryTakesItsFareAndTheMapShowsTheNextThing) {
  win(12);
  GameManager::UnlockContinent(2);
  arrive();
  welcome(60);
  auto travel = [&](int to) {
    QCore_UIManager::OpenWindow<UI_WinListContinents>();
    frames(3);
    QCore_UIManager::GetOpenedWindowOfType<UI_WinListContinents>()->GetApExigerToTrave(to);
    frames(3);
    QCore_UIManager::GetOpenedModalOfType<QNotification_Confirmation_ModalWin>()->btnYes->click();
    frames(3);
    pass(3.5);
    QCore_UIManager::CloseAll();
    pass(2);
  };
  allowErrors("QCurrencies_NoEnergy_ModalWin");
  GameManager::RetirerScore(GameManager::GetFullAp());
  GameManager::ScoreUpdate(14999, true);
  travel(2);
  EXPECT_EQ(data->continentActu, 1) << "no fare, no ferry";
  EXPECT_EQ(GameManager::GetFullAp(), 14999);

  GameManager::ScoreUpdate(15001, true);
  QExploration_Manager::SendHeroExploration(data->heroesData[1], 1);
  travel(2);
  EXPECT_EQ(data->continentActu, 2);
  EXPECT_EQ(GameManager::GetFullAp(), 15000);
  later(86400);
  EXPECT_EQ(welcome(20), 0) << "his bag is for the land that he explored";
  EXPECT_FALSE(QExploration_Manager::IsHeroExploring(1));
  travel(1);
  EXPECT_EQ(data->continentActu, 1);
  Vec2 next = UI_WinContinent::GetKnoobEtape(22)->object().worldPosition();
  EXPECT_TRUE(Camera::main()->view().contains(next)) << "the camera goes there, too";
  EXPECT_NEAR(Camera::main()->object().worldPosition().y, next.y, 2.1);
  EXPECT_EQ(welcome(20), 1);
}

TEST_F(JourneyTest, StarsOpenEpicStagesGlyphsAndSkillsOnce) {
  win(19);
  data->etoiles = 26;
  arrive();
  EXPECT_TRUE(data->storyBoolContinent.contains(Int4(1, 40)));
  EXPECT_TRUE(data->storyBoolContinent.contains(Int4(1, 41)));
  EXPECT_FALSE(data->storyBoolContinent.contains(Int4(1, 42))) << "its step of the story is still to come";
  auto& rewards = data->GameSavedEvo->payments->recompense_pending;
  auto count = [&](QData_Enum::RewardType kind) {
    int all = 0;
    for (auto& one : rewards) all += one->code == +kind;
    return all;
  };
  EXPECT_EQ(count(QData_Enum::RewardType::Stage), 2);
  EXPECT_GE(count(QData_Enum::RewardType::Legacy), 2) << "at 9, 11, 16, 19 and 25 stars";
  EXPECT_GE(count(QData_Enum::RewardType::Consumable), 5);

  // At the next calm moment the newest of each kind is told of, and an offer comes another time.
  QCore_UIManager::RegisterWinForAutoShowSequence<QPromo_SelvaneVerse_UIWin>(
      QData_Enum::UIAutoShowSequenceType::Opportunities);
  QCore_UIManager::RunAutoShowSequence();
  std::string told;
  for (int i = 0; i < 200; ++i, pass(0.25))
    if (QCore_UIManager::IsWindowOpened()) {
      EXPECT_FALSE(QCore_UIManager::GetOpenedWindowOfType<QPromo_SelvaneVerse_UIWin>());
      if (auto news = QCore_UIManager::GetOpenedWindowOfType<QNotificationAndAlert_UINewItem_UIWin>())
        told += news->title->text + " " + news->others->text + ", ";
      QCore_UIManager::NavigationBack({}, true);
    }
  std::string skills = std::to_string(count(QData_Enum::RewardType::Legacy) - 1);
  EXPECT_EQ(told, "New skill +" + skills + " more, New stage +1 more, ");
  EXPECT_TRUE(QCore_UIManager::AutoShowWaits());
  int all = rewards.size() + data->GameSavedEvo->payments->recompense_log.size();
  EXPECT_FALSE(rewards.find([](auto& one) { return one->w == 1; })) << "the player has seen them";
  arrive();
  EXPECT_EQ(rewards.size() + data->GameSavedEvo->payments->recompense_log.size(), all) << "once";
}

// The phone closes the game while the first of several windows is open.
TEST_F(JourneyTest, NewsThatNobodyHasSeenComeAgain) {
  win(19);
  data->etoiles = 36;
  using NewThing = QNotificationAndAlert_UINewItem_UIWin;
  auto look = [&](int most) {
    arrive();
    QCore_UIManager::CloseAll();
    QCore_UIManager::RunAutoShowSequence();
    std::string told;
    for (int i = 0, windows = 0; i < 200 && windows < most; ++i, pass(0.25)) {
      if (!QCore_UIManager::IsWindowOpened()) continue;
      if (auto news = QCore_UIManager::GetOpenedWindowOfType<NewThing>()) told += news->title->text + ", ", ++windows;
      QCore_UIManager::NavigationBack({}, true);
    }
    return told;
  };
  EXPECT_EQ(look(1), "New skill, ");
  frames(3);
  player::restart();
  begin();
  EXPECT_EQ(look(100), "New stage, ");
  player::restart();
  begin();
  EXPECT_EQ(look(100), "") << "once";
}

// A new stage is shown last, and then nothing opens before the player touches the map. Who is away can't try his new
// skills: they are told when he is home.
TEST_F(JourneyTest, WhoWantsToSeeANewStageHasTheMapToHimself) {
  using NewThing = QNotificationAndAlert_UINewItem_UIWin;
  win(19);
  data->etoiles = 26;
  for (int id : {0, 1}) QExploration_Manager::SendHeroExploration(data->heroesData[id], 1);
  arrive();
  QCore_UIManager::CloseAll();
  QCore_UIManager::RunAutoShowSequence();
  EXPECT_TRUE(phone::until([] { return bool(QCore_UIManager::GetOpenedWindowOfType<NewThing>()); }));
  auto news = QCore_UIManager::GetOpenedWindowOfType<NewThing>();
  EXPECT_EQ(news->title->text, "New stage");
  news->btnAction->click();
  auto stage = [] { return bool(QCore_UIManager::GetOpenedWindowOfType("QWorldMap_FocusOnStageWindow")); };
  EXPECT_FALSE(stage()) << "his treats come before";
  EXPECT_TRUE(phone::until([&] {
    if (!stage() && QCore_UIManager::IsWindowOpened()) QCore_UIManager::NavigationBack({}, true);
    return stage();
  }));
  auto bag = make<QExploration_SacVoyageData>();
  bag->IdHero = 2, bag->IdContinent = 1;
  data->GameSavedEvo->gameEvo->bagagesVoyage.add(bag);
  pass(5);
  for (int i = 0; i < 40; ++i, pass(0.25)) ASSERT_FALSE(QCore_UIManager::UIOpenned());
  theInput().press({360, 640}), frames(2), theInput().release();
  EXPECT_EQ(welcome(10), 1);
}

TEST_F(JourneyTest, CameraShowsAStageAndComesBack) {
  win(5);
  arrive();
  welcome(20);
  auto look = [](int stage) {
    return QCore_UIManager::OpenWindow("QWorldMap_FocusOnStageWindow", {stage, nullptr, 4.f, 0.65f, true, 0.75f});
  };
  allowErrors("Could'nt Open");
  EXPECT_FALSE(look(7)) << "developers' stages are on no map";
  Vec3 before = Camera::main()->object().worldPosition();
  data->storyBoolContinent.add(Int4(1, 44));
  EXPECT_TRUE(look(44));
  pass(0.8);
  EXPECT_EQ(GameManager::GetEvoMission(1, 44)->animPlay, 2) << "it wakes up while he looks";
  pass(0.4);
  EXPECT_NEAR(Camera::main()->object().worldPosition().y,
              UI_WinContinent::GetKnoobEtape(44)->object().worldPosition().y, 0.1);
  EXPECT_NEAR(Camera::main()->orthographicSize, 4, 0.1);
  pass(2);
  EXPECT_LT((Camera::main()->object().worldPosition() - before).length(), 0.1f);
  EXPECT_FALSE(QCore_UIManager::IsWindowOpened());
}
