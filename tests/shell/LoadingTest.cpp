#include "Testing.h"
#include "combat/QCombat_Manager.h"
#include "core/DiveZiz.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Diapo.h"
#include "core/records/QData_SubList.h"
#include "engine/file/Preferences.h"
#include "engine/type/Value.h"
#include "engine/ui/Button.h"
#include "save/DiveZiz_SavePatches.h"
#include "save/Player.h"
#include "shell/LoadingManager.h"
#include "shell/SoundManager.h"
#include "shell/UI_WinOption.h"
#include "start/DiveZiz_Start.h"
#include "storyboard/UI_WinDiapo.h"

using GameManager::data;
using QData_Enum::ModeGameplay;
using QData_Enum::SceneLoad;

namespace {

struct LoadingTest : testing::Test {
  LoadingTest() {
    Task<> patches = DiveZiz::ApplySavePatches(false, false);
    while (!patches.over()) frames(1);
    UI_WinDiapo::listDiapo = {};
    UI_WinOption::isReview = 0;
  }

  void play(int stage, List<int> before = {}, List<int> after = {}) {
    auto chosen = make<Data_ScenarioCombat>();
    chosen->id = stage;
    chosen->diapoDebut = before;
    chosen->diapoFin = after;
    GameManager::scenCombatActuel = chosen;
  }
  // From a mode to the next scene, with the slideshows that wait there: "Diapositive 11 12".
  std::string go(ModeGameplay from, bool afterLogOut = false) {
    data->exmodeGameplay = +from;
    UI_WinDiapo::listDiapo = {};
    auto next = LoadingManager::GetNextScene(from, afterLogOut);
    while (!next.over()) frames(1);
    std::string result = nameOf(next.result());
    for (int id : UI_WinDiapo::listDiapo) result += " " + std::to_string(id);
    return result;
  }
  double secondsUntil(const std::function<bool()>& test) {
    double start = theClock().realNow();
    while (!test() && theClock().realNow() < start + 60) frames(1);
    return theClock().realNow() - start;
  }
};

}  // namespace

TEST_F(LoadingTest, TheStoryDecidesWhereTheTitleLeads) {
  EXPECT_EQ(go(ModeGameplay::Logo), "Titre");
  EXPECT_EQ(go(ModeGameplay::TitreLogo, true), "Logo");

  std::string intro = go(ModeGameplay::TitreLogo);
  EXPECT_TRUE(intro.starts_with("Diapositive 11")) << intro;
  EXPECT_EQ(GameManager::scenCombatActuel->id, 10);
  EXPECT_EQ(go(ModeGameplay::Diapositive), "PuzzleCombat");

  data->dejaplay = true;
  data->GameSavedEvo->gameEvo->storyVar = 1;
  EXPECT_EQ(go(ModeGameplay::TitreLogo), "PuzzleCombat");
  EXPECT_EQ(GameManager::scenCombatActuel->id, 11);
  EXPECT_EQ(data->heroActuelID, 1);
  pass(1.2);
  EXPECT_EQ(SoundManager::instance->tune().name(), "tunes/fight-ewineh") << "she plays along in her fights";
  data->GameSavedEvo->gameEvo->storyVar = 2;
  EXPECT_EQ(go(ModeGameplay::TitreLogo), "Continent");
  EXPECT_EQ(data->modeGameplay, +ModeGameplay::Continent);

  data->dejaplay = false;
  data->evoMission[1]->listeDataEvoMission.resize(10);
  EXPECT_EQ(go(ModeGameplay::TitreLogo), "Titre") << "there is no story to begin";
  data->evoMission.resize(1);
  expectError("Cannot Load Scene");
  EXPECT_EQ(go(ModeGameplay::TitreLogo), "Continent") << "a damaged state still leads somewhere";
}

TEST_F(LoadingTest, UnseenSlideshowsComeBeforeAndAfterFights) {
  data->diaposVues = {12};
  play(11, {12, 13}, {12, 14});
  EXPECT_EQ(go(ModeGameplay::Continent), "Diapositive 13");
  EXPECT_EQ(go(ModeGameplay::Diapositive), "PuzzleCombat");
  EXPECT_EQ(go(ModeGameplay::Combat), "Continent") << "the fight was not won";
  GameManager::GetEvoMission(1, 11)->isLevelPass = true;
  EXPECT_EQ(go(ModeGameplay::Combat), "Diapositive 14");
  EXPECT_EQ(go(ModeGameplay::Diapositive), "Continent");
  data->diaposVues = {12, 13, 14};
  EXPECT_EQ(go(ModeGameplay::Continent), "PuzzleCombat");
  EXPECT_EQ(go(ModeGameplay::Combat), "Continent");
  play(11, {0}, {0});
  EXPECT_EQ(go(ModeGameplay::Continent), "PuzzleCombat") << "0 stands for no slideshow";
  EXPECT_EQ(go(ModeGameplay::Combat), "Continent");

  // The game was closed over the victory over a boss.
  data->dejaplay = true;
  data->GameSavedEvo->gameEvo->storyVar = 10;
  data->LastUnlockVar = 19;
  EXPECT_EQ(go(ModeGameplay::TitreLogo), "Continent");
  GameManager::GetEvoMission(1, 19)->isLevelPass = true;
  EXPECT_EQ(go(ModeGameplay::TitreLogo), "Diapositive 15");
  EXPECT_EQ(go(ModeGameplay::Diapositive), "Continent");
}

