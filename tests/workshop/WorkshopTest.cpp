#include "workshop/Workshop.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "Boot.h"
#include "account/Phone.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "combat/Comp_Heros.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat_screens/older/UI_WinDefaiteContinuer.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Score.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "engine/draw/Camera.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "liveops/QComp_MissionTavrinManager.h"
#include "liveops/UI_WinPubMissionTavrin.h"
#include "liveops/Zorarivoroz_AnnonceManager.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/QComp_ScreenshotButton.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/UI_DropdownItem.h"
#include "studio/Database.h"
#include "workshop/CombatSimulatorManager.h"
#include "workshop/DashToAnim.h"
#include "workshop/FPSDisplay.h"
#include "workshop/TestIrwell_ScenePuzzle.h"
#include "workshop/TestPanZoom.h"
#include "workshop/TestShop.h"
#include "workshop/UI_WinDebugInCombat.h"
#include "workshop/UI_WinSaveInGame.h"

namespace {

using QData_Enum::StatsValName;

// A player's phone, and beside it the workshop with a copy of his game.
struct WorkshopTest : testing::Test {
  std::string player = Folders::home();
  std::optional<Studio> studio;

  WorkshopTest() {
    player::start();
    player::winStage(10);
    player::save();
    Files::write(player + "/running", "");
    theWorld().clear();
    EXPECT_TRUE(Workshop::findSettings());
    Folders::home(player + "-workshop");
    Workshop::copyGame(player, player + "-studio");
    studio.emplace();
    boot();
    phone::start();
  }
  ~WorkshopTest() override {
    studio.reset();
    Files::remove(player);
    Zorarivoroz_AccountManager::forgetServers();
    Settings::readFile(Folders::game() + "/assets/settings.json");
    DiveZiz::SwitchDebugs(false);
  }

  static std::map<std::string, std::string> filesOf(const std::string& folder) {
    std::map<std::string, std::string> all;
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder))
      if (entry.is_regular_file()) all[entry.path()] = Files::read(entry.path()).value_or("unreadable");
    return all;
  }

  static std::vector<Ref<Button>> buttons() {
    std::vector<Ref<Button>> all;
    auto* bench = theWorld().scene().inChildren<Bench>();
    if (bench)
      bench->object().eachInChildren<Button>([&](Button& one) {
        if (!one.object().get<UI_DropdownItem>()) all.push_back(&one);
      });
    return all;
  }

  static CombatSimulatorManager& simulator() {
    Workshop::open("simulator");
    auto& made = *theWorld().find<CombatSimulatorManager>();
    EXPECT_TRUE(phone::until([&] { return !made.loadingHero() && made.enemyReady(); }, 10));
    rest(made);
    return made;
  }
  // Until both could strike again.
  static void rest(CombatSimulatorManager& fight) {
    EXPECT_TRUE(phone::until([&] {
      return fight.enemyReady() && fight.hero()->PlayingAnimation().is("Stance") &&
             fight.enemy()->PlayingAnimation().is("Stance");
    }));
  }
  static int life(const QData_Warrior& who) { return who.statsval[+StatsValName::HP]; }
};

}  // namespace

TEST_F(WorkshopTest, OpensEverySceneAndPressesEachButton) {
  auto before = filesOf(player);
  EXPECT_GT(before.size(), 1);
  for (auto& scene : Workshop::scenes()) {
    SCOPED_TRACE(scene.name);
    Workshop::open(scene.name);
    pass(4);
    std::size_t count = buttons().size(), pressed = 0;
    for (std::size_t i = 0; i < count; ++i) {
      auto all = buttons();
      if (i >= all.size()) break;
      SCOPED_TRACE(all[i]->object().name);
      if (!all[i]->interactable) continue;
      all[i]->click();
      ++pressed;
      pass(0.7);
      while (phone::answerPopUp()) frames(2);
      QCore_UIManager::CloseAll();
      frames(2);
      if (theWorld().scene().name != scene.ground) Workshop::open(scene.name), pass(4);
    }
    EXPECT_TRUE(pressed > 0 || scene.driver == std::string("Comp_TestCombat"));
  }
  player::save();
  theWorld().load("Scene_Titre");
  frames(2);
  EXPECT_EQ(filesOf(player), before) << "the player's own game";
  EXPECT_EQ(Workshop::answerTo("shop"), "");
  EXPECT_TRUE(Workshop::answerTo("bakery").starts_with("There is no scene bakery."));
}

