#include "Testing.h"

namespace {

std::string said;

Task<int> add(int a, int b) {
  co_await nextFrame();
  co_return a + b;
}
Task<> fail(const char* why) {
  co_await nextFrame();
  throw std::runtime_error(why);
}

struct Ender : Component {
  Task<> work() {
    struct Guard {
      ~Guard() { said += " freed"; }
    } guard;
    co_await nextFrame();
    object().destroy();
    said += " still running";
    co_await nextFrame();
    said += " never";
  }
};

}  // namespace

TEST(Task, RunsAtOnceAndAChainCostsNoFrame) {
  said.clear();
  struct Tasks {
    static Task<int> sum() {
      said += "begun ";
      int sum = co_await add(1, 2);
      co_return sum + co_await add(10, 0);
    }
  };
  Task<int> sum = Tasks::sum();
  EXPECT_EQ(said, "begun ");
  frames(2);
  ASSERT_TRUE(sum.over());
  EXPECT_EQ(sum.result(), 13);
}

TEST(Task, ErrorsReachWhoAwaitsAndElseTheLog) {
  said.clear();
  struct Tasks {
    static Task<> tries() {
      try {
        co_await fail("one");
      } catch (const std::runtime_error& error) {
        said = error.what();
      }
    }
  };
  Tasks::tries();
  expectError("in a task: two");
  fail("two");
  frames(3);
  EXPECT_EQ(said, "one");
}

TEST(Task, RunningOneEndsAtItsNextWaitWhenItsOwnerGoes) {
  said.clear();
  theWorld().scene().addChild().add<Ender>().work();
  frames(3);
  EXPECT_EQ(said, " still running freed");
  EXPECT_EQ(tasks::count(), 0);
}

TEST(Task, WaitsFollowTheirClock) {
  said.clear();
  struct Tasks {
    static Task<> game() { co_await seconds(0.5f), said += "g"; }
    static Task<> watch() { co_await realSeconds(0.5f), said += "w"; }
    static Task<> short_(Cancel cancel) { said += co_await seconds(9, cancel) ? "full" : "cut"; }
    static Task<> asks(Answer<int> answer) { said += std::to_string(co_await answer); }
  };
  theClock().scale = 0.001f;
  Cancel cancel;
  Answer<int> answer;
  Tasks::game(), Tasks::watch(), Tasks::short_(cancel), Tasks::asks(answer), Tasks::asks(answer);
  pass(1);
  EXPECT_EQ(said, "w");
  theClock().scale = 1;
  pass(0.6);
  cancel.cancel();
  answer.give(7);
  answer.give(8);
  frames(1);
  EXPECT_EQ(said, "wg77cut");
  later([] { said += " later"; });
  EXPECT_EQ(said, "wg77cut");
  frames(1);
  EXPECT_EQ(said, "wg77cut later");
}
