// What authors can write in the file of lessons, read and played by the game.
#include "AssetFolder.h"
#include "combat/Fight.h"
#include "combat_screens/QCombatSystem_Defaite_UIWin.h"
#include "combat_screens/UI_WinPause.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/LessonFile.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QStoryboarding_RolePage.h"
#include "engine/Text.h"
#include "liveops/QComp_AnnonceButton.h"
#include "liveops/QNotificationAndAlert_UINewItem_UIWin.h"
#include "puzzle/Puzzle_Manager.h"
#include "save/Player.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_CutOutComp.h"
#include "storyboard/QStoryboarding_DialogMessage_Win.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

using Director = QStoryboarding_RoleRealisateur;
using QData_Enum::SceneLoad;
using Window = QStoryboarding_DialogMessage_Win;

namespace {

struct WrittenLesson : AssetFolder {
  // The game begins with these lessons.
  void begin(const std::string& pages) {
    linkTo(before, folder, {});
    write("data/lessons.json", pages);
    player::restart();
    Director::LoadTutoPlayed();
  }
  static void arrive(SceneLoad scene) {
    LoadingManager::CurrentScene = scene;
    LoadingManager::OnLoadingEnds(scene);
  }
  static int played(const std::string& page) { return Director::NombrePlayed(page); }
};

}  // namespace

TEST_F(WrittenLesson, LaterPagesAskWhatThePlayerHasAnswered) {
  begin(R"([
    { "name": "no tea", "when": ["neverPlayed", "InterrupteurTutoLocalX x 2"], "steps": [{ "command": "AttendreXsecondes" }] },
    { "name": "tea", "when": ["neverPlayed", "InterrupteurTutoLocalX x 1"], "steps": [{ "command": "AttendreXsecondes" }] },
    { "name": "question", "when": ["neverPlayed"], "steps": [
      { "who": "Enkwo", "y": 1, "say": { "fr": "Un thé ?", "en": "Some tea?" }, "fields": { "_commandParameters": { "special": "" } }, "answers": [
        { "command": "InterrupteurLocalX", "x": 1, "y": 1, "say": { "fr": "Oui", "en": "Yes" } },
        { "command": "InterrupteurLocalX", "x": 2, "y": 1, "say": { "fr": "Non", "en": "No" } }] }] }])");
  arrive(SceneLoad::Continent);
  pass(3);
  auto window = QCore_UIManager::GetOpenedModalOfType<Window>();
  ASSERT_TRUE(window);
  EXPECT_TRUE(window->_listenerHead->object().activeInTree()) << "he stands on the right";
  EXPECT_TRUE(window->MaskHuds()) << "the map's panels make room";
  EXPECT_FALSE(window->_choices[2]->object().activeInTree());
  EXPECT_EQ(window->_choices[1]->object().inChildren<Label>()->text, "No");
  window->_choices[1]->click();
  pass(3);
  EXPECT_EQ(played("question"), 1);
  EXPECT_EQ(played("no tea"), 1);
  EXPECT_EQ(played("tea"), 0);
}

TEST_F(WrittenLesson, SomeComeOnlyWithFightsOrWithTheStory) {
  constexpr char step[] = R"("onceInScene": true, "steps": [{ "command": "AttendreXsecondes" }])";
  begin(replaced(R"([{ "name": "each", # }, { "name": "second", "everyFights": 2, # },
                     { "name": "later", "onArrival": ["storyFrom 5"], # }])",
                 "#", step));
  auto visit = [] {
    arrive(SceneLoad::Continent);
    pass(6);
    return std::tuple(played("each"), played("second"), played("later"));
  };
  EXPECT_EQ(visit(), std::tuple(1, 1, 0));
  GameManager::data->storyVar = 5;
  pass(3);
  EXPECT_EQ(played("later"), 0) << "the scene has begun without it";
  arrive(SceneLoad::PuzzleCombat);
  EXPECT_EQ(visit(), std::tuple(2, 1, 1));
  arrive(SceneLoad::PuzzleCombat);
  EXPECT_EQ(visit(), std::tuple(3, 2, 2));
}

// Dark the first time, then only the hand: the page's own fields, and words that go with a command.
TEST_F(WrittenLesson, WordsGoWithWhatACommandShows) {
  begin(R"([
    { "name": "gift", "when": ["neverPlayed", "played bar"], "steps": [
      { "command": "GiveReward", "w": 1, "x": 1, "t": 5, "say": { "fr": "Pour toi", "en": "For you" }, "fields": { "_commandParameters": { "val": 1 } } }] },
    { "name": "gives up", "onceInScene": true, "when": ["notPlayed bar"], "fields": { "_forcerExecutionToutesCommandes": false }, "steps": [
      { "command": "Btn_HUD_Missions" }, { "command": "InterrupteurLocalX", "x": 4, "y": 1 }] },
    { "name": "bar", "onceInScene": true, "fields": { "_forcerMaskOnWorldMapFirstTime": true }, "steps": [
      { "command": "Btn_HUD_Annonces", "x": 1, "t": 1, "say": { "fr": "Touche", "en": "Tap it" } }] }])");
  auto& bar = theWorld().scene().addChild("bar").add<QComp_AnnonceButton>();
  bar.Trigger = bar.object().add<Button>();
  auto& light = *theWorld().find<UI_CutOutComp>();
  for (bool first : {true, false}) {
    arrive(SceneLoad::Continent);
    for (int i = 0; i < 600 && Director::WaitingThisButton != bar.Trigger; ++i) frames(1);
    pass(1);
    auto* words = light.object().inChildren<Label>(false);
    EXPECT_EQ(words ? words->text : "", first ? "Tap it" : "");
    EXPECT_EQ(bool(QCore_UIManager::GetOpenedModalOfType("QNotification_ModalWin")), !first) << "a banner, then";
    bar.Trigger->click();
    pass(1);
  }
  EXPECT_EQ(played("bar"), 2);
  EXPECT_FALSE(Director::LireInterrupteurLocal(4));
  pass(3);
  EXPECT_EQ(played("gift"), 1);
  auto& gifts = GameManager::data->GameSavedEvo->payments->recompense_pending;
  ASSERT_EQ(gifts.size(), 1);
  QCore_UIManager::RunAutoShowSequence();
  pass(2);
  auto told = QCore_UIManager::GetOpenedWindowOfType<QNotificationAndAlert_UINewItem_UIWin>();
  ASSERT_TRUE(told);
  EXPECT_EQ(told->description->text, "For you");
}

