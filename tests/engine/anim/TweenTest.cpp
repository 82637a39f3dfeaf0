#include "engine/anim/Tween.h"

#include "Testing.h"

namespace {

struct Mover : Component {
  Task<> waitFor(Tween tween, std::string& heard) { heard += co_await tween ? "arrived " : "stopped "; }
};

}  // namespace

TEST(Tween, GoesFromTheOneValueToExactlyTheOther) {
  Object& object = theWorld().scene().addChild();
  std::vector<float> values;
  int ends = 0;
  tween(object, 0.1f, 0.7f, 0.1f, [&](float value) { values.push_back(value); }).ease(Ease::Linear).then([&] {
    ++ends;
  });
  Tween move = moveTo(object, {3, 4, 5}, 0);
  EXPECT_TRUE(isTweened(object));
  frames(1);
  EXPECT_EQ(object.at(), Vec3(3, 4, 5)) << "no seconds: at once";
  EXPECT_FALSE(move.running());
  EXPECT_NEAR(values.front(), 0.2f, 0.001f) << "time has passed since it was made";
  frames(5);
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(values.size(), 6u);
  EXPECT_EQ(values.back(), 0.7f);
  frames(2);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(isTweened(object));
}

TEST(Tween, MayBeStoppedFromInside) {
  Object &object = theWorld().scene().addChild(), &other = theWorld().scene().addChild();
  int steps = 0, ends = 0;
  Tween self = tween(object, 0, 1, 1, [&](float) {
                 if (++steps == 2) self.cancel();
               }).then([&] { ++ends; });
  Ref<Object> lost = &object;
  // What follows destroys the owner of the next one, which then has neither a step nor an end.
  after(other, 0.1f, [&] { lost->destroy(); });
  tween(object, 0, 1, 0.1f, [&](float) { lost->name = "still there"; }).then([&] { ++ends; });
  frames(20);
  EXPECT_EQ(steps, 2);
  EXPECT_EQ(ends, 0);
  EXPECT_FALSE(lost);
}

TEST(Tween, EndsWithTheComponentThatItBelongsTo) {
  Object& object = theWorld().scene().addChild();
  auto& part = object.add<Mover>();
  int steps = 0;
  tween(part, 0, 1, 1, [&](float) { ++steps; });
  frames(2);
  part.remove();
  EXPECT_FALSE(isTweened(object));
  frames(2);
  EXPECT_EQ(steps, 2);
}

TEST(Tween, TasksWaitForIt) {
  auto& mover = theWorld().scene().addChild().add<Mover>();
  Object &a = theWorld().scene().addChild(), &b = theWorld().scene().addChild(), &c = theWorld().scene().addChild();
  std::string heard;
  mover.waitFor(moveTo(a, {1, 0}, 0.1f), heard);
  mover.waitFor(moveTo(b, {1, 0}, 0.2f), heard);
  mover.waitFor(moveTo(c, {1, 0}, 0.2f), heard);
  frames(7);
  EXPECT_EQ(heard, "arrived ");
  b.destroy();
  cancelTweens(c);
  frames(1);
  EXPECT_EQ(heard, "arrived stopped stopped ");
}

TEST(Tween, PauseHoldsItUnlessItRunsInRealTime) {
  Object& object = theWorld().scene().addChild();
  pass(1);
  theClock().scale = 0.001f;
  pass(1);
  float scaled = 0, real = 0;
  tween(object, 0, 1, 0.5f, [&](float value) { scaled = value; });
  tween(object, 0, 1, 0.5f, [&](float value) { real = value; }).realTime().delay(0.5f);
  pass(0.5);
  EXPECT_EQ(real, 0);
  pass(0.52);
  EXPECT_EQ(real, 1);
  EXPECT_LT(scaled, 0.01f);
}

TEST(Tween, CurvesLeadFromStartToEndWithoutJumps) {
  for (auto& [name, value] : valuesOf<Ease>()) {
    auto ease = static_cast<Ease>(value);
    EXPECT_EQ(eased(ease, 0), 0) << name;
    EXPECT_EQ(eased(ease, 1), 1) << name;
    float widest = 0;
    for (int i = 1; i <= 1000; ++i)
      widest = std::max(widest, std::abs(eased(ease, i / 1000.f) - eased(ease, (i - 1) / 1000.f)));
    EXPECT_LT(widest, ease == Ease::Step ? 1.1f : 0.03f) << name;
  }
}
