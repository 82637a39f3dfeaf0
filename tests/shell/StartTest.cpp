// The real start of the game, from the first scene on.
#include <filesystem>

#include "Boot.h"
#include "Testing.h"
#include "account/Phone.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Background.h"
#include "engine/draw/Image.h"
#include "engine/draw/Label.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "platform/Adverts.h"
#include "platform/Billing.h"
#include "platform/Device.h"
#include "puzzle/Puzzle_Grid.h"
#include "save/OnlineSaveManager.h"
#include "save/PlayerRunSave_Data.h"
#include "save/PlayerRun_Manager.h"
#include "save/QMgr_SaveManager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "start/Comp_SceneTitre.h"
#include "start/QLaunchingScreen_Manager.h"
#include "studio/Studio.h"

using GameManager::data;
using QData_Enum::ModeGameplay;
using QData_Enum::SceneLoad;
using Phase = QWorld_Enum::LoadingScreenPhase;

namespace {

// Seconds until it holds; more than `most` is a failure.
double waitFor(double most, const std::function<bool()>& test) {
  double start = theClock().realNow();
  while (!test() && theClock().realNow() - start <= most) frames(1);
  EXPECT_TRUE(test()) << "not within " << most << " s";
  return theClock().realNow() - start;
}

bool isIn(SceneLoad scene) { return LoadingManager::CurrentScene == scene && !LoadingManager::LoadingScreenActive(); }

Button& button(const std::string& name) {
  for (auto* one : theWorld().findAll<Button>(false))
    if (one->object().name == name) return *one;
  throw std::runtime_error("there is no button " + name);
}

bool shows(const std::string& text) {
  for (auto* label : theWorld().findAll<Label>(false))
    if (label->text == Data_GameVocab::GetTexte(text)) return true;
  return false;
}

struct StartTest : testing::Test {
  ~StartTest() override { Adverts::behaviour = Behaviour::Works; }

  // The application starts, or starts again on the same device.
  void start() {
    if (LoadingManager::CurrentScene != SceneLoad::Logo || !theWorld().scene().children().empty()) {
      theWorld().clear();
      Background::wait();
      boot();
    }
    theWorld().load("Scene_Logo");
  }
  // Up to the moment in which the player can touch the title.
  void toTitle() {
    start();
    waitFor(10, [] { return isIn(SceneLoad::Titre); });
    waitFor(5, [] { return QCore_UIManager::IsModalOpened() || Comp_SceneTitre::Instance->IsThereAnSessionUiOpen(); });
  }
  void answer(bool yes) {
    auto box = QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>();
    (yes ? box->btnOK : box->btnCancel)->click();
    frames(3);
  }

  Studio studio;
};

}  // namespace

TEST_F(StartTest, NewPlayerIsTakenToTheBoard) {
  std::vector<Phase> phases;
  start();
  double title = waitFor(10, [&] {
    auto& manager = QLaunchingScreen_Manager::instance;
    if (manager && (phases.empty() || phases.back() != manager->currentPhase)) phases.push_back(manager->currentPhase);
    return isIn(SceneLoad::Titre);
  });
  // One frame for each phase, the logos, the scene change: nothing else may cost the player time.
  EXPECT_LT(title, 31 / 60. + 0.5 + 0.1 + 1.25 + 0.5);
  EXPECT_TRUE(std::is_sorted(phases.begin(), phases.end() - 1));
  EXPECT_GT(phases.size(), 20u);

  waitFor(5, [] { return QCore_UIManager::IsModalOpened(); });
  EXPECT_THROW(button("play"), std::runtime_error) << "the question comes first";
  answer(true);
  EXPECT_TRUE(GameManager::dataProfilPlayer()->userAcceptedShareDatas);
  // A button is there once what it opens is.
  if (QCore_UIManager::IsWindowRegistered("QWorld_UIWin_Presentationqw"))
    button("recover");
  else
    EXPECT_THROW(button("recover"), std::runtime_error);
  button("play").click();

  waitFor(5, [] { return isIn(SceneLoad::Diapositive); });
  for (int slide = 0; slide < 6; ++slide) button("next").click(), frames(2);
  waitFor(10, [] { return isIn(SceneLoad::PuzzleCombat); });
  EXPECT_TRUE(theWorld().find<Puzzle_Grid>());
  EXPECT_EQ(GameManager::scenCombatActuel->id, 10);
}