TEST_F(WorkshopTest, TheStudioTellsItsNewsAndTheMascotCarriesAMission) {
  namespace Feed = Zorarivoroz_AnnonceManager;
  constexpr auto all = QData_Annonce::Status::None;
  auto press = [](const char* name) {
    for (auto& one : buttons())
      if (one->object().name == name) one->click();
  };
  Workshop::open("news");
  pass(1);
  press("Ask the studio");
  EXPECT_TRUE(
      phone::until([] { return Feed::GetCount<QData_Mission>(all) > 0 && Feed::GetCount<QData_Annonce>(all) > 0; }));
  EXPECT_EQ(Feed::GetCount<QData_Annonce>(all), 2);
  EXPECT_EQ(Feed::GetAll<QData_Annonce>(all)[0]->title, "The ferry sails");
  int missions = GameManager::data->etoiles < 3 ? 1 : 2;
  EXPECT_EQ(Feed::GetCount<QData_Mission>(all), missions);
  press("Which are open?");
  frames(5);
  press("He takes one");
  EXPECT_EQ(GameManager::data->pileMissionsTavrin_activer.size(), missions - 1);
  // He still carries it when the next scene begins.
  Workshop::open("news");
  pass(1);
  auto* board = theWorld().find<QComp_MissionTavrinManager>();
  ASSERT_TRUE(board && board->go_Vedov->active());
  board->btn_Vedov->click();
  frames(2);
  EXPECT_NE(UI_WinPubMissionTavrin::Instance()->txt_pubInfos->text.find("All in pictures"), std::string::npos);
}

TEST_F(WorkshopTest, SimulatorPitsAnyHeroAgainstAnyFoe) {
  auto& fight = simulator();
  for (auto [hero, foe] : {std::pair(0, 1), std::pair(3, 5), std::pair(1, 22)}) {
    SCOPED_TRACE(hero);
    fight.SelectPlayer(hero);
    ASSERT_TRUE(phone::until([&] { return !fight.loadingHero(); }, 5));
    fight.SelectEnemy(foe);
    rest(fight);
    auto& mine = *GameManager::data->heroActuelData;
    EXPECT_EQ(mine.id, hero);
    mine.statsval[+StatsValName::Defense] = 0;
    auto his = fight.enemy()->dataWarrior;
    EXPECT_EQ(his->id, foe);

    int whole = his->statsval[+StatsValName::HP] = his->statsval[+StatsValName::HPMax] = 1000000;
    fight.PlayerAttack();
    EXPECT_TRUE(phone::until([&] { return life(*his) < whole; }, 6));
    rest(fight);
    whole = life(mine);
    fight.EnemyAttack();
    EXPECT_TRUE(phone::until([&] { return life(mine) < whole; }, 6));
    rest(fight);
  }
  fight.EnemyMove(2);
  EXPECT_TRUE(phone::until([&] { return QCombat_Manager::wpList[2]->occupied(); }, 6));
  pass(3);
  EXPECT_TRUE(QCombat_Manager::wpList[2]->occupied()) << "he stays where he was sent";
}

TEST_F(WorkshopTest, FoeHasEverySkillAndComesBack) {
  auto& fight = simulator();
  auto his = fight.enemy()->dataWarrior;
  int whole = life(*GameManager::data->heroActuelData);
  fight.LaunchSkillEnemy(4);  // a hero's: this body doesn't know its movement
  EXPECT_TRUE(phone::until([&] { return life(*GameManager::data->heroActuelData) < whole; }, 6));
  his->statsval[+StatsValName::HP] = 0;
  his->mort = true;
  EXPECT_TRUE(
      phone::until([&] { return fight.enemy() && fight.enemy()->dataWarrior != his && fight.enemyReady(); }, 15));
}

