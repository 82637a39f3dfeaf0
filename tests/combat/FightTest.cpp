// Whole fights, played on the real scene.
#include "Testing.h"
#include "combat/Fight.h"
#include "core/Data_EvoMission.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "heroes/Data_Heros.h"
#include "shell/QCore_UIManager.h"

using QCombat_Manager::Outcome;

struct FightTest : testing::Test {
  FightTest() {
    allowErrors("Auto country");
    Fight::newGame();
  }
};

TEST_F(FightTest, IsWon) {
  allowErrors("No Window of type");
  ASSERT_TRUE(Fight::begin(10));
  int story = GameManager::data->storyVar, points = GameManager::data->score;
  EXPECT_EQ(Fight::play({Player::Careful}), Outcome::Won);
  EXPECT_EQ(GameManager::data->storyVar, story + 1);
  EXPECT_GT(GameManager::data->score, points + 500);
  EXPECT_GE(GameManager::data->etoiles, 1);
  EXPECT_TRUE(QCore_UIManager::UIOpenned());
}

TEST_F(FightTest, IsLost) {
  allowErrors("No Window of type");
  ASSERT_TRUE(Fight::begin(39));
  EXPECT_EQ(Fight::play({Player::Careless}), Outcome::Lost);
  EXPECT_EQ(GameManager::data->storyVar, 0);
  EXPECT_EQ(GameManager::data->score, 0);
  EXPECT_TRUE(QCore_UIManager::UIOpenned());
}
