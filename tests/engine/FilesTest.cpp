#include "engine/file/Files.h"

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "Testing.h"
#include "engine/Background.h"
#include "engine/file/Folders.h"
#include "engine/file/Preferences.h"
#include "engine/file/Settings.h"

TEST(Files, AWriterKilledAtAnyMomentLeavesAWholeFile) {
  std::string home = Folders::home(), path = home + "/save", small(1000, 'a'), large(3000000, 'b');
  ASSERT_TRUE(Files::write(path, small));
  for (int i = 0; i < 50; ++i) {
    std::string before = *Files::read(path);
    pid_t writer = fork();
    if (writer == 0)
      while (true) Files::write(path, large), Files::write(path, small);
    while (Files::read(path) == before) usleep(100);  // Now it is at work.
    usleep(i * 100);
    kill(writer, SIGKILL);
    waitpid(writer, nullptr, 0);
    auto content = Files::read(path);
    ASSERT_TRUE(content == small || content == large) << "torn after " << content->size() << " bytes";
  }
  EXPECT_EQ(Files::list(home), std::vector<std::string>{"save"});  // Drafts don't show.
}

TEST(Files, FoldersAndFailures) {
  std::string home = Folders::home();
  EXPECT_EQ(Files::read(home + "/none"), std::nullopt);
  EXPECT_TRUE(Files::remove(home + "/none"));
  std::string bytes("a\0b\r\n", 5);
  ASSERT_TRUE(Files::write(home + "/deep/er/one", bytes));
  EXPECT_EQ(Files::read(home + "/deep/er/one"), bytes);
  expectError("can't write");
  EXPECT_FALSE(Files::write(home + "/deep/er", "a folder stands here"));
  expectError("can't copy");
  EXPECT_FALSE(Files::copy(home + "/none", home + "/deep/er/one"));
  EXPECT_EQ(Files::read(home + "/deep/er/one"), bytes);

  EXPECT_TRUE(Files::copy(home + "/deep/er/one", home + "/two"));
  EXPECT_TRUE(Files::setAside(home + "/two"));
  EXPECT_TRUE(Files::move(home + "/deep/er/one", home + "/two"));
  EXPECT_TRUE(Files::setAside(home + "/two"));
  EXPECT_EQ(Files::list(home + "/damaged"), (std::vector<std::string>{"two", "two.2"}));
}

TEST(Files, PreferencesOutliveTheRunAndSurviveDamage) {
  std::string home = Folders::home();
  Preferences::write("volume", 3.0f);
  Preferences::write("consent", 1);
  Preferences::write("name", "Éwineh \xff");
  Background::wait();
  auto restart = [&] { Folders::home(home + "/elsewhere"), Preferences::has(""), Folders::home(home); };
  restart();
  EXPECT_EQ(Preferences::read("volume", 0.0f), 3.0f);
  EXPECT_EQ(Preferences::read("volume", 7), 7);  // It is no whole number.
  EXPECT_EQ(Preferences::read("consent", 0), 1);
  EXPECT_TRUE(Preferences::read("name", "").starts_with("Éwineh "));
  Preferences::remove("consent");
  EXPECT_FALSE(Preferences::has("consent"));

  for (std::string damage : {"", "{\"volume\": 3", "[1]", "\xff\xfe"}) {
    Background::wait();
    ASSERT_TRUE(Files::write(home + "/preferences.json", damage));
    restart();
    EXPECT_EQ(Preferences::read("volume", 7.0f), 7.0f);
    Preferences::write("volume", 3.0f);
  }
  EXPECT_EQ(Files::list(home + "/damaged").size(), 4);
}

TEST(Files, SettingsNameWhatIsWrong) {
  EXPECT_EQ(Settings::text("cipher.salt").size(), 16);
  EXPECT_EQ(Settings::text("cipher.vector").size(), 16);
  EXPECT_EQ(Settings::text("cipher.passPhrase").size(), 20);
  Settings::change("studio.address", "http://here");
  EXPECT_EQ(Settings::text("servers.publicAddress"), "http://here/ip");
  std::string none = Folders::home() + "/settings.json";
  ASSERT_TRUE(Files::write(none, "{}"));
  EXPECT_NO_THROW(Settings::readFile(none));
  for (auto& [wrong, message] :
       std::map<std::string, std::string>{{"servers.none", "settings.json: \"servers.none\" is missing"},
                                          {"studio.port", "settings.json: \"studio.port\" is not a text"}}) {
    try {
      Settings::text(wrong);
      ADD_FAILURE() << wrong;
    } catch (const std::runtime_error& error) {
      EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
    }
  }
}

TEST(Files, AreWrittenWhileACalculationGoesOn) {
  std::promise<void> written;
  auto calculation =
      inBackground([done = written.get_future().share()] { return done.wait_for(std::chrono::seconds(20)); },
                   Background::Worker::Calculations);
  inBackground([&] { written.set_value(); });
  Background::wait();
  EXPECT_EQ(calculation.result(), std::future_status::ready);
}

TEST(Files, BackgroundWorkKeepsItsOrderAndBringsItsResults) {
  std::vector<int> order;  // Only touched by the worker until the end.
  auto slow = inBackground([&] { return usleep(3000), order.push_back(1), std::string("slow"); });
  auto broken = inBackground([&]() -> int { throw std::runtime_error("broken"); });
  auto last = inBackground([&] { order.push_back(2); });
  EXPECT_TRUE(Background::busy());
  EXPECT_FALSE(slow.over());
  Background::wait();
  EXPECT_FALSE(Background::busy());
  EXPECT_EQ(slow.result(), "slow");
  EXPECT_THROW(broken.result(), std::runtime_error);
  EXPECT_TRUE(last.over());
  EXPECT_EQ(order, (std::vector{1, 2}));
}
