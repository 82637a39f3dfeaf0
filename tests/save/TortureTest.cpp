// Kills the game while it saves and damages its files, over and over. tools/torture-saves does it 1,000 times.
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <random>

#include "Testing.h"
#include "core/DiveZiz_Cipher.h"
#include "core/GameManager.h"
#include "engine/Background.h"
#include "engine/file/Files.h"
#include "save/DiveZiz_SavePatches.h"
#include "save/Player.h"
#include "save/QMgr_SaveManager.h"

using GameManager::data;

namespace {

int rounds() {
  const char* wanted = std::getenv("SAVE_ROUNDS");
  return wanted ? std::atoi(wanted) : 50;
}

std::mt19937 chance(7);
int below(int limit) { return static_cast<int>(chance() % limit); }

// Loads the game, tells how far it is, and then plays and saves until somebody kills it. Each score is told once it is
// on the disk.
[[noreturn]] void playOn(int report) {
  auto tell = [&](int score) { return ::write(report, &score, sizeof score) == sizeof score; };
  player::start();
  tell(data->score);
  while (true) {
    int score = ++data->score;
    auto saving = QMgr_SaveManager::SaveGame();
    while (!saving.over()) theWorld().frame(1 / 60.0);
    if (saving.result()) tell(score);
  }
}

enum class Damage { CutShort, Empty, OtherPhrase, FlippedBit };

std::string damaged(std::string text, Damage kind) {
  switch (kind) {
    case Damage::CutShort: text.resize(below(static_cast<int>(text.size()))); break;
    case Damage::Empty: text.clear(); break;
    case Damage::OtherPhrase:
      text = DiveZiz::Encrypt(DiveZiz::Decrypt(text, DiveZiz::SavePassPhrase()), "another pass phrase");
      break;
    case Damage::FlippedBit: text[below(static_cast<int>(text.size()))] ^= static_cast<char>(1 << below(8)); break;
  }
  return text;
}

}  // namespace

// Started by the test below, since a process can only be copied while it has no other threads.
TEST(SaveTorture, DISABLED_KillsInAProcessOfTheirOwn) {
  DiveZiz::ApplySavePatches(false, false);  // Reads the game's data once, for all players.
  int saved = 0;
  for (int round = 0; round < rounds(); ++round) {
    int report[2];
    ASSERT_EQ(pipe(report), 0);
    pid_t player = fork();
    if (player == 0) playOn(report[1]);
    close(report[1]);
    std::vector<int> told;
    int score;
    auto hear = [&] { return read(report[0], &score, sizeof score) == sizeof score && (told.push_back(score), true); };
    if (below(4)) hear() && hear();  // Most die while they play, some while they load.
    usleep(below(50000));
    kill(player, SIGKILL);
    int status = 0;
    waitpid(player, &status, 0);
    while (hear()) {
    }
    close(report[0]);
    ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) << "it ended by itself in round " << round;
    if (told.empty()) continue;
    ASSERT_GE(told.front(), saved) << "progress was lost in round " << round;
    saved = told.back();
  }
  EXPECT_GE(saved, rounds() / 2) << "the players got nowhere";
}

TEST(SaveTorture, Kills) {
  char self[4096] = {};
  ASSERT_GT(readlink("/proc/self/exe", self, sizeof self - 1), 0);
  std::string command = "env -u GTEST_TOTAL_SHARDS -u GTEST_SHARD_INDEX '" + std::string(self) +
                        "' --gtest_brief=1 --gtest_also_run_disabled_tests --gtest_filter='SaveTorture.DISABLED_*'";
  EXPECT_EQ(std::system(command.c_str()), 0);
}

TEST(SaveTorture, DamagedFiles) {
  player::start();
  std::map<std::string, std::string> intact;
  for (data->score = 1; data->score <= 4; ++data->score) player::save();
  for (auto& name : player::files("DataSelvaneZVXSaves_"))
    intact[name] = *Files::read(QMgr_SaveManager::DataSaveDirectory() + "/" + name);
  ASSERT_EQ(intact.size(), 4u);

  for (int round = 0; round < rounds(); ++round) {
    Background::wait();  // The load before still tidies up.
    Files::remove(QMgr_SaveManager::DataSaveDirectory());
    int newest = 0, score = 0, firstDamaged = 2 + below(3);
    for (auto& [name, text] : intact) {
      std::string now = text;
      auto kind = static_cast<Damage>(below(4));
      if (++score >= firstDamaged) now = damaged(text, kind);
      // A flipped bit may lie where Base64 has bits to spare.
      bool harmless = now == text;
      try {
        harmless = harmless || DiveZiz::Decrypt(now, DiveZiz::SavePassPhrase()) ==
                                   DiveZiz::Decrypt(text, DiveZiz::SavePassPhrase());
      } catch (const std::exception&) {
      }
      if (harmless) newest = score;
      Files::write(QMgr_SaveManager::DataSaveDirectory() + "/" + name, now);
    }
    ASSERT_TRUE(player::start());
    ASSERT_EQ(data->score, newest) << "in round " << round;
  }
}