TEST_F(LoadingTest, TheIntroductionCanBeSeenAgain) {
  play(11);
  for (auto [from, back] : {std::pair(ModeGameplay::Continent, "Continent"), {ModeGameplay::TitreLogo, "Titre"}}) {
    UI_WinOption::isReview = 1;
    EXPECT_EQ(go(from), "Diapositive 11");
    EXPECT_EQ(go(ModeGameplay::Diapositive), back);
  }
  EXPECT_EQ(go(ModeGameplay::Continent), "PuzzleCombat") << "the wish is over";
  data->diaposVues = {2, 14};
  UI_WinOption::isReview = 2;
  EXPECT_EQ(go(ModeGameplay::Continent), "Diapositive 2") << "lessons to come are no part of it";
}

TEST_F(LoadingTest, TheScreenStaysUntilTheSceneIsReady) {
  auto under = [] { return !LoadingManager::LoadingScreenActive(); };
  data->exmodeGameplay = +ModeGameplay::Logo;
  LoadingManager::LoadScene();
  EXPECT_NEAR(secondsUntil(under), 0.1 + 1.25, 0.1);
  EXPECT_FALSE(Preferences::has("dejaContinent"));

  // One slide of a lesson is shown for as long as it asks for; then a scene takes three seconds for itself.
  auto lesson = make<QData_Diapo>();
  lesson->loadingTutoPrefab = "shell/loading";
  lesson->delaiUniforme = 4;
  data->exmodeGameplay = +ModeGameplay::Combat;
  GameManager::PauseGame();  // Nobody waits a thousand times longer because of a pause.
  LoadingManager::LoadScene(SceneLoad::Nowloading, false, lesson);
  EXPECT_NEAR(secondsUntil([] { return LoadingManager::CurrentScene == SceneLoad::Continent; }), 4, 0.1);
  GameManager::PauseGame();
  LoadingManager::PreventLoadingClose(true);
  pass(3);
  LoadingManager::PreventLoadingClose(false);
  EXPECT_NEAR(secondsUntil(under), 1.25, 0.1);
  EXPECT_TRUE(Preferences::has("dejaContinent"));

  // A question hid the screen, and was answered after the change.
  LoadingManager::SetWinVisibility(false);
  LoadingManager::SetWinVisibility(true);
  for (auto& panel : LoadingManager::Instance->object().children()) EXPECT_FALSE(panel->active());
}

// Once; who comes again, or taps, is at the board as fast as ever.
TEST_F(LoadingTest, ANewStagesLineCanBeRead) {
  constexpr int stage = 28;  // No lesson's card lies over its line.
  player::start();
  DiveZiz::loadingDataOK = true;
  auto progress = GameManager::GetEvoMission(data->continentActu, stage);
  ASSERT_TRUE(progress);
  auto settled = [&](int plays, bool taps) {
    progress->nb_play = plays;
    GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(stage, data->continentActu, true).result();
    data->exmodeGameplay = +ModeGameplay::Continent;
    LoadingManager::LoadScene();
    double arrived = secondsUntil([] { return LoadingManager::CurrentScene == SceneLoad::PuzzleCombat; });
    if (taps) LoadingManager::Instance->object().child("normal")->get<Button>()->click();
    double waited = secondsUntil([] {
      if (!LoadingManager::LoadingScreenActive()) return true;
      EXPECT_FALSE(QCombat_Manager::gameStart) << "nobody fights before he sees the foes";
      return false;
    });
    data->exmodeGameplay = +ModeGameplay::Combat;
    LoadingManager::LoadScene();
    secondsUntil([] { return !LoadingManager::LoadingScreenActive(); });
    return arrived + waited;
  };
  EXPECT_GT(settled(0, false), 2.2);
  EXPECT_NEAR(settled(0, true), 0.1 + 1.25, 0.1);
  EXPECT_NEAR(settled(1, false), 0.1 + 1.25, 0.1);
}

TEST_F(LoadingTest, ARefusedChangeLeavesTheGameWhereItIs) {
  theWorld().load("Scene_Continent");
  frames(1);
  data->exmodeGameplay = data->modeGameplay = +ModeGameplay::Continent;
  expectError("no stage was chosen");
  LoadingManager::LoadScene();
  frames(5);
  EXPECT_FALSE(LoadingManager::LoadingScreenActive());
  EXPECT_FALSE(theWorld().scene().children().empty());
  EXPECT_EQ(data->modeGameplay, +ModeGameplay::Continent);
}

TEST_F(LoadingTest, ASaveWithoutAnAccountGetsOne) {
  data->GameSavedEvo->zorariVoroz = nullptr;
  DiveZiz::loadingDataOK = false;
  Task<> update = DiveZiz::ApplyPatchAndIdleTime();
  while (!update.over()) frames(1);
  EXPECT_TRUE(DiveZiz::loadingDataOK);
}
