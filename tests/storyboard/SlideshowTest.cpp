#include "AssetFolder.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Assets.h"
#include "core/data/DiveZiz_Data.h"
#include "core/data/QAssets.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Diapo.h"
#include "core/records/QData_VoiceDiapo.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/object/Call.h"
#include "platform/Device.h"
#include "platform/VideoPlayer.h"
#include "save/Player.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/SoundManager.h"
#include "shell/UI_WinOption.h"
#include "storyboard/UI_WinDiapo.h"

using GameManager::data;
using QData_Enum::ModeGameplay;
using QData_Enum::SceneLoad;

namespace {

struct StoryWindow : testing::Test {
  StoryWindow() {
    player::start();
    UI_WinDiapo::exModeGameplay = +ModeGameplay::Continent;
    GameManager::scenCombatActuel = make<Data_ScenarioCombat>();
  }
  void enterScene(List<int> shows) {
    UI_WinDiapo::listDiapo = shows;
    theWorld().load("Scene_Diapo");
    frames(3);
  }
  static UI_WinDiapo& window() { return *UI_WinDiapo::Instance(); }
  static std::string place() { return window().title->text + " " + window().pagination->text; }
};

// Slideshows with fields of their own, over the map.
struct WrittenSlideshow : AssetFolder {
  bool over = false;

  UI_WinDiapo& play(const std::map<std::string, std::string>& fields, List<int> ids) {
    linkTo(before, folder, {});
    change("data/slideshows.json", [&](auto& all) {
      for (auto& [id, text] : fields) all[id]["fields"] = nlohmann::ordered_json::parse(text);
    });
    player::restart();
    theWorld().load("Scene_Continent");
    frames(2);
    UI_WinDiapo::Instance()->OpenDiapo([this] { over = true; }, ids);
    frames(3);
    return *UI_WinDiapo::Instance();
  }
};

}  // namespace

TEST_F(StoryWindow, ShowsWhatIsNewAndLeadsOn) {
  device().platform = Platform::Android;
  data->diaposVues = {13};
  enterScene({13, 14, 15});
  EXPECT_TRUE(place().ends_with("1/2"));
  EXPECT_FALSE(window().btnPrev->interactable);
  std::string first = place();
  for (int i = 0; i < 500 && place() == first; ++i) frames(1);
  EXPECT_TRUE(place().ends_with("2/2")) << "slides turn by themselves";
  window().btnNext->click();
  pass(0.5);
  EXPECT_TRUE(place().ends_with("2/2")) << "his tap came a moment too late for the first one, and skips none";
  for (int i = 0; i < 500 && place().ends_with("2/2"); ++i) frames(1);
  window().btnNext->click();
  frames(2);
  EXPECT_NE(place(), first);
  EXPECT_TRUE(place().ends_with("1/2")) << "nor where the next slideshow has just begun";
  pass(0.5);
  theInput().press(Key::Back);
  frames(2);
  EXPECT_EQ(place(), first);
  pass(20);
  EXPECT_EQ(place(), first) << "who turns back reads slowly";
  for (int i = 0; i < 4; ++i) window().btnNext->click(), frames(2);
  EXPECT_TRUE(LoadingManager::LoadingScreenActive());
  EXPECT_TRUE(data->diaposVues.contains(14) && data->diaposVues.contains(15));
}

// The layers of a slide are so large that the game would stop for them.
TEST_F(StoryWindow, TheNextSlideIsReadWhileTheFirstIsLookedAt) {
  enterScene({14});
  Picture next(DiveZiz::GetDiapositive(14, false).result()->diapo[1].name() + "/1");
  EXPECT_FALSE(next.ready());
  for (int i = 0; i < 100 && !next.ready(); ++i) theRenderer().draw(), usleep(50000);
  EXPECT_TRUE(next.ready());
}

TEST_F(StoryWindow, NobodyIsLeftInAnEmptyScene) {
  data->diaposVues = {14};
  enterScene({14});
  EXPECT_TRUE(LoadingManager::LoadingScreenActive());
}

