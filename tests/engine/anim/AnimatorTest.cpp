#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"

#include "AssetFolder.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/object/Call.h"

namespace {

std::string told;

// Notes what the animator beside it shows in each hook.
struct Watcher : Component {
  DESCRIBED(Watcher, Component)
  int strength = 1;
  std::string word = "rest", late;
  float reach = 0;

  Animator& animator() { return *object().inParents<Animator>(); }
  void onCreated() override { told += animator().state() + " "; }
  void onLateFrame() override { late = animator().state(); }
  void strike(int force) { told += "strike" + std::to_string(force) + " "; }
  void perish() { object().destroy(); }
};
FIELDS(Watcher, strength, word, reach)
ACTIONS(Watcher, strike, perish)

struct AnimatorTest : AssetFolder {
  AnimatorTest() { told.clear(); }

  // A body with an arm, playing this file.
  Animator& play(const std::string& file) {
    static int number = 0;
    std::string name = "test-" + std::to_string(++number);
    write("animations/" + name + ".json", file);
    Object& body = theWorld().shelf().addChild("body");
    body.add<Watcher>();
    body.add<Animator>().animation = Animation::named(name);
    body.addChild("shoulder").addChild("arm").add<SpriteRenderer>();
    return *copy(body, theWorld().scene()).get<Animator>();
  }
};

}  // namespace

TEST_F(AnimatorTest, AnAskedStateShowsAfterFramesAndBeforeLateFrames) {
  Animator& animator = play(R"({"states": {"Stance": {"loop": true, "length": 2}, "Coup": {"length": 0.5}}})");
  EXPECT_EQ(told, "Stance ") << "in its first state before anybody is created";
  EXPECT_EQ(animator.length(), 2);
  frames(1);
  EXPECT_TRUE(animator.play("Coup"));
  EXPECT_EQ(animator.state(), "Stance") << "until the animators' step";
  frames(1);
  EXPECT_EQ(animator.object().get<Watcher>()->late, "Coup");
  EXPECT_EQ(animator.progress(), 0);
  pass(0.25);
  EXPECT_NEAR(animator.progress(), 0.5f, 0.001f);
  animator.play("Coup");
  frames(1);
  EXPECT_GT(animator.progress(), 0.5f) << "what plays goes on";
  animator.play("Coup", 0.25f);
  frames(1);
  EXPECT_NEAR(animator.progress(), 0.25f, 0.001f);
  EXPECT_FALSE(animator.play("Nothing"));
  animator.set("Nothing", 1);
  EXPECT_EQ(animator.value("Nothing"), 0);
  pass(1);
  EXPECT_NEAR(animator.progress(), 2.25f, 0.001f) << "keeps growing, though it stands at its end";
  animator.play("Coup");
  frames(1);
  EXPECT_EQ(animator.progress(), 0) << "what is over starts again";
}

TEST_F(AnimatorTest, TransitionsFollowParametersAlsoWhileTimeStandsStill) {
  Animator& animator = play(R"({
    "parameters": {"Attack1": false, "Attack2": false, "Return": false, "hit": "trigger", "Fall": false},
    "states": {
      "Stance": {"loop": true, "next": [{"to": "Atck_01", "when": "Attack1"}, {"to": "Hurt", "when": "hit"}]},
      "Atck_01": {"length": 0.5, "next": [{"to": "Atck_02", "when": "Attack2", "after": 1}, {"to": "Stance", "when": "Return", "after": 1}]},
      "Atck_02": {"length": 0.5, "next": "Stance"},
      "Hurt": {"length": 0.1, "next": "Stance"},
      "Die": {}
    },
    "any": [{"to": "Die", "when": "Fall"}]})");
  animator.set("Speed", 0);
  animator.set("Attack1", true);
  frames(1);
  EXPECT_EQ(animator.state(), "Atck_01") << "at once, though time stands still";
  animator.set("Attack1", false);
  animator.set("Attack2", true);
  animator.set("Return", true);
  frames(60);
  EXPECT_EQ(animator.state(), "Atck_01");
  animator.set("Speed", 1);
  frames(29);
  EXPECT_EQ(animator.state(), "Atck_01");
  frames(2);
  EXPECT_EQ(animator.state(), "Atck_02");

  // One long frame: through the end of this state, back to the stance, and on from there with the trigger.
  animator.trigger("hit");
  theWorld().frame(0.55);
  EXPECT_EQ(animator.state(), "Hurt");
  pass(0.12);
  EXPECT_EQ(animator.state(), "Stance");
  frames(5);
  EXPECT_EQ(animator.state(), "Stance") << "a trigger counts once";
  animator.play("Atck_01");
  animator.set("Fall", true);
  frames(1);
  EXPECT_EQ(animator.state(), "Die") << "asked state and transition in one step";
  frames(1);
  EXPECT_GT(animator.progress(), 0) << "it isn't entered again and again";
}

