#include "Fingers.h"
#include "Testing.h"
#include "core/DiveZiz.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QCore_Condition.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QWPayMetaDataPack.h"
#include "core/records/Zorarivoroz_ShopData.h"
#include "engine/anim/Animator.h"
#include "engine/input/Input.h"
#include "heroes/HeroFrame.h"
#include "platform/Device.h"
#include "save/Player.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop_screens/PhoneSheetModal.h"
#include "worldmap/Comp_Etape.h"
#include "worldmap/QExploration_Manager.h"
#include "worldmap/UI_WinContinent.h"
#include "worldmap/UI_WinNotifLevel.h"

using GameManager::data;

namespace {

struct MapTest : testing::Test {
  MapTest() {
    player::start();
    DiveZiz::loadingDataOK = true;
    data->dejaplay = true;
  }

  // The player has won the story's stages up to this one, and comes to the map.
  void arrive(int step) {
    for (int id = 10; id < 10 + step; ++id) player::winStage(id);
    data->heroesData[0]->statsLevel[+QData_Enum::StatsValName::Force] = 99;
    data->heroesData[0]->statsLevel[+QData_Enum::StatsValName::Defense] = 99;
    GameManager::maxHeroStrengthLvl = GameManager::maxHeroDefenseLvl = 0;
    open();
  }
  void open() {
    QCore_UIManager::CloseAll();
    GameManager::scenCombatActuel = nullptr;
    theWorld().load("Scene_Continent");
    LoadingManager::CurrentScene = QData_Enum::SceneLoad::Continent;
    // What the stars have opened is told first.
    for (int i = 0; i < 80; ++i, pass(0.25))
      if (QCore_UIManager::UIOpenned()) QCore_UIManager::CloseAll();
  }

  static Camera& camera() { return *Camera::main(); }
  static Comp_Etape& marker(int id) {
    auto found = UI_WinContinent::GetKnoobEtape(id);
    if (!found) throw std::runtime_error("there is no marker " + std::to_string(id));
    return *found;
  }
  static Vec2 placeOf(int id) { return camera().toScreen(marker(id).object().worldPosition()); }
  static std::string looks(int id) {
    auto& one = marker(id);
    return one.object().activeInTree() ? one.object().get<Animator>()->state() : "none";
  }
  static void tap(Vec2 place) {
    theInput().press(place);
    frames(2);
    theInput().release();
    frames(3);
  }
  static int stars(int id) {
    int shown = 0;
    for (auto& star : marker(id).stars) shown += star->active();
    return shown;
  }
};

}  // namespace

TEST_F(MapTest, TheShopGrowsWithTheStory) {
  auto& shop = *data->shopData;
  RemoteConfigSystem_Manager::Init();
  auto comesLater = RemoteConfigSystem_Manager::GetMetaDataPack("zvxfreemium_eclair_vovad");
  ASSERT_TRUE(comesLater);
  for (int step : {19, 20, 21}) {
    shop.conditionsLevelUp = {nullptr, nullptr, make<QCore_Condition>()};  // an older game's: never
    data->storyVar = step;
    open();
    QCore_UIManager::ForgetAutoShowSequence();  // Nobody runs it here.
    pass(8);
    EXPECT_EQ(shop.level, step < 20 ? 1 : 2) << step;
    EXPECT_EQ(comesLater->condition->TestAllConditions(false).result(), step >= 20) << step;
  }
}

