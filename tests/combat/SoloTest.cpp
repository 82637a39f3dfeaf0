// The solos: a scene of their own while all else waits, then the blow.
#include "Testing.h"
#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/Fight.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"

struct SoloTest : testing::Test {
  SoloTest() {
    allowErrors("Auto country");
    Fight::newGame();
    for (auto& hero : GameManager::data->heroesData) hero->isUnlock = true;
  }
  static bool sceneStands() { return QCombat_Manager::compSystem->cutsceneCamera->object().active(); }
  static void begin(int hero) {
    ASSERT_TRUE(Fight::begin(19, hero));
    QCombat_Manager::AddStaticEffect(QData_Enum::TypeEtatStaticCombat::Enemy_No_Attack);
    Fight::pass(4);
    auto& data = *GameManager::data->heroActuelData;
    auto solo = DiveZiz::GetSkill(data.skillEvoParam[3], false).result();
    solo->level = 1;
    QCombat_Manager::compHero->LaunchSkill(solo);
  }
};

TEST_F(SoloTest, EachShowsItsSceneAndThenStrikes) {
  for (int hero = 0; hero < 4; ++hero) {
    SCOPED_TRACE(hero);
    begin(hero);
    Fight::pass(1.8);
    EXPECT_TRUE(sceneStands());
    EXPECT_TRUE(GameManager::isGamePause);
    EXPECT_EQ(QCombat_Manager::hitComboNumber, 0);
    Fight::pass(3.5);
    EXPECT_FALSE(sceneStands());
    EXPECT_FALSE(GameManager::isGamePause);
    EXPECT_GT(QCombat_Manager::hitComboNumber, 0);
  }
}

TEST_F(SoloTest, MayBeLeftInTheMiddle) {
  begin(0);
  Fight::pass(1.8);
  ASSERT_TRUE(sceneStands());
  ASSERT_TRUE(Fight::begin(10));
  EXPECT_FALSE(GameManager::isGamePause);
  EXPECT_FALSE(sceneStands());
}