TEST_F(WorkshopTest, FightsAtOnceAndTellsWhoFights) {
  Workshop::open("fight", {"idScenarioCombat=13", "heros=1", "lvForce=5", "lvCombo=99"});
  ASSERT_TRUE(phone::until([] { return QCombat_Manager::gameStart && QCombat_Manager::wpList[0]->occupied(); }, 20));
  auto& hero = *GameManager::data->heroActuelData;
  EXPECT_EQ(hero.id, 1);
  EXPECT_EQ(hero.statsLevel[+StatsValName::Force], 5);
  EXPECT_EQ(hero.comboLv, hero.comboLvMax);
  EXPECT_EQ(GameManager::scenCombatActuel->id, 13);

  auto& window = *theWorld().find<UI_WinDebugInCombat>();
  DiveZiz::Logs = true;
  theWorld().find<QComp_ScreenshotButton>()->Trigger->click();
  frames(2);
  ASSERT_TRUE(window.isOpen());
  EXPECT_TRUE(window.compHero->txt_Fighter->text.starts_with("Hero 1\nId: 1\n"));
  EXPECT_TRUE(window.compEnemies[0]->object().active());
  EXPECT_TRUE(window.compEnemies[0]->txt_Fighter->text.starts_with("Enemi 0\n"));
  window.Open();
  EXPECT_FALSE(window.isOpen());
}

TEST_F(WorkshopTest, ShowsTheOlderDefeatOverAFight) {
  Workshop::open("fight");
  ASSERT_TRUE(phone::until([] { return QCombat_Manager::gameStart && QCombat_Manager::wpList[0]->occupied(); }, 20));
  for (auto& hero : GameManager::data->heroesData) hero->isUnlock = true;
  auto& hero = GameManager::data->heroActuelData;
  hero->SoigneTout(true);
  theWorld().find<UI_WinDebugInCombat>()->btnDefeat->click();
  auto shown = [] {
    auto* window = theWorld().find<UI_WinDefaiteContinuer>();
    return window && window->object().active();
  };
  ASSERT_TRUE(phone::until(shown, 20));
  auto& window = *theWorld().find<UI_WinDefaiteContinuer>();
  frames(2);
  window.btn_ChangeHero->click();
  pass(0.5);
  EXPECT_FALSE(window.btn_ReplayWithCharacter->interactable) << "he sleeps";
  window.btn_HeroNavRight->click();
  pass(0.5);
  EXPECT_TRUE(window.btn_ReplayWithCharacter->interactable) << "another one doesn't";

  GameManager::ScoreUpdate(5000, true);
  window.Btnfx_Revive(window.finalreviveCost);
  EXPECT_FALSE(shown() || hero->mort || QCombat_Manager::combatEnd);
  EXPECT_EQ(GameManager::GetFullAp(), 0);
}

TEST_F(WorkshopTest, FightsTurnByTurn) {
  Workshop::open("sandbox");
  ASSERT_TRUE(phone::until([] { return QCombat_Manager::gameStart && QCombat_Manager::wpList[0]->occupied(); }, 20));
  auto press = [](const char* name) {
    for (auto& one : buttons())
      if (one->object().name == name) one->click();
  };
  press("Turns");
  auto& hero = *GameManager::data->heroActuelData;
  Ref<Comp_Warrior> foe = QCombat_Manager::wpList[0]->occupant;
  foe->dataWarrior->statsval[+StatsValName::HP] = foe->dataWarrior->statsval[+StatsValName::HPMax] = 1000000;
  int mine = life(hero), his = life(*foe->dataWarrior);
  press("Strike");
  pass(12);
  EXPECT_EQ(life(hero), mine) << "nobody strikes before he is told to";
  EXPECT_EQ(life(*foe->dataWarrior), his) << "nothing was charged";
  hero.ChargeCombo(100000);
  press("Strike");
  EXPECT_TRUE(phone::until([&] { return life(*foe->dataWarrior) < his && !hero.comboDispo; }));
  auto held = [] { return QCombat_Manager::CheckStatisEffect(QData_Enum::TypeEtatStaticCombat::Enemy_No_Attack); };
  EXPECT_TRUE(phone::until([&] { return !held(); })) << "foes may answer";
  EXPECT_TRUE(phone::until([&] { return life(hero) < mine || held(); }));
  EXPECT_LT(life(hero), mine) << "and do";
  EXPECT_TRUE(phone::until(held)) << "and wait again";
}

