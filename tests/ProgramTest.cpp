// The program as players start it.
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <thread>

#include "Testing.h"
#include "engine/file/Files.h"

extern char** environ;

namespace {

// Whether anything can be heard in what a sound device would have played.
bool isHeard(const std::string& file) {
  std::ifstream in(file, std::ios::binary);
  in.seekg(100);
  for (std::int16_t sample; in.read(reinterpret_cast<char*>(&sample), 2);)
    if (std::abs(sample) > 500) return true;
  return false;
}

}  // namespace

TEST(Program, CanBeHeard) {
  std::string home = "/dev/shm/selvane-heard-" + std::to_string(getpid()), heard = home + "/heard.wav";
  Files::write(home + "/device.conf",
               "drivers = wave\nchannels = stereo\nsample-type = int16\n[wave]\nfile = " + heard + "\n");
  std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "selvane", log = home + "/log";
  std::vector<std::string> settings = {
      "ALSOFT_CONF=" + home + "/device.conf", "SELVANE_HOME=" + home, "DISPLAY=none", "SDL_VIDEODRIVER=dummy",
      "ASAN_OPTIONS=detect_leaks=0",          "ALSOFT_LOGLEVEL=1"};
  std::vector<char*> all;
  for (char** one = environ; *one; ++one) all.push_back(*one);
  for (auto& one : settings) all.insert(all.begin(), one.data());
  all.push_back(nullptr);
  posix_spawn_file_actions_t output;
  posix_spawn_file_actions_init(&output);
  posix_spawn_file_actions_addopen(&output, 1, log.c_str(), O_WRONLY | O_CREAT, 0600);
  posix_spawn_file_actions_adddup2(&output, 1, 2);
  char* words[] = {program.data(), nullptr};
  pid_t game = 0;
  ASSERT_EQ(posix_spawn(&game, program.c_str(), &output, nullptr, words, all.data()), 0);
  posix_spawn_file_actions_destroy(&output);

  int result = 0;
  bool music = false, runs = true;
  for (int tries = 0; tries < 600 && runs && !music; ++tries) {
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    music = isHeard(heard);
    runs = waitpid(game, &result, WNOHANG) == 0;
  }
  EXPECT_TRUE(music);
  if (runs) {
    kill(game, SIGTERM);
    waitpid(game, &result, 0);
  }
  std::string told = Files::read(log).value_or("");
  EXPECT_TRUE(WIFEXITED(result) && WEXITSTATUS(result) == 0) << told;
  EXPECT_EQ(told.find("not closed"), std::string::npos) << "the sound device is closed in the end";
  Files::remove(home);
}