TEST_F(MapTest, ShowsHowFarThePlayerIs) {
  arrive(5);
  EXPECT_EQ(looks(14), "Done");
  EXPECT_EQ(stars(14), 3);
  EXPECT_EQ(looks(15), "Current");
  EXPECT_EQ(looks(16), "Locked");
  EXPECT_EQ(looks(17), "Locked");
  EXPECT_EQ(looks(18), "Unseen") << "two steps ahead, no more";
  EXPECT_EQ(GameManager::GetEvoMission(1, 15)->animPlay, 2) << "it wakes up once in a game";
  Vec2 next = placeOf(15), screen = camera().area().size();
  EXPECT_NEAR(next.y, screen.y / 2, screen.y / 4) << "the map opens on the next thing to do";
  // What opens beside the road is neither under the buttons at the sides nor under those below.
  for (auto [step, epic] : {std::pair{10, 40}, {12, 41}}) {
    arrive(step);
    EXPECT_LT(placeOf(epic).y, screen.y * 0.55f) << epic;
    EXPECT_GT(placeOf(epic).y, screen.y * 0.12f) << epic;
  }

  // After the two first fights there is one thing to do.
  data->storyVar = 2;
  open();
  EXPECT_EQ(looks(11), "Locked");
  EXPECT_EQ(stars(11), 3);
  EXPECT_EQ(looks(12), "Current");
  tap(placeOf(11));
  EXPECT_FALSE(QCore_UIManager::UIOpenned());
}

TEST_F(MapTest, TouchLeadsIntoTheStageOrTellsWhyNot) {
  arrive(9);
  tap(placeOf(18));
  EXPECT_TRUE(QCore_UIManager::IsWindowOpened() || LoadingManager::LoadingScreenActive());
  QCore_UIManager::CloseAll();
  pass(1);
  tap(camera().toScreen(marker(19).bubble->worldBox().centre()));
  EXPECT_TRUE(QCore_UIManager::IsWindowOpened()) << "the bubble says that one may touch it";

  // A boss needs stars.
  data->etoiles = 11;
  open();
  ASSERT_EQ(looks(19), "Current");
  EXPECT_EQ(marker(19).RequiredVostras_text->text, "12");
  tap(placeOf(19));
  auto box = QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>();
  ASSERT_TRUE(box);
  EXPECT_EQ(box->textMessage->text, Data_GameVocab::GetTexte("UI_WinMessageSystem_24"));
  QCore_UIManager::CloseAll();
  pass(1);
  data->etoiles = 12;
  pass(1);
  EXPECT_TRUE(marker(19).interagible);
  EXPECT_FALSE(marker(19).RequiredVostras_panel->active());

  // It is too hard for weak heroes, who may go all the same.
  for (auto& hero : data->heroesData) hero->statsLevel = List<int>(hero->statsLevel.size(), 0);
  GameManager::maxHeroStrengthLvl = GameManager::maxHeroDefenseLvl = 0;
  UI_WinContinent::Instance()->EvaluateKnobsMaskState(true);
  EXPECT_FALSE(marker(19).HeroesStatsLvlOK());
  tap(placeOf(19));
  auto notice = QCore_UIManager::GetOpenedModalOfType<UI_WinNotifLevel>();
  ASSERT_TRUE(notice);
  EXPECT_EQ(notice->StrengthValue->text, std::to_string(marker(19).minimumLevel));
  notice->ShowMessage->value(true);
  notice->CloseBtn->click();
  pass(1);
  EXPECT_FALSE(QCore_UIManager::UIOpenned());
  tap(placeOf(19));
  EXPECT_FALSE(QCore_UIManager::GetOpenedModalOfType<UI_WinNotifLevel>()) << "not twice a day";
  EXPECT_TRUE(QCore_UIManager::IsWindowOpened() || LoadingManager::LoadingScreenActive());
}

// The strong hero is out exploring: what he could do doesn't help the one who goes.
TEST_F(MapTest, AWarningSpeaksOfWhoWillFight) {
  arrive(10);
  tap(placeOf(20));
  EXPECT_FALSE(QCore_UIManager::GetOpenedModalOfType<UI_WinNotifLevel>());
  QCore_UIManager::CloseAll();
  pass(1);
  QExploration_Manager::SendHeroExploration(data->heroesData[0], 1);
  tap(placeOf(20));
  auto notice = QCore_UIManager::GetOpenedModalOfType<UI_WinNotifLevel>();
  ASSERT_TRUE(notice);
  EXPECT_EQ(data->heroActuelID, 1);
  EXPECT_NE(notice->StatsIntro->text.find(HeroFrame::name(*data->heroesData[1])), std::string::npos);
  EXPECT_EQ(notice->StrengthValue->color, notice->NotOKColor);
  QCore_UIManager::CloseAll();
  pass(1);
  QExploration_Manager::SendHeroExploration(data->heroesData[1], 1);
  tap(placeOf(20));
  EXPECT_FALSE(QCore_UIManager::GetOpenedModalOfType<UI_WinNotifLevel>()) << "nobody at home could train";
  EXPECT_TRUE(QCore_UIManager::IsWindowOpened());
}