TEST_F(WorkshopTest, ChoosesAFightByWordsAndHealsIntoANewOne) {
  using QCombat_Manager::listeDataWarrior;
  auto begins = [] {
    return phone::until([] { return QCombat_Manager::gameStart && QCombat_Manager::wpList[0]->occupied(); }, 20);
  };
  Workshop::open("sandbox", {"herosPartie=1", "listeDataWarrior=5,7,1", "checkpointVaguesWarrior=1,3", "answer=0.5"});
  ASSERT_TRUE(begins());
  auto& hero = GameManager::data->heroActuelData;
  EXPECT_EQ(hero->id, 1);
  EXPECT_EQ(listeDataWarrior.items(), (std::vector{5, 7, 1}));
  EXPECT_EQ(QCombat_Manager::compWarrios.size(), 1) << "the others wait for the second wave";

  auto heal = [] {
    for (auto& one : buttons())
      if (one->object().name == "Heal") return one->click();
  };
  hero->statsval[+StatsValName::HP] = 1;
  Ref<Object> scene = theWorld().find<Bench>()->object();
  heal();
  frames(5);
  EXPECT_TRUE(scene) << "the same fight goes on";
  EXPECT_EQ(life(*hero), hero->statsval[+StatsValName::HPMax]);
  hero->mort = true;
  GameManager::data->scoreCombat = 1005;
  QCore_UIManager::OpenWindow("UI_WinPause");
  heal();
  frames(5);
  EXPECT_FALSE(scene) << "who sleeps needs a new one";
  EXPECT_FALSE(QCore_UIManager::UIOpenned());
  ASSERT_TRUE(begins());
  EXPECT_FALSE(hero->mort);
  EXPECT_LT(GameManager::data->scoreCombat, 1005) << "its points are its own";
  EXPECT_EQ(listeDataWarrior.items(), (std::vector{5, 7, 1}));
}

TEST_F(WorkshopTest, TheBoardPlaysWithoutAFight) {
  auto skill = DiveZiz::GetSkill(4, false).result();
  GameManager::data->heroActuelData->skillEvo = {skill};
  Workshop::open("board", {"startTime=0.3"});
  EXPECT_TRUE(phone::until([&] { return Puzzle_Manager::GetBlasonInGrid(skill->id) > 0; }, 6));
  EXPECT_FALSE(QCombat_Manager::compSystem);
}

TEST_F(WorkshopTest, SaveEditorPlansAndValidates) {
  theWorld().load("Scene_Continent");
  frames(5);
  auto progress = [](int stage) { return GameManager::GetEvoMission(1, stage); };
  auto type = [](const char* stars) -> UI_WinSaveInGame& {
    EXPECT_TRUE(QCore_UIManager::OpenWindow("UI_WinSaveInGame"));
    auto& editor = *theWorld().find<UI_WinSaveInGame>();
    editor.input_StoryVar->text("12");
    editor.input_Ap->text("50");
    editor.input_Energy->text("7");
    editor.input_etoileVostra->text(stars);
    frames(2);
    return editor;
  };
  type("9");
  EXPECT_FALSE(progress(21)->isLevelPass);
  QCore_UIManager::NavigationBack();
  frames(2);
  EXPECT_EQ(GameManager::data->storyVar, 1) << "what was typed is forgotten";

  int points = GameManager::data->apCompte, stars = GameManager::data->etoiles;
  type("x").ValiderParam();
  EXPECT_EQ(GameManager::data->storyVar, 12);
  EXPECT_EQ(GameManager::data->apCompte, points + 50);
  EXPECT_EQ(GameManager::data->data_Energie->vodavazNormaux, 7);
  EXPECT_EQ(GameManager::data->etoiles, stars);
  EXPECT_TRUE(progress(21)->isLevelPass);
  EXPECT_FALSE(progress(22)->isLevelPass);
  EXPECT_FALSE(progress(40)->isLevelPass) << "epic stages are no part of the story";

  auto whole = UI_WinSaveInGame::GetNameNiveauStoryVar(31).result();
  EXPECT_EQ(whole.won.size(), 31);
  EXPECT_EQ(whole.won.back(), std::pair(2, 10)) << "the first land's last stage opens the second";
  EXPECT_TRUE(whole.name.starts_with("10 - Kah_Isao :: ")) << whole.name;
}