// Over the window of who has fallen asleep, and over the fight, which rests.
TEST_F(WrittenLesson, WhoLosesOrRunsAwayHearsWhatIsSaid) {
  allowErrors("Auto country");
  linkTo(before, folder, {});
  write("data/lessons.json", R"([
    { "name": "night", "in": "Lost", "stage": 12, "steps": [{ "say": { "fr": "Dors", "en": "Sleep" } }] },
    { "name": "flight", "in": "Fled", "stage": 12, "steps": [{ "seconds": 2, "say": { "fr": "Déjà ?", "en": "Already?" } }] }])");
  Fight::newGame();
  auto& game = *GameManager::data;
  game.storyVar = game.GameSavedEvo->gameEvo->storyVar = 5;
  auto words = [] {
    for (int i = 0; i < 90 && !QCore_UIManager::GetOpenedModalOfType<Window>(); ++i) Fight::pass(0.03);
    Fight::pass(1);
    auto window = QCore_UIManager::GetOpenedModalOfType<Window>();
    return window && window->_mainMessageBody->activeInTree() ? window : nullptr;
  };
  for (bool asleep : {false, true}) {
    SCOPED_TRACE(asleep);
    ASSERT_TRUE(Fight::begin(12));
    arrive(SceneLoad::PuzzleCombat);
    game.heroActuelData->mort = asleep;
    if (!asleep) QCore_UIManager::OpenWindow<UI_WinPause>();
    for (int i = 0; i < 300 && !QCore_UIManager::IsWindowOpened(); ++i) Fight::pass(0.03);
    Fight::pass(1);
    auto pause = QCore_UIManager::GetOpenedWindowOfType<UI_WinPause>();
    auto defeat = QCore_UIManager::GetOpenedWindowOfType<QCombatSystem_Defaite_UIWin>();
    ASSERT_TRUE(asleep ? bool(defeat) : bool(pause));
    if (asleep) {
      auto night = words();
      ASSERT_TRUE(night);
      night->_passMask_btn->click();
      Fight::pass(1);
    }
    (asleep ? defeat->btnRunAway : pause->btn_Abandonner)->click();
    EXPECT_TRUE(words());
    EXPECT_TRUE(asleep || Puzzle_Manager::PuzzlePaused);
    for (int i = 0; i < 300 && !LoadingManager::LoadingScreenActive(); ++i) Fight::pass(0.03);
    EXPECT_TRUE(LoadingManager::LoadingScreenActive()) << "then he is gone";
    EXPECT_EQ(played("flight"), asleep ? 2 : 1);
    EXPECT_FALSE(Puzzle_Manager::PuzzlePaused || GameManager::isGamePause);
    for (int i = 0; i < 900 && LoadingManager::LoadingScreenActive(); ++i) Fight::pass(0.03);
  }
}

TEST_F(WrittenLesson, WrongWordsAreRefused) {
  for (auto [words, complaint] :
       {std::pair(R"("in": "Fights", "everyFights": 2)", "everyFights: only lessons of the map wait for fights"),
        {R"("in": "Won", "stage": 10, "onArrival": ["storyFrom 2"])",
         "onArrival: only for lessons of the map or of all fights"},
        {R"("steps": [{"command": "AttendreXsecondes", "answers": [{}]}])",
         "answers: expected three at most, to something that is said"}}) {
    write("data/lessons.json", std::string(R"([{"name": "a", )") + words + "}]");
    Features::resetAll();
    auto read = [] {
      for (auto* scene : {"2", "5"}) QStoryboarding_AssetDB::read(std::string("bd_QAsset_DynamicTutoDB_") + scene);
      Data_ScenarioCombat stage;
      stage.id = 10;
      LessonFile::addTo(stage, 1);
    };
    EXPECT_EQ(complaintOf(read), std::string("lessons.json: a: ") + complaint);
  }
}
