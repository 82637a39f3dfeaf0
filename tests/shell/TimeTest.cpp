#include "Testing.h"
#include "core/QCore_TimeChronoIdle.h"
#include "core/QCore_TimeManager.h"
#include "shell/GlobalExecutionManager.h"

namespace {

GlobalExecutionManager& scheduler() { return *GlobalExecutionManager::Instance; }

Task<> later(std::string* told) {
  *told += "(";
  co_await seconds(1);
  *told += ")";
}

}  // namespace

TEST(GlobalExecutionManager, RunsNamedWorkWhenItIsDue) {
  std::string told;
  auto tell = [&](const char* what) { return [&told, what] { told += what; }; };
  EXPECT_TRUE(scheduler().ExecuteAction("later", tell("3"), 3));
  EXPECT_TRUE(scheduler().ExecuteAction("now", tell("0"), 0));
  EXPECT_FALSE(scheduler().ExecuteAction("now", tell("!"), 0)) << "pending already";
  EXPECT_FALSE(scheduler().ExecuteAction("nothing", nullptr, 0));
  EXPECT_TRUE(scheduler().InLoopOf(3).ExecuteAction("thrice", tell("t"), 0));
  EXPECT_TRUE(scheduler().InLoopOf(5).ExecuteCoroutine(
      "task", [&] { return later(&told); }, 0));
  EXPECT_EQ(told, "");
  frames(5);
  EXPECT_EQ(told, "0t(tt");
  pass(3);
  EXPECT_EQ(told, "0t(tt)3");
}

TEST(GlobalExecutionManager, WorkMayChangeTheList) {
  std::string told;
  scheduler().ExecuteAction(
      "a",
      [&] {
        told += "a";
        scheduler().UnregisterExecution("b");
        scheduler().ExecuteAction(
            "d", [&] { told += "d"; }, 0);
        throw std::runtime_error("no server");
      },
      0);
  scheduler().ExecuteAction(
      "b", [&] { told += "b"; }, 0);
  scheduler().ExecuteAction(
      "c", [&] { told += "c"; }, 0);
  expectError("no server");
  frames(2);
  EXPECT_EQ(told, "acd") << "others lose no run, and a failed one is not tried again";
}

TEST(GlobalExecutionManager, RunsWhenTheApplicationComesBack) {
  int resumed = 0, paused = 0;
  scheduler()
      .InLoopOf(GlobalExecutionManager::LOOP_INFINITE)
      .ExecuteAction(
          "back", [&] { ++resumed; }, GlobalExecutionManager::WHEN_APPLICATION_RESUME);
  scheduler().ExecuteAction(
      "away", [&] { ++paused; }, GlobalExecutionManager::WHEN_APPLICATION_PAUSE);
  frames(3);
  EXPECT_EQ(resumed + paused, 0);
  scheduler().ExecuteImmediately("back");
  for (int i = 0; i < 2; ++i) theWorld().pause(), theWorld().resume();
  EXPECT_EQ(resumed, 3);
  EXPECT_EQ(paused, 1);
  EXPECT_TRUE(scheduler().ExecutionExist("back"));
  EXPECT_FALSE(scheduler().ExecutionExist("away"));
}

TEST(QCore_TimeChronoIdle, CountsWhileThePlayerIsHereAndAway) {
  QCore_TimeChronoIdle chrono(1500, 2), still;
  int events = 0;
  chrono.OnCycleCompleted.add([&](auto&, int value) { events += value; });
  pass(10);
  EXPECT_NEAR(chrono.ElapsedTime, 10, 0.11);

  theWorld().pause();
  theClock().set(DateTime::ofUnix(theClock().unixSeconds() + 10800));
  theWorld().resume();
  EXPECT_EQ(events, 14);
  EXPECT_NEAR(chrono.ElapsedTime, 310, 1.1);
  EXPECT_EQ(chrono.ConsumeCycleCount(), 14);
  EXPECT_EQ(chrono.CummulatedCycleValue(), 0);

  theWorld().resume();
  QCore_TimeManager::ComputeIdleTime(DateTime::ofUnix(theClock().unixSeconds() + 10800).packed());
  EXPECT_EQ(chrono.CycleCount, 0) << "a clock that was set back gives nothing";
  EXPECT_EQ(still.CycleCount, 0);

  bool full = true;
  chrono.SetStopCondition([&] { return full; });
  pass(0.2);
  EXPECT_EQ(chrono.ElapsedTime, 0);
}

TEST(QCore_TimeChronoIdle, KnowsHowLongAYieldTakes) {
  QCore_TimeChronoIdle chrono(1500);
  chrono.ElapsedTime = 600;
  EXPECT_EQ(chrono.GetRemainingTimeToReachValue(2), 2400);
  EXPECT_EQ(chrono.GetRemainingTimeToReachValue(0), 0);
  chrono.CycleCount = 3;
  EXPECT_EQ(chrono.GetRemainingTimeToReachValue(2), 0);
}