TEST_F(StartTest, WhoSaysNoPlaysAllTheSame) {
  toTitle();
  answer(false);
  button("play");
  EXPECT_THROW(button("recover"), std::runtime_error);
  EXPECT_FALSE(GameManager::dataProfilPlayer()->userAcceptedShareDatas);

  // A window about the session hides the way into the game only while it is open.
  auto& choice = theWorld().scene().addChild("which save?");
  Comp_SceneTitre::Instance->list_ui_session.push_back(&choice);
  frames(2);
  EXPECT_THROW(button("play"), std::runtime_error);
  choice.destroy();
  frames(4);
  answer(false);
  button("play");
}

TEST_F(StartTest, WhoWaitsForHisGameAtTheTitleSeesThatSomethingMoves) {
  toTitle();
  answer(true);
  phone::signUp("ada@selvane.example", "Ada");
  auto moves = [] {
    for (auto* image : theWorld().findAll<Image>(false))
      if (image->picture == Picture("icons/cloud-up")) return true;
    return false;
  };
  phone::Mischief late(studio, Mood::Late, "/cloud/login");
  OnlineSaveManager::Instance->Initialize({}, true);
  for (int i = 0; i < 3; ++i) theWorld().frame(1 / 60.0);  // These don't wait for the cloud.
  EXPECT_THROW(button("play"), std::runtime_error);
  EXPECT_TRUE(moves());
  waitFor(10, [] { return OnlineSaveManager::Instance->myState == QWorld_Enum::CloudSaveSynchro_State::s0_desable; });
  EXPECT_FALSE(moves());
}

TEST_F(StartTest, WhoFindsNoGameOnlineCanPlayAtOnce) {
  toTitle();
  answer(true);
  phone::signUp("ada@selvane.example", "Ada");
  OnlineSaveManager::Instance->Initialize({}, true);
  waitFor(10, [] { return bool(QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>()); });
  answer(false);  // "Play on"
  waitFor(5, [] { return isIn(SceneLoad::Diapositive); });
}

TEST_F(StartTest, ReturningPlayersGoStraightToTheMap) {
  struct Case {
    const char* what;
    double hoursAway;
    int story;
    const char* version;
    SceneLoad scene;
  };
  for (auto& [what, hours, story, version, scene] : {Case{"soon", 2.9, 3, "1.0", SceneLoad::Continent},
                                                     {"late", 3.1, 3, "1.0", SceneLoad::Titre},
                                                     {"before the story", 1, 0, "1.0", SceneLoad::Titre},
                                                     {"another version", 1, 3, "1.1", SceneLoad::Titre}}) {
    SCOPED_TRACE(what);
    device().version = "1.0";
    Files::remove(Folders::home());
    toTitle();
    data->storyVar = story;
    data->dejaplay = story > 0;
    GameManager::SavePartie();
    frames(5);
    device().version = version;
    theClock().set(DateTime::ofUnix(theClock().unixSeconds() + static_cast<int>(hours * 3600)));
    start();
    waitFor(10,
            [] { return LoadingManager::CurrentScene != SceneLoad::Logo && !LoadingManager::LoadingScreenActive(); });
    EXPECT_EQ(LoadingManager::CurrentScene, scene);
    EXPECT_EQ(data->storyVar, story);
  }
  device().version = "1.0";
}

TEST_F(StartTest, ServicesThatFailOrStaySilentArePassedOver) {
  for (auto behaviour : {Behaviour::Fails, Behaviour::Silent}) {
    Adverts::behaviour = behaviour;
    start();
    double took = waitFor(60, [] { return isIn(SceneLoad::Titre); });
    bool silent = behaviour == Behaviour::Silent;
    EXPECT_NEAR(took, silent ? 32.5 : 2.5, 0.5) << nameOf(behaviour);
  }
}