TEST_F(StoryWindow, FilmsComeBeforeSlides) {
  auto film = [](int id, const char* name) {
    auto show = make<QData_Diapo>();
    show->id = id;
    show->videoToPlayUrl = {name, name};
    return show;
  };
  auto all = make<QAsset_ListDiapo>();
  for (int id = 0; id < 14; ++id) all->bdDiapos.add(make<QData_Diapo>());
  all->bdDiapos.add(film(14, "art:gems/red"));
  all->bdDiapos.add(film(15, "art:no/such film"));  // is passed over
  auto slides = make<QData_Diapo>();
  slides->id = 16;
  slides->diapo = {Picture("title/sky")};
  all->bdDiapos.add(slides);
  DiveZiz::_assetCache->AddScriptable("bd_diapos", all);
  bool over = false;
  theWorld().load("Scene_Continent");
  frames(2);
  window().OpenDiapo([&] { over = true; }, {16, 14, 15});
  frames(2);
  EXPECT_TRUE(window().btnSkip->object().active());
  EXPECT_FALSE(window().btnNext->object().active());
  pass(1);
  EXPECT_TRUE(window().goStory->active());
  EXPECT_FALSE(over);
  window().btnNext->click();
  frames(2);
  EXPECT_TRUE(over);
  EXPECT_FALSE(window().object().active());
}

TEST_F(StoryWindow, WhatASlideSpeaksOfIsHeard) {
  theWorld().load("Scene_Continent");
  frames(2);
  window().OpenDiapo([] {}, {14});
  for (bool snores : {false, true, false}) {
    frames(2);
    EXPECT_EQ(SoundManager::instance->general.playing(), snores);
    window().btnNext->click();
  }
}

TEST_F(StoryWindow, EachSlideshowSpeaksForItself) {
  auto voices = make<QAsset_ListVoiceDiapo>();
  auto shows = make<QAsset_ListDiapo>();
  for (int id = 0; id < 3; ++id) {
    auto voice = make<QData_VoiceDiapo>();
    voice->id = id;
    voice->Voix_Audio = {Clip("tunes/map"), Clip("tunes/map")};
    voices->bdVoiceDiapos.add(voice);
    auto show = make<QData_Diapo>();
    show->id = id;
    show->diapo = {Picture("title/sky")};
    if (id > 0) show->allid_Voice = {id};
    shows->bdDiapos.add(show);
  }
  DiveZiz::_assetCache->AddScriptable("bd_voiceDiapos", voices);
  DiveZiz::_assetCache->AddScriptable("bd_diapos", shows);
  theWorld().load("Scene_Continent");
  frames(2);
  window().OpenDiapo([] {}, {0, 1, 2});
  for (bool speaks : {false, true, true}) {
    frames(2);
    EXPECT_EQ(SoundManager::instance->general.playing(), speaks);
    window().btnNext->click();
  }
  frames(2);
  EXPECT_FALSE(SoundManager::instance->general.playing());
}

TEST_F(StoryWindow, TheBackKeyLeavesTheStoryAndNotTheWindowBehind) {
  device().platform = Platform::Android;
  theWorld().load("Scene_Continent");
  frames(2);
  ASSERT_TRUE(QCore_UIManager::OpenWindow("UI_WinWiki"));
  window().OpenDiapo(nullptr, {11});
  frames(2);
  window().btnNext->click();
  frames(2);
  for (bool stillPlays : {true, false}) {
    theInput().press(Key::Back);
    frames(30);
    EXPECT_EQ(window().object().active(), stillPlays);
  }
  EXPECT_TRUE(QCore_UIManager::GetOpenedWindowOfType("UI_WinWiki"));
}

// The slides stand there a moment before the loading screen goes, and the phone's key reaches them.
TEST_F(StoryWindow, WhoGoesBackAtOnceIsLedOut) {
  device().platform = Platform::Android;
  data->diaposVues = {1};
  theWorld().load("Scene_Continent");
  frames(2);
  UI_WinOption::isReview = 2;
  LoadingManager::leave(ModeGameplay::Continent);
  while (LoadingManager::CurrentScene != SceneLoad::Diapositive) frames(1);
  frames(10);
  ASSERT_TRUE(LoadingManager::LoadingScreenActive());
  theInput().press(Key::Back);
  pass(5);
  EXPECT_EQ(LoadingManager::CurrentScene, SceneLoad::Continent);
}