TEST_F(AnimatorTest, EventsComeOnceEachAlsoAtTheSeamOfALoop) {
  Animator& animator = play(R"({"states": {
    "Loop": {"loop": true, "length": 0.5, "events": [[0, "strike", 0], [0.25, "strike", 1], [0.5, "Watcher.strike", 2]]},
    "Once": {"length": 0.3, "events": [[0.1, "strike", 3], [0.3, "strike", 4]], "next": "End"},
    "End": {}}})");
  told.clear();
  frames(1);
  EXPECT_EQ(told, "strike0 ");
  theWorld().frame(0.6);
  EXPECT_EQ(told, "strike0 strike1 strike2 strike0 ") << "one long frame misses none";
  told.clear();
  pass(2);
  EXPECT_EQ(told.size(), 4 * std::string("strike1 strike2 strike0 ").size());
  animator.play("Once");
  frames(1);
  told.clear();
  animator.play("Once", 0.5f);
  frames(1);
  EXPECT_EQ(told, "") << "what lies before the start never came";
  animator.play("Once", 0);
  frames(1);
  theWorld().frame(5);
  EXPECT_EQ(told, "strike3 strike4 ") << "the last ones too, though the state is left";
  EXPECT_EQ(animator.state(), "End");
}

TEST_F(AnimatorTest, AnEventMayDestroyItsOwnObject) {
  Ref<Animator> animator =
      play(R"({"states": {"A": {"length": 0.1, "events": [[0.1, "perish"], [0.1, "strike"]], "next": "B"}, "B": {}}})");
  told.clear();
  pass(0.2);
  EXPECT_FALSE(animator);
  EXPECT_EQ(told, "");
}

TEST_F(AnimatorTest, PartsMoveAndComeBackToWhereTheyWere) {
  Animator& animator = play(R"({
    "late": {"arm": 0.1},
    "states": {
      "Rest": {},
      "Up": {"length": 1, "tracks": {
        "arm.at.y": [[0, 0], [0.5, 10, "Linear"]], "arm.scale": [[0, 2]], "turn": [[0, 90]],
        "arm.alpha": [[0, 0.5]], "arm.SpriteRenderer.on": [[0, true], [0.5, false]], "shoulder.active": [[0, true], [0.9, false]],
        "Watcher.word": [[0, "up"]], "Watcher.strength": [[0, 5], [0.2, 6]], "sword?.turn": [[0, 1]]}},
      "Glide": {"blend": 0.2}},
    "layers": {"Hard": {"tracks": {"arm.alpha": [[0, 0]]}}}})");
  Object &shoulder = *animator.object().child("shoulder"), &arm = *shoulder.child("arm");
  auto& watcher = *animator.object().get<Watcher>();
  auto& sprite = *arm.get<SpriteRenderer>();
  arm.at({1, 1});
  watcher.word = "mine";
  animator.play("Up");
  pass(0.35 + 1 / 60.);
  EXPECT_NEAR(arm.pose().shift.y, 5, 0.01f) << "a late part is behind";
  EXPECT_EQ(arm.at(), Vec3(1, 1)) << "its own place is nobody else's";
  EXPECT_NEAR(shoulder.worldPosition().x, 0, 0.001f);
  EXPECT_NEAR(arm.worldPosition().x, -6, 0.02f) << "turned with the body";
  EXPECT_EQ(arm.pose().scale, Vec2(2, 2));
  EXPECT_EQ(sprite.played.a, 0.5f);
  fadeTo(arm, 0.2f, 0.1f);
  EXPECT_EQ(watcher.word, "up");
  EXPECT_EQ(watcher.strength, 6);
  pass(0.3);
  EXPECT_FALSE(sprite.enabled());
  pass(0.3);
  EXPECT_FALSE(shoulder.active());

  animator.play("Glide");
  frames(1);
  EXPECT_TRUE(shoulder.active());
  EXPECT_EQ(watcher.word, "mine");
  EXPECT_EQ(watcher.strength, 1);
  EXPECT_NEAR(arm.pose().shift.y, 10, 0.01f);
  pass(0.1);
  EXPECT_NEAR(arm.pose().shift.y, 5, 0.01f);
  pass(0.2);
  EXPECT_EQ(arm.pose(), Object::Pose());
  EXPECT_EQ(sprite.played, Color());
  animator.set("Hard", 0.5f);
  frames(1);
  EXPECT_NEAR(sprite.played.a, 0.5f, 0.001f) << "a layer, as much as it weighs";
  animator.set("Hard", 0);
  frames(1);
  EXPECT_EQ(sprite.played.a, 1);
  EXPECT_EQ(sprite.color.a, 0.2f) << "who fades what moves isn't undone";
}

