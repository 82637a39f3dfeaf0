#include <unistd.h>

#include <mutex>

#include "Boot.h"
#include "Testing.h"
#include "engine/Background.h"
#include "engine/Where.h"
#include "engine/draw/Screen.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/web/WebRequest.h"
#include "platform/Device.h"

namespace {

std::mutex mutex;
std::vector<std::string> expected, allowed, errors;

// Sets the stage for each test and looks at the log when it ends.
class Stage : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    expected.clear();
    allowed.clear();
    errors.clear();
    theWorld().clear();
    theClock() = Clock();
    theClock().set(DateTime::ofUnix(1782900000));
    theRandom().seed(1);
    Screen::resize(720, 1280);
    device() = {};
    // In memory where that can be: game time runs fast, and the game writes to the disk every second of it.
    std::string place = access("/dev/shm", W_OK) == 0 ? "/dev/shm/" : testing::TempDir();
    // A new place each time: what earlier tests wrote, and what is still remembered of it, counts no more.
    static int run = 0;
    Folders::home(place + "selvane-" + std::to_string(getpid()) + "-" + std::to_string(++run));
    Settings::change("studio.address", "http://127.0.0.1:9");  // Not the studio of a game that somebody plays.
    boot();
  }
  void OnTestEnd(const testing::TestInfo&) override {
    theWorld().clear();
    WebRequest::cancelAll();
    Background::wait();
    Files::remove(Folders::home());
    std::lock_guard lock(mutex);
    for (auto& error : errors) ADD_FAILURE() << "logged error: " << error;
    for (auto& part : expected) ADD_FAILURE() << "this error never came: " << part;
  }
};

}  // namespace

void expectError(const std::string& part) { expected.push_back(part); }
void allowErrors(const std::string& part) { allowed.push_back(part); }

void frames(int count) {
  while (count-- > 0) {
    Background::wait();
    theWorld().frame(1 / 60.0);
  }
}
void pass(double seconds) { frames(static_cast<int>(std::ceil(seconds * 60 - 1e-6))); }

// The search for leaks otherwise trips over the memory of graphics drivers that were unloaded before it.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
// Nor are the leaks of those drivers and of some libraries ours.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libgallium\nleak:libEGL_mesa\nleak:libSDL3\nleak:FT_Glyph_To_Bitmap";
}

int main(int count, char** arguments) {
  setenv("TZ", "IST-5:30", 1);  // The player's clock isn't the world's.
  Screen::hide();
  findsWhereThrown = !std::getenv("GTEST_TOTAL_SHARDS");  // Run a failing test alone to see the place.
  testing::InitGoogleTest(&count, arguments);
  testing::UnitTest::GetInstance()->listeners().Append(new Stage);
  setLogLevel(LogLevel::Error);
  setLogListener([](LogLevel level, const std::string& text) {
    if (level != LogLevel::Error) return;
    std::lock_guard lock(mutex);
    auto told = [&](auto& part) { return text.find(part) != text.npos; };
    if (std::any_of(allowed.begin(), allowed.end(), told)) return;
    auto known = std::find_if(expected.begin(), expected.end(), told);
    if (known == expected.end())
      errors.push_back(text);
    else
      expected.erase(known);
  });
  return RUN_ALL_TESTS();
}
