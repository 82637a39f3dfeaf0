// A new game, from the logo on, by touches alone.
#include "combat/Fight.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_ScenarioCombat.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/Newcomer.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

using GameManager::data;
using QData_Enum::SceneLoad;
using Director = QStoryboarding_RoleRealisateur;

namespace {

bool fights(int stage) {
  return LoadingManager::CurrentScene == SceneLoad::PuzzleCombat && !LoadingManager::LoadingScreenActive() &&
         QCombat_Manager::gameStart && GameManager::scenCombatActuel->id == stage;
}

// A quick player may win the first fight before its lesson has said its last word.
constexpr const char* lessons[] = {"next-stage", "stronger", "force", "skills-tab", "skills", "breakfast"};

struct NewGame : testing::Test {
  NewGame() {
    allowErrors("Auto country");
    allowErrors("No Modal of type");   // Some are still to come,
    allowErrors("No Window of type");  // and some touches ask for them.
  }
};
struct NewGameTest : NewGame, testing::WithParamInterface<QData_Enum::Langue> {};

}  // namespace

TEST_P(NewGameTest, FromTheLogoToTheThirdFight) {
  Newcomer player(GetParam());
  player.hungry = GetParam() == QData_Enum::Langue::Francais;
  player.start();
  ASSERT_TRUE(player.playUntil([] { return fights(10); }, 120)) << player.story();
  ASSERT_TRUE(player.playUntil([] { return fights(11); }, 240)) << player.story();
  EXPECT_EQ(player.story().find("lesson: the bread") != std::string::npos, player.hungry);
  EXPECT_NE(player.story().find("lesson: the Round"), std::string::npos) << "also for who left his bread";
  ASSERT_TRUE(player.playUntil([] { return QCombat_Manager::outcome == QCombat_Manager::Outcome::Won; }, 400))
      << player.story();
  int before = player.dismissed();
  ASSERT_TRUE(player.playUntil([] { return LoadingManager::CurrentScene == SceneLoad::Continent; }, 400))
      << player.story();
  ASSERT_TRUE(player.playUntil([] { return fights(12); }, 400)) << player.story();
  for (auto* lesson : lessons) EXPECT_EQ(Director::NombrePlayed(lesson), 1) << lesson;
  EXPECT_LE(player.dismissed() - before, 6) << "the first look at the map is free\n" << player.story();
}

TEST_F(NewGame, LessonsSurviveARestart) {
  Newcomer player;
  player.restless = true;
  player.start();
  ASSERT_TRUE(player.playUntil([] { return fights(12); }, 4000)) << player.story();
  for (auto* lesson : {"next-stage", "force", "breakfast"}) EXPECT_EQ(Director::NombrePlayed(lesson), 1) << lesson;
  // Those of the heroes' skills wait until he opens that window again.
  for (auto* lesson : {"skills-tab", "skills"}) EXPECT_LE(Director::NombrePlayed(lesson), 1) << lesson;
  EXPECT_EQ(data->storyVar, 2);
}

TEST_F(NewGame, WrongTouchesLeadNobodyAstray) {
  Newcomer player;
  player.clumsy = true;
  player.start();
  auto threeWon = [] {
    DiveZiz::GodMode = true;  // He loses more often than he has bolts.
    return data && data->storyVar >= 3;
  };
  ASSERT_TRUE(player.playUntil(threeWon, 4000)) << player.story();
}

// No bolt runs out before the first boss.
TEST_F(NewGame, TheMarketGivesBoltsOnce) {
  Fight::newGame();
  DiveZiz::GodMode = false;
  GameManager::GetEvoMission(1, 11)->isLevelPass = true;
  data->storyVar = 2;
  for (int gifts : {1, 1}) {
    ASSERT_TRUE(Fight::begin(12));
    ASSERT_EQ(Fight::play({Player::Careful}), QCombat_Manager::Outcome::Won);
    EXPECT_TRUE(QCore_UIManager::UIOpenned()) << "the fight has its last window";
    auto& waiting = data->GameSavedEvo->payments->recompense_pending;
    EXPECT_EQ(std::count_if(waiting.items().begin(), waiting.items().end(),
                            [](auto& one) { return one->x == +QData_Enum::CurrencyTypes::Energie && one->t == 5; }),
              gifts);
    EXPECT_EQ(Director::NombrePlayed("gift-market"), 1);
    Fight::leave();
  }
}

INSTANTIATE_TEST_SUITE_P(InBothLanguages, NewGameTest,
                         testing::Values(QData_Enum::Langue::Francais, QData_Enum::Langue::Anglais));