// What players get: nothing of this, nor a way to it.
TEST(Workshop, IsClosedToPlayers) {
  EXPECT_FALSE(Workshop::isOpen());
  player::start();
  DiveZiz::Logs = true;
  theWorld().load("Scene_Puzzle");
  frames(2);
  expectError("UI_WinSaveInGame");
  EXPECT_FALSE(QCore_UIManager::OpenWindow("UI_WinSaveInGame"));
  EXPECT_FALSE(theWorld().find<UI_WinDebugInCombat>());
  EXPECT_FALSE(theWorld().find<Bench>());
  DiveZiz::Logs = false;
}

TEST(Workshop, CopiesAStudioAtWork) {
  std::string from = Folders::home() + "/one", to = Folders::home() + "/other";
  Database busy(from + "/studio.db");
  busy.rows("create table guests (name text)");
  busy.rows("begin immediate");
  busy.rows("insert into guests values ('Awa')");
  busy.rows("commit");
  Studio::copy(from, to);
  EXPECT_EQ(Database(to + "/studio.db").rows("select name from guests").size(), 1);
  Studio::copy(Folders::home() + "/none", to);  // Nobody has played here yet.
}

TEST(Workshop, Measures) {
  Settings::readFile(Folders::game() + "/src/workshop/settings.json");
  using QWorld_Enum::QwPayTagUx;
  EXPECT_EQ(TestShop::GetPack(QwPayTagUx::BoutiqueNormale, 0).size(), 3);
  EXPECT_EQ(TestShop::GetPack(QwPayTagUx::BoutiqueNormale, 2).size(), 2);
  EXPECT_EQ(TestShop::GetPack(QwPayTagUx::Promo, 5)[0]->name, "Pack Gold");
  Settings::readFile(Folders::game() + "/assets/settings.json");
  EXPECT_EQ(FPSDisplay::textFor(0.02f), "20.0 ms (50 fps)");
  using Places = TestIrwell_ScenePuzzle;
  EXPECT_FALSE(Places::InSquare({-1, 0}, {0, 0}, 1, 1));
  EXPECT_TRUE(Places::InSquare({1, 0}, {0, 0}, 1, 1));
  EXPECT_EQ(Places::InSquareIndex({5, 2.5f}, {0, 0}, {10, 10}, {4, 4}), (Int2{2, 1}));
  EXPECT_EQ(Places::InSquareIndex({10, 2}, {0, 0}, {10, 10}, {4, 4}), (Int2{-1, -1}));
}

TEST(Workshop, DashesWhereAnAnimationSays) {
  auto& scene = theWorld().scene();
  Object &who = scene.addChild("who"), &there = scene.addChild("there");
  who.worldPosition(Vec2(1, 1));
  there.worldPosition(Vec2(5, 2));
  auto& dash = who.add<DashToAnim>();
  dash.goPositions = {Ref<Object>(there)};
  dash.offset = {0, 1};
  auto lands = [&](const char* event) {
    dash.DashTest(event);
    frames(3);
    return Vec2(who.worldPosition());
  };
  frames(1);
  EXPECT_EQ(lands("0 Stance"), Vec2(5, 3));
  EXPECT_EQ(lands("3 Stance"), Vec2(1, 2)) << "back to where it began";
  EXPECT_EQ(lands("7 Stance"), Vec2(1, 2)) << "no such place: the last one again";
}

TEST(Workshop, CameraIsDraggedAndStaysInside) {
  auto& scene = theWorld().scene();
  auto& camera = scene.addChild("camera").add<Camera>();
  camera.isMain = true;
  auto& land = scene.addChild("land").add<SpriteRenderer>();
  land.picture = Picture("solos/white");
  land.size = {40, 40};
  auto& control = scene.addChild("control").add<TestPanZoom>();
  control.container = &land;
  frames(1);
  theInput().press({300, 300});
  frames(1);
  theInput().move({200, 300});
  frames(10);
  theInput().release();
  EXPECT_GT(camera.object().worldPosition().x, 0.1f) << "the land follows the finger";
  control.onWheel(100);
  EXPECT_EQ(camera.orthographicSize, control.zoomOutMin);
  camera.object().worldPosition(Vec2(100, 0));
  frames(1);
  EXPECT_NEAR(camera.view().max.x, land.bounds().max.x, 0.001f);
}