TEST_F(StartTest, LateAnswersDontPullTheStartBack) {
  Adverts::behaviour = Behaviour::Silent;
  start();
  auto phase = [] { return QLaunchingScreen_Manager::instance->currentPhase; };
  waitFor(20, [&] { return phase() == Phase::ls11_InitPub_Waiting; });
  for (Phase late : {Phase::ls0_Start, Phase::ls3_LoadLocalSave_Start, Phase::ls9_RemoteConfig_Waiting})
    QLaunchingScreen_Manager::instance->SetPhase(late);
  EXPECT_EQ(phase(), Phase::ls11_InitPub_Waiting);
  waitFor(60, [&] { return phase() == Phase::ls00_Disable; });
  QLaunchingScreen_Manager::instance->SetPhase(Phase::ls24_SyncPaiement_Start);
  EXPECT_EQ(phase(), Phase::ls00_Disable) << "the start is over";
}

TEST_F(StartTest, WhoseSavesAreDamagedIsTold) {
  toTitle();
  answer(true);
  GameManager::SavePartie();
  frames(10);
  std::string folder = QMgr_SaveManager::DataSaveDirectory() + "/";
  int damaged = 0;
  for (auto& file : Files::list(folder))
    if (file.starts_with("DataSelvaneZVXSaves_")) damaged += Files::write(folder + file, "damaged");
  ASSERT_GT(damaged, 0);
  start();
  waitFor(20, [] { return shows("Saves_Damaged_Text"); });
  answer(true);
  waitFor(20, [] { return isIn(SceneLoad::Titre); });
}

TEST_F(StartTest, WithoutServersTheGameStartsAndSaysSo) {
  for (auto mood : {Mood::Errors, Mood::Nonsense}) {
    studio.mood(mood);
    toTitle();
    frames(5);
    EXPECT_FALSE(shows("Scene_Titre_Offline")) << "behind the question nobody reads it";
    answer(false);
    waitFor(15, [] { return shows("Scene_Titre_Offline"); });
    button("play");
  }
  // Nobody waits for servers that say nothing. These frames don't either.
  studio.mood(Mood::Silence);
  Billing::mood = StoreMood::Silent;
  start();
  int frame = 0;
  for (; frame < 600 && !isIn(SceneLoad::Titre); ++frame) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    theWorld().frame(1 / 60.0);
  }
  EXPECT_LT(frame, 480) << "a second for the configuration, four for the session, none for the shop";
  Billing::mood = StoreMood::Works;
  studio.mood(Mood::Normal);
  toTitle();
  pass(2);
  EXPECT_FALSE(shows("Scene_Titre_Offline"));
}

TEST_F(StartTest, LogOutStartsAnewWithOneManagerOfEachKind) {
  toTitle();
  answer(true);
  data->exmodeGameplay = +ModeGameplay::TitreLogo;
  LoadingManager::LoadScene(SceneLoad::Nowloading, false, nullptr, true);
  LoadingManager::LoadScene();  // Only one at a time.
  waitFor(5, [] { return LoadingManager::CurrentScene == SceneLoad::Logo; });
  waitFor(10, [] { return isIn(SceneLoad::Titre); });
  std::map<std::string, int> managers;
  theWorld().lasting().eachInChildren<Component>([&](Component& part) {
    if (part.type().name().find("Manager") != std::string::npos) managers[part.type().name()]++;
  });
  EXPECT_GE(managers.size(), 8u);
  for (auto& [name, count] : managers) EXPECT_EQ(count, 1) << name;
}

namespace {

struct BrokenStart : StartTest {
  BrokenStart() : folder(testing::TempDir() + "broken-" + std::to_string(getpid())), before(assetFolder()) {
    Files::write(folder + "/data/heroes.json", "{ \"0\": nonsense");
    for (const char* sound : {"/art", "/studio"})
      std::filesystem::create_directory_symlink(before + sound, folder + sound);
    setAssetFolder(folder);
  }
  ~BrokenStart() override {
    setAssetFolder(before);
    Files::remove(folder);
  }
  std::string folder, before;
};

}  // namespace

TEST_F(BrokenStart, WithoutDataThePlayerIsAskedToTryAgain) {
  start();
  expectError("heroes.json");
  waitFor(5, [] { return QCore_UIManager::IsModalOpened(); });
  frames(2);
  EXPECT_TRUE(shows("LaunchingScreen_Problem_Data"));
  pass(60);
  EXPECT_EQ(LoadingManager::CurrentScene, SceneLoad::Logo) << "the player's answer takes as long as it takes";
  Files::remove(folder + "/data");
  answer(true);
  waitFor(10, [] { return isIn(SceneLoad::Titre); });
}