TEST_F(StoryWindow, ALessonCardShowsOnceWhileItsStageLoads) {
  auto secondsToFight = [] {
    data->exmodeGameplay = +ModeGameplay::Continent;
    LoadingManager::LoadScene();
    double start = theClock().realNow();
    while (LoadingManager::CurrentScene != SceneLoad::PuzzleCombat && theClock().realNow() < start + 20) frames(1);
    double took = theClock().realNow() - start;
    while (LoadingManager::LoadingScreenActive()) frames(1);
    theWorld().load("Scene_Continent");
    return took;
  };
  GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(12, 1, false).result();
  EXPECT_GT(secondsToFight(), 4);
  EXPECT_TRUE(data->diaposVues.contains(8)) << "the encyclopaedia has it now";
  EXPECT_LT(secondsToFight(), 1);
}

TEST_F(WrittenSlideshow, AnAnimationGoesOnWithItsSlides) {
  write("animations/bell.json",
        R"({ "parameters": { "avancer": "trigger", "reculer": "trigger", "ring": "trigger" }, "states": {
    "One": { "next": [{ "to": "Two", "when": "avancer" }] },
    "Two": { "next": [{ "to": "Three", "when": "avancer" }, { "to": "One", "when": "reculer" }, { "to": "Ring", "when": "ring" }] },
    "Three": {}, "Ring": {} } })");
  write("templates/bell.json", R"({ "Animator": { "animation": "bell" } })");
  auto& window = play(
      {{"1",
        R"({ "isDiapoAnime": true, "nombreStateAnimator": 3, "prefabAnimeDiapo": "bell", "diapo": [], "nbreChamp": 3, "noSaveWiki": true })"}},
      {1});
  EXPECT_FALSE(data->diaposVues.contains(1));
  auto* bell = window.canvastuto->inChildren<Animator>(false);
  ASSERT_TRUE(bell) << "it is seen in a lesson, too";
  for (auto& words : window.txtTutoriel) EXPECT_TRUE(words->object().activeInTree());
  EXPECT_EQ(window.pagination->text, "1/3");
  window.btnNext->click();
  frames(3);
  EXPECT_EQ(bell->state(), "Two");
  window.btnPrev->click();
  frames(3);
  EXPECT_EQ(bell->state(), "One");
  window.btnNext->click();
  frames(3);
  act(window, "SetTriggers", {std::string("ring")});
  frames(3);
  EXPECT_EQ(bell->state(), "Ring");
  window.btnNext->click();
  frames(3);
  EXPECT_EQ(window.pagination->text, "3/3");
  EXPECT_FALSE(over);
  window.btnNext->click();
  frames(3);
  EXPECT_TRUE(over);
}

TEST_F(WrittenSlideshow, SlidesTurnAsTheirFileSays) {
  auto& window = play({{"13", R"({ "LireAvecDelaiUniforme": false, "delaiDiapo": [1, 3], "LectureEnBoucle": true })"},
                       {"14", R"({ "modeLecture": "manuel" })"}},
                      {13, 14});
  auto page = [&] { return window.pagination->text; };
  std::string turns;
  for (int i = 0; i < 5; ++i, pass(1)) turns += page() + " ";
  EXPECT_EQ(turns, "1/2 2/2 2/2 2/2 1/2 ");
  std::string song = window.title->text;
  pass(0.5);  // It has just turned.
  for (int i = 0; i < 2 && window.title->text == song; ++i) window.btnNext->click(), frames(2);
  EXPECT_NE(window.title->text, song);
  pass(30);
  EXPECT_EQ(page(), "1/2") << "this one waits for the player";
}

TEST_F(StoryWindow, WhoSkipsAPausedFilmGoesOn) {
  auto film = make<QData_Diapo>(), slides = make<QData_Diapo>();
  film->videoToPlayUrl = {"art:gems/red", "art:gems/red"};
  slides->id = 1;
  slides->diapo = {Picture("title/sky")};
  auto all = make<QAsset_ListDiapo>();
  all->bdDiapos = {film, slides};
  DiveZiz::_assetCache->AddScriptable("bd_diapos", all);
  theWorld().load("Scene_Continent");
  frames(2);
  window().OpenDiapo([] {}, {0, 1});
  frames(2);
  window().btnPause->click();
  EXPECT_TRUE(window().pauseIcon->active());
  window().btnSkip->click();
  EXPECT_FALSE(window().pauseIcon->active());
  pass(1);
  EXPECT_TRUE(window().goStory->active());
}
