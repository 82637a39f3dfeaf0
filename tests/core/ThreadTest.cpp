#include "AssetFolder.h"
#include "core/Comp_ThreadCarrier.h"
#include "core/DiveZiz_Thread.h"
#include "engine/anim/Animator.h"

using namespace DiveZiz;

namespace {

Task<int> sevenAfter(float time) {
  co_await seconds(time);
  co_return 7;
}
Task<bool> answer(const bool* yes) {
  co_await nextFrame();
  co_return *yes;
}

}  // namespace

TEST(Thread, ActionsRunInOrderAndNeverInsideTheCall) {
  std::string told;
  Task<> first = RunOnTheMainThreadAsync([&] {
    told += "a";
    RunOnTheMainThreadAsync([&] { told += "c"; });
  });
  RunOnTheMainThreadAsync([&] { told += "b"; });
  Task<> held = WaitCondition([&] { return told += "?", true; });
  EXPECT_EQ(told, "");
  frames(1);
  EXPECT_EQ(told, "abc?") << "what an action adds runs in the same turn, conditions after the actions";
  frames(1);
  EXPECT_TRUE(first.over() && held.over());
}

TEST(Thread, AFailingActionOrConditionHoldsNobodyUp) {
  bool ran = false;
  Task<> broken = RunOnTheMainThreadAsync([] { throw std::runtime_error("no such hero"); });
  Task<> after = RunOnTheMainThreadAsync([&] { ran = true; });
  Task<> wait = WaitCondition([]() -> bool { throw std::runtime_error("no such scene"); });
  expectError("no such hero");
  expectError("no such scene");
  frames(2);
  EXPECT_TRUE(ran && broken.over() && after.over() && wait.over());
}

TEST(Thread, WaitsEndWithTheCarrier) {
  Task<> never = WaitCondition([] { return false; });
  Task<int> late = RunOnTheMainThreadAsync(sevenAfter(5)), soon = RunOnTheMainThreadAsync(sevenAfter(0.1f));
  pass(0.2);
  EXPECT_FALSE(never.over() || late.over());
  EXPECT_EQ(soon.result(), 7);
  expectError("masterThreadCarrier is null");
  masterThreadCarrier->object().destroy();
  frames(1);
  EXPECT_TRUE(never.over());
  EXPECT_EQ(late.result(), 0);
  EXPECT_TRUE(RunOnTheMainThreadAsync([] { FAIL(); }).over()) << "without a carrier nothing waits, and nothing runs";
}

using AnimationEnd = AssetFolder;

TEST_F(AnimationEnd, IsTheEndOfTheRoundThatPlays) {
  write("animations/round.json", R"({"states": {"Turn": {"length": 4, "loop": true}}})");
  auto& animator = theWorld().scene().addChild("wheel").add<Animator>();
  animator.animation = Animation::named("round");
  pass(9);
  bool told = false;
  Task<> ended = WaitAnimEnd(&animator, &animator), after = WaitAnimEndCoroutine(&animator, [&] { told = true; });
  pass(2.5);
  EXPECT_FALSE(ended.over() || told) << "a quarter of the third round was over";
  pass(0.7);
  EXPECT_TRUE(ended.over() && told);
  Task<> orphan = WaitAnimEnd(&animator, &animator);
  pass(0.5);
  animator.object().destroy();
  frames(2);
  EXPECT_TRUE(orphan.over());
  EXPECT_TRUE(WaitAnimEnd(nullptr, nullptr).over());
}

TEST(Thread, ASlowTestEndsAWaitToo) {
  bool yes = false;
  int asked = 0;
  Task<> wait = WaitConditionAsync([&] { return ++asked, false; }, {[&] { return answer(&yes); }});
  frames(5);
  EXPECT_FALSE(wait.over());
  yes = true;
  frames(5);
  EXPECT_TRUE(wait.over());
  int before = asked;
  frames(5);
  EXPECT_EQ(asked, before) << "nobody asks after the end";
}

TEST(Thread, TimedOperationGivesUp) {
  Task<int> slow = TimedOperation(sevenAfter(1), 500), quick = TimedOperation(sevenAfter(0.1f), 500);
  pass(0.6);
  EXPECT_EQ(slow.result(), 0);
  EXPECT_EQ(quick.result(), 7);
}
