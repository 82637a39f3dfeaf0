#include "Testing.h"
#include "engine/object/Template.h"

namespace {

std::vector<std::string> told;

struct Teller : Component {
  DESCRIBED(Teller, Component)
  std::string word;
  Ref<Teller> friendly;
  bool hides = false, diesInFrame = false;

  void tell(const char* what) { told.push_back(word + " " + what); }
  void onCreated() override {
    tell("created");
    if (hides) object().active(false);
  }
  void onEnabled() override { tell("enabled"); }
  void onStart() override { tell("start"); }
  void onFrame() override {
    tell("frame");
    if (diesInFrame) object().destroy();
  }
  void onLateFrame() override { tell("late"); }
  void onDisabled() override { tell("disabled"); }
  void onDestroyed() override { tell(friendly ? "destroyed, friend there" : "destroyed"); }
  Task<int> wait() {
    co_await seconds(1);
    co_return 5;
  }
};
FIELDS(Teller, word, friendly, hides, diesInFrame)

Teller& teller(Object& parent, const std::string& word) {
  Object& object = parent.addChild(word);
  object.active(false);
  auto& made = object.add<Teller>();
  made.word = word;
  return made;
}

using Words = std::vector<std::string>;

}  // namespace

TEST(Object, HooksComeInOrder) {
  told.clear();
  Object& stored = theWorld().shelf().addChild("pair");
  auto &a = stored.add<Teller>(), &b = stored.addChild().add<Teller>();
  a.word = "a", b.word = "b", a.friendly = &b;
  EXPECT_EQ(told, Words());

  Object& pair = copy(stored, theWorld().scene());
  EXPECT_EQ(told, Words({"a created", "b created", "a enabled", "b enabled"}));
  EXPECT_EQ(pair.get<Teller>()->friendly.get(), pair.children()[0]->get<Teller>())
      << "a reference inside leads to the copy";

  told.clear();
  frames(1);
  EXPECT_EQ(told, Words({"a start", "b start", "a frame", "b frame", "a late", "b late"}));

  told.clear();
  pair.destroy();
  EXPECT_EQ(told, Words({"a disabled", "b disabled", "a destroyed, friend there", "b destroyed"}));
}

TEST(Object, MayHideItselfWhenCreated) {
  told.clear();
  Object& stored = theWorld().shelf().addChild();
  stored.add<Teller>().hides = true;
  Object& window = copy(stored, theWorld().scene());
  frames(2);
  EXPECT_EQ(told, Words({" created"}));
  window.active(true);
  frames(1);
  EXPECT_EQ(told, Words({" created", " enabled", " start", " frame", " late"}));
}

TEST(Object, MayDestroyItselfOrOthersInAFrame) {
  auto &a = teller(theWorld().scene(), "a"), &b = teller(theWorld().scene(), "b");
  a.diesInFrame = true;
  Ref<Teller> first = &a, second = &b;
  a.object().active(true), b.object().active(true);
  told.clear();
  frames(1);
  EXPECT_EQ(told, Words({"a start", "b start", "a frame", "a disabled", "a destroyed", "b frame", "b late"}));
  EXPECT_FALSE(first);
  EXPECT_TRUE(second);
  EXPECT_THROW(first->tell("x"), Absent);
}

TEST(Object, StartsBeforeItIsDrawnWhenMadeInAFrame) {
  struct Maker : Component {
    void onFrame() override {
      if (!made) made = &object().addChild().add<Teller>();
    }
    Ref<Teller> made;
  };
  theWorld().scene().add<Maker>();
  told.clear();
  frames(1);
  EXPECT_EQ(told, Words({" created", " enabled", " start"}));
}

TEST(Object, ErrorsInHooksEndThatHookAlone) {
  struct Faulty : Component {
    Ref<Object> none;
    void onFrame() override { none->active(false); }
  };
  auto& object = theWorld().scene().addChild("window");
  object.add<Faulty>();
  object.add<Teller>();
  told.clear();
  expectError("Faulty of scene/window, frame: reading an empty reference to Object");
  frames(1);
  EXPECT_EQ(told, Words({" start", " frame", " late"}));
}

TEST(Object, TasksEndWithTheirOwner) {
  static std::string heard;
  heard.clear();
  struct Listen {
    static Task<> to(Ref<Teller> one) {
      try {
        heard += std::to_string(co_await one->wait());
      } catch (const Gone&) {
        heard += "gone";
      }
    }
  };
  auto& a = theWorld().scene().addChild().add<Teller>();
  auto& b = theWorld().scene().addChild().add<Teller>();
  Listen::to(&a), Listen::to(&b);
  pass(0.5);
  a.object().destroy();
  EXPECT_EQ(heard, "");
  pass(0.6);
  EXPECT_EQ(heard, "gone5");
  EXPECT_EQ(tasks::count(), 0);
}

TEST(Object, ListenersMayChangeTheListWhileItRuns) {
  Event<int> event;
  std::string order;
  int second = 0;
  event.add([&](int) {
    order += "a";
    event.remove(second);
    event.add([&](int) { order += "new"; });
  });
  second = event.add([&](int) { order += "b"; });
  event.add([&](int) { order += "c"; });
  event(1);
  EXPECT_EQ(order, "ac");
}

TEST(Object, PlacesFollowParentsAndAnchors) {
  Object& canvas = theWorld().scene().addChild();
  canvas.size({720, 1280});
  Object& bar = canvas.addChild();
  bar.anchors({{0, 1}, {1, 1}});
  bar.pivot({0.5f, 1});
  bar.extra({-32, 100});
  bar.at({0, -16});
  EXPECT_EQ(bar.size(), Vec2(688, 100));
  EXPECT_EQ(bar.worldBox(), (Box{{-344, 524}, {344, 624}}));
  Object& knob = bar.addChild();
  knob.scale({2, 2});
  knob.turn(90);
  knob.worldPosition({10, 20});
  EXPECT_EQ(bar.position(), Vec3(0, 624));
  canvas.size({360, 640});
  EXPECT_EQ(bar.size(), Vec2(328, 100));
  Vec3 before = knob.worldPosition();
  EXPECT_NEAR(before.y, 20 - 320, 0.01) << "it moves with the bar's upper edge";
  knob.parent(canvas);
  EXPECT_NEAR((knob.worldPosition() - before).length(), 0, 0.01);
}