// The bubble asks for a tap from the first moment on.
TEST_F(MapTest, WhatTheMapLooksAtCanBeTouched) {
  arrive(5);
  auto isOpen = [](const char* window) { return !!QCore_UIManager::GetOpenedWindowOfType(window); };
  ASSERT_TRUE(QCore_UIManager::OpenWindow("QWorldMap_FocusOnStageWindow", {15}));
  pass(1.5);
  tap(placeOf(14));
  EXPECT_FALSE(isOpen("QCombatSystem_ChooseEtape_UiWin")) << "it isn't the one that is shown";
  tap(placeOf(15));
  EXPECT_TRUE(isOpen("QCombatSystem_ChooseEtape_UiWin"));
  pass(6);
  EXPECT_FALSE(isOpen("QWorldMap_FocusOnStageWindow")) << "the map has come back below";
  EXPECT_TRUE(isOpen("QCombatSystem_ChooseEtape_UiWin"));
  QCore_UIManager::CloseAll();
}

TEST_F(MapTest, FingersHoldTheLand) {
  arrive(12);
  auto& input = theInput();
  auto under = [&](Vec2 point) { return camera().toWorld(point); };
  auto expectHeld = [&](Vec2 land, Vec2 point, const char* what) {
    EXPECT_LT((under(point) - land).length(), 0.02f) << what;
  };
  Vec2 a{300, 600}, b{460, 690};
  input.press(a);
  frames(1);
  Vec2 land = under(a);
  for (int i = 0; i < 10; ++i) {
    input.move(a += {3, 9});
    frames(1);
    expectHeld(land, a, "one finger");
  }
  pass(0.5);
  expectHeld(land, a, "a finger that rests");

  input.press(b, 1);
  frames(1);
  Vec2 other = under(b);
  float zoom = camera().orthographicSize;
  for (int i = 0; i < 10; ++i) {
    input.move(a += {-4, 0}, 0);
    input.move(b += {4, 0}, 1);
    frames(1);
  }
  EXPECT_LT(camera().orthographicSize, zoom);
  expectHeld(land, a, "the first of two");
  expectHeld(other, b, "the second");

  // One goes: nothing leaps.
  Vec3 place = camera().object().worldPosition();
  input.release(0);
  frames(5);
  EXPECT_LT((camera().object().worldPosition() - place).length(), 0.01f);
  input.move(b += {0, 20}, 1);
  frames(1);
  expectHeld(other, b, "the one that stays");
  input.release(1);
  frames(3);
  EXPECT_FALSE(QCore_UIManager::UIOpenned()) << "that was no tap";
}

// The player sees them, so they react at once; and the phone's back key leads home from whatever they open.
TEST_F(MapTest, NoKeyIsDead) {
  device().platform = Platform::Android;
  arrive(31);
  theWorld().load("Scene_Continent");
  pass(0.5);
  int keys = 0;
  for (auto& [key, place] : Fingers::reachable()) {
    if (key->object().inParents<Comp_Etape>()) continue;
    std::string name = Fingers::nameOf(*key);
    for (int taps = 0; taps < 3; ++taps) tap(place), pass(0.35);  // He is impatient.
    EXPECT_TRUE(QCore_UIManager::UIOpenned()) << name;
    EXPECT_FALSE(QCore_UIManager::GetOpenedModalOfType<PhoneSheetModal>()) << name << " orders nothing";
    for (int i = 0; i < 3 && QCore_UIManager::UIOpenned(); ++i) theInput().press(Key::Back), pass(0.2);
    EXPECT_FALSE(QCore_UIManager::UIOpenned()) << name;
    QCore_UIManager::CloseAll();
    ++keys;
  }
  EXPECT_GE(keys, 8);
}
