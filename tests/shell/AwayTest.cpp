// The player leaves the game, and comes back.
#include "Boot.h"
#include "Testing.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/Background.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/sound/Voice.h"
#include "platform/Device.h"
#include "platform/Notifications.h"
#include "save/Player.h"
#include "shell/LoadingManager.h"
#include "start/DiveZiz_Start.h"
#include "studio/Studio.h"

using GameManager::data;

namespace {

constexpr int minute = 60;

// From the first scene to the title.
void start() {
  theWorld().load("Scene_Logo");
  auto there = [] {
    return LoadingManager::CurrentScene == QData_Enum::SceneLoad::Titre && !LoadingManager::LoadingScreenActive();
  };
  for (int i = 0; i < 600 && !there(); ++i) frames(1);
  ASSERT_TRUE(there());
}

void letPass(int seconds) { theClock().set(DateTime::ofUnix(theClock().unixSeconds() + seconds)); }

int& lifeOfFirstHero() { return data->heroesData[0]->statsval[+QData_Enum::StatsValName::HP]; }

void save() {
  GameManager::SavePartie();
  frames(3);
}

void restart() {
  theWorld().clear();
  Background::wait();
  boot();
  start();
}

}  // namespace

TEST(Away, AClockSetBackAndRightAgainFillsNoBolts) {
  Studio studio;
  start();
  data->data_Energie->vodavazNormaux = 1;
  save();
  constexpr int day = 24 * 60 * minute;
  for (int change : {-day, day}) {
    letPass(change);
    restart();
    EXPECT_EQ(data->data_Energie->vodavazNormaux, 1);
    save();
  }
}

TEST(Away, WeeksOnTheMapFillTheJarWithoutAThousandSaves) {
  player::start();
  theWorld().scene().name = GameManager::nameSceneContinent;
  data->data_Energie->vodavazNormaux = 4;
  lifeOfFirstHero() = 1;
  player::save();
  auto newest = [] {
    std::string name = player::files("DataSelvaneZVXSaves_").back();
    return std::stoi(name.substr(name.rfind('_') + 1));
  };
  int before = newest();
  theWorld().pause();
  letPass(21 * 24 * 60 * minute);
  theWorld().resume();
  frames(5);
  EXPECT_EQ(data->data_Energie->vodavazTotale(), 5);
  EXPECT_LE(newest() - before, 5);
  EXPECT_GT(lifeOfFirstHero(), 1) << "heroes rest in the background, too";

  data->data_Energie->vodavazNormaux = 1;
  letPass(8 * 60 * minute);
  frames(5);
  EXPECT_EQ(data->data_Energie->vodavazTotale(), 5) << "a laptop slept, and told the game nothing";
  data->data_Energie->vodavazNormaux = 1;
  letPass(8 * 60 * minute);
  theWorld().pause();  // It wakes at its lock screen.
  theWorld().resume();
  frames(5);
  EXPECT_EQ(data->data_Energie->vodavazTotale(), 5) << "a laptop slept, and told the game when it woke";
}

TEST(Away, WhoLeavesBeforeTheTitleFindsTheMessagesOfBefore) {
  Studio studio;
  device().platform = Platform::Android;  // Others show no messages.
  start();
  data->storyVar = 2;  // The next start goes straight to the map.
  data->data_Energie->vodavazNormaux = 1;
  theWorld().pause();
  auto texts = [] {
    std::vector<std::string> all;
    for (auto& one : Notifications::scheduled()) all.push_back(one.title + ": " + one.text);
    return all;
  };
  auto before = texts();
  EXPECT_EQ(before.size(), 2);

  theWorld().clear();
  Background::wait();
  boot();
  theWorld().load("Scene_Logo");
  frames(2);
  theWorld().pause();
  EXPECT_EQ(texts(), before);
  theWorld().resume();
  for (int i = 0; i < 600 && !texts().empty(); ++i) frames(1);
  EXPECT_TRUE(texts().empty()) << "who plays needs none";
  theWorld().pause();
  EXPECT_EQ(texts(), before);
}

TEST(Away, SignsOfLifeSpareThePhonesMemory) {
  auto written = [] { return Files::read(Folders::home() + "/preferences.json"); };
  pass(3);
  auto first = written();
  ASSERT_TRUE(first);
  pass(20);
  EXPECT_EQ(written(), first) << "each write wears it";
  theWorld().pause();
  Background::wait();
  EXPECT_NE(written(), first) << "who leaves is away from then on";
}

TEST(Away, TimeCountsOnce) {
  Studio studio;
  device().platform = Platform::Android;  // Others show no messages.
  start();
  Voice tune;
  tune.clip = "tunes/map";
  tune.group = "Music";
  tune.loop = true;
  tune.play();
  frames(60);
  data->data_Energie->vodavazNormaux = 1;
  lifeOfFirstHero() = 1;
  float played = data->dureeSession;
  double heard = tune.time();

  theWorld().pause();
  letPass(85 * minute);
  // Phones tell it twice, and players change their mind.
  theWorld().resume();
  theWorld().resume();
  theWorld().pause();
  theWorld().resume();
  frames(6);
  auto& energy = *data->data_Energie;
  EXPECT_EQ(energy.vodavazNormaux, 4);
  EXPECT_NEAR(energy.chronoIdle.ElapsedTime, 10 * minute, 2) << "towards the next bolt";
  EXPECT_NEAR(data->dureeSession, played + 0.1, 0.05) << "nobody played meanwhile";
  EXPECT_NEAR(tune.time(), heard + 0.1, 0.02) << "the music goes on where it was";
  EXPECT_EQ(Notifications::scheduled().size(), 2) << "each message to come takes the place of the one before";
  device() = {};

  // The phone ends the game in the background.
  energy.vodavazNormaux = 1;
  save();
  theWorld().pause();
  letPass(55 * minute);
  restart();
  EXPECT_EQ(data->data_Energie->vodavazNormaux, 3);
  EXPECT_NEAR(data->data_Energie->chronoIdle.ElapsedTime, 15 * minute, 6) << "with what was on its way before";
  EXPECT_GT(lifeOfFirstHero(), 1) << "heroes rest while the game is closed";

  // The save is read again, as after a log-out.
  lifeOfFirstHero() = 1;
  save();
  Task<> again = DiveZiz::LoadLocalSave();
  for (int i = 0; i < 100 && !again.over(); ++i) frames(1);
  EXPECT_EQ(data->data_Energie->vodavazNormaux, 3);
  EXPECT_LE(lifeOfFirstHero(), 2);
}
