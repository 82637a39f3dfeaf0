// The end of one land and the beginning of the next, as players meet them: by touches alone.
#include "combat/Fight.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/QData_Continent.h"
#include "engine/input/Input.h"
#include "save/Player.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_Confirmation_ModalWin.h"
#include "storyboard/Newcomer.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"
#include "worldmap/UI_Comp_Continent.h"
#include "worldmap/UI_WinContinent.h"
#include "worldmap/UI_WinListContinents.h"
#include "worldmap/UI_WinPopUpNewContinent.h"

using GameManager::data;

namespace {

struct FerryTest : testing::Test {
  FerryTest() {
    for (auto* harmless : {"Auto country", "No Modal of type", "No Window of type"}) allowErrors(harmless);
    player::start();
    DiveZiz::loadingDataOK = DiveZiz::GodMode = true;
    data->dejaplay = true;
    for (int id = 10; id < 39; ++id) player::winStage(id);
  }

  static void arrive() {
    theWorld().load("Scene_Continent");
    LoadingManager::CurrentScene = QData_Enum::SceneLoad::Continent;
  }
  // Nobody stands long before these heroes.
  static void grow() {
    using QData_Enum::StatsValName;
    for (auto& hero : data->heroesData) {
      for (auto stat : {StatsValName::HPMax, StatsValName::Defense, StatsValName::Force})
        hero->StatsLevelUpSetLevel(+stat, 55, true);
      hero->SoigneTout(true);
    }
  }
  static void touch(const Component& part) {
    theInput().press(QStoryboarding_RoleRealisateur::onScreen(part.object()).centre());
    frames(2);
    theInput().release();
    frames(20);
  }
  static bool isOnMap() {
    return LoadingManager::CurrentScene == QData_Enum::SceneLoad::Continent && !LoadingManager::LoadingScreenActive() &&
           UI_WinContinent::IsFree() && !QCore_UIManager::UIOpenned();
  }
};

}  // namespace

TEST_F(FerryTest, FromTheDoorIntoTheSecondLand) {
  grow();
  arrive();
  Newcomer player;
  ASSERT_TRUE(player.playUntil([] { return data->storyVar == 30 && isOnMap(); }, 1500)) << player.story();
  EXPECT_TRUE(data->unlocksContinents.contains(2));
  int ap = GameManager::GetFullAp();
  QCore_UIManager::OpenWindow<UI_WinListContinents>();
  pass(1);
  auto cards = QCore_UIManager::GetOpenedWindowOfType<UI_WinListContinents>()->awake->children();
  ASSERT_EQ(cards.size(), 2u);
  touch(*cards[1]->get<UI_Comp_Continent>()->thisButton);
  touch(*QCore_UIManager::GetOpenedModalOfType<QNotification_Confirmation_ModalWin>()->btnYes);
  pass(5);
  ASSERT_EQ(data->continentActu, 2);
  EXPECT_EQ(GameManager::GetFullAp(), ap - 15000);
  ASSERT_TRUE(player.playUntil([] { return data->storyVar == 33; }, 3000)) << player.story();
  for (int stage : {10, 11, 12}) EXPECT_TRUE(GameManager::GetEvoMission(2, stage)->isLevelPass);
}

// Whoever finished the first land before there was a second one.
TEST_F(FerryTest, OldPlayersHearOfTheNewLand) {
  player::winStage(39);
  player::save();
  player::restart();
  DiveZiz::loadingDataOK = true;
  EXPECT_FALSE(data->unlocksContinents.contains(2));
  arrive();
  pass(2);
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType("UI_WinPopUpNewContinent"));
}

TEST_F(FerryTest, EachNewLandIsToldOfInTurn) {
  GameManager::UnlockContinent(2);
  data->unlocksNewContinents = {1, 2};
  arrive();
  pass(2);
  for (int id : {1, 2}) {
    auto land = QCore_UIManager::GetOpenedModalOfType<UI_WinPopUpNewContinent>();
    ASSERT_TRUE(land);
    EXPECT_EQ(land->txt_continentName->text, UI_WinContinent::Instance()->continents[id]->textData->nameTitle);
    land->panelBtnClose->click();
    pass(2);
  }
  EXPECT_FALSE(QCore_UIManager::GetOpenedModalOfType<UI_WinPopUpNewContinent>());
}

TEST_F(FerryTest, TheLastSongWakesNama) {
  constexpr int lastStage = 149, nama = 3;
  GameManager::UnlockContinent(2);
  data->continentActu = 2;
  data->storyVar = 155;
  grow();
  data->unlocksNewContinents.clear();  // Old news by then.
  EXPECT_FALSE(data->heroesData[nama]->isUnlock);
  ASSERT_TRUE(Fight::begin(lastStage));
  data->heroActuelData->statsval[+QData_Enum::StatsValName::Force] = 1000000;
  EXPECT_EQ(Fight::play({Player::Careful}), QCombat_Manager::Outcome::Won);
  Fight::leave();
  EXPECT_TRUE(data->heroesData[nama]->isUnlock);
  EXPECT_EQ(data->storyVar, 156);
  arrive();
  pass(3);
  if (auto land = QCore_UIManager::GetOpenedModalOfType<UI_WinPopUpNewContinent>()) {  // Once there is a third one.
    land->ok->click();
    pass(3);
  }
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType("UI_WinHeroDebloquer"));
}
