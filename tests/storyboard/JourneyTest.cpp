// A new game, from the logo on, by touches alone.
#include "combat/QCombat_Manager.h"
#include "core/Data_ScenarioCombat.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "shell/LoadingManager.h"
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

struct JourneyTest : testing::TestWithParam<QData_Enum::Langue> {
  JourneyTest() {
    allowErrors("Auto country");
    allowErrors("QWorldMap_FocusOnStageWindow");
  }
};

}  // namespace

TEST_P(JourneyTest, FromTheLogoToTheThirdFight) {
  Newcomer player(GetParam());
  player.start();
  ASSERT_TRUE(player.playUntil([] { return fights(10); }, 120)) << player.story();
  ASSERT_TRUE(player.playUntil([] { return Director::NombrePlayed("first-fight") == 1; }, 240)) << player.story();
  ASSERT_TRUE(player.playUntil([] { return fights(11); }, 240)) << player.story();
  ASSERT_TRUE(player.playUntil([] { return LoadingManager::CurrentScene == SceneLoad::Continent; }, 400)) << player.story();
  ASSERT_TRUE(player.playUntil([] { return fights(12); }, 400)) << player.story();
  for (auto* lesson : {"next-stage", "stronger", "force", "skills", "wishes", "breakfast"})
    EXPECT_EQ(Director::NombrePlayed(lesson), 1) << lesson;
}
INSTANTIATE_TEST_SUITE_P(InBothLanguages, JourneyTest,
                         testing::Values(QData_Enum::Langue::Francais, QData_Enum::Langue::Anglais));