TEST_F(AnimatorTest, StartsAnewWhenItIsShownAgain) {
  Animator& animator = play(R"({"parameters": {"Exit": false}, "states": {
    "In": {"length": 0.1, "tracks": {"arm.turn": [[0, 90], [0.1, 0]]}, "next": "Idle"},
    "Idle": {"next": {"to": "Out", "when": "Exit"}}, "Out": {"tracks": {"arm.alpha": [[0, 0]]}}}})");
  Object& arm = *animator.object().child("shoulder")->child("arm");
  pass(0.2);
  animator.set("Exit", true);
  frames(1);
  EXPECT_EQ(animator.state(), "Out");
  animator.object().active(false);
  EXPECT_EQ(animator.state(), "In");
  EXPECT_EQ(arm.get<SpriteRenderer>()->played.a, 1);
  animator.object().active(true);
  EXPECT_EQ(arm.pose().turn, 90) << "nobody sees it without its first pose";
  pass(0.3);
  EXPECT_EQ(animator.state(), "Idle") << "what closed it is forgotten";
  animator.object().active(false);
  animator.play("Out");
  animator.object().active(true);
  frames(1);
  EXPECT_EQ(animator.state(), "Out") << "what was asked for meanwhile counts";
  animator.enabled(false);
  animator.enabled(true);
  EXPECT_EQ(animator.state(), "Out") << "switched off and on it only stood still";
}

TEST_F(AnimatorTest, PauseHoldsItUnlessItRunsInRealTime) {
  Animator &scaled = play(R"({"states": {"A": {}}})"), &real = play(R"({"states": {"A": {}}})");
  real.realTime = true;
  theClock().scale = 0.001f;
  pass(1);
  EXPECT_LT(scaled.progress(), 0.01f);
  EXPECT_NEAR(real.progress(), 1, 0.001f);
}

TEST_F(AnimatorTest, SaysWhatIsWrongAndWhere) {
  const struct {
    const char *file, *message;
  } cases[] = {
      {R"({"states": {"A": {"tracks": {"arm.trun": [[0, 1]]}}}})", ": states, A, tracks, arm.trun: expected at, turn"},
      {R"({"states": {"A": {"tracks": {"arm.turn": [[0, "x"]]}}}})", "A, tracks, arm.turn: expected a number"},
      {R"({"states": {"A": {"tracks": {"arm.turn": [[1, 1], [0, 2]]}}}})", "expected keys in the order of their times"},
      {R"({"states": {"A": {"tracks": {"Watcher.wrod": [[0, "x"]]}}}})", "expected a field of Watcher, not \"wrod\""},
      {R"({"states": {"A": {"tracks": {"arm.turn": [[0, 1, "Quick"]]}}}})", "expected a value of Ease"},
      {R"({"states": {"A": {"next": "B"}}})", "A, next: expected a state, not \"B\""},
      {R"({"states": {"A": {"next": {"to": "A", "when": "Jump"}}}})",
       "A, next, when: expected a parameter, not \"Jump\""},
      {R"({"states": {"A": {"lop": true}}})", "A, lop: expected length, loop"},
      {R"({"states": {"A": {"clip": "B"}}})", "A: expected a state with tracks of its own, not \"B\""},
      {R"({"states": {"A": )", "parse error"},
      {R"({})", "expected states"},
  };
  for (auto& one : cases) {
    std::string told = complaintOf([&] { play(one.file); });
    EXPECT_NE(told.find(one.message), told.npos) << one.file << ": " << told;
  }
  expectError("there is no part \"leg\"");
  expectError("\"arm\" has no Watcher");
  expectError("A: \"body\" has no action \"jump\"");
  play(
      R"({"states": {"A": {"tracks": {"leg.turn": [[0, 1]], "arm.Watcher.reach": [[0, 1]]}, "events": [[0, "jump"]]}}})");
  frames(2);
}

TEST_F(AnimatorTest, FilesBeginAsOthers) {
  write("animations/base.json", R"({"parameters": {"go": "trigger"}, "states": {
    "A": {"next": {"to": "B", "when": "go"}}, "B": {"length": 3}, "C": {"clip": "B", "speed": 2}}})");
  Animator& animator = play(R"({"use": "base", "states": {"B": {"length": 4, "tracks": {"arm.turn": [[0, 5]]}}, "D": {},
    "E": {"like": "B", "tracks": {"arm.at.x": [[0, 1]]}}}})");
  animator.trigger("go");
  frames(1);
  EXPECT_EQ(animator.state(), "B");
  EXPECT_EQ(animator.length(), 4);
  animator.play("C");
  frames(1);
  EXPECT_EQ(animator.length(), 2);
  EXPECT_EQ(animator.object().child("shoulder")->child("arm")->pose().turn, 5);
  EXPECT_TRUE(animator.hasState("D"));
  animator.play("E");
  frames(1);
  EXPECT_EQ(animator.length(), 4);
  EXPECT_EQ(animator.object().child("shoulder")->child("arm")->pose().turn, 5);
  EXPECT_EQ(animator.object().child("shoulder")->child("arm")->pose().shift.x, 1);
}
