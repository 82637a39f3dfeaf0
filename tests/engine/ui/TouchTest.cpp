#include "Screens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Touchable.h"
#include "engine/ui/ScrollView.h"

namespace {

struct Touched : Screens {
  int clicks = 0;

  Button& counting(Vec2 centre, Vec2 size = {100, 100}, Object* parent = nullptr) {
    Button& made = button(centre, size, parent);
    made.onClick([this] { ++clicks; });
    return made;
  }
};

}  // namespace

TEST_F(Touched, ClickNeedsTheFingerToComeBack) {
  auto& button = counting({100, 100});
  press({100, 100});
  move({400, 100});
  EXPECT_FALSE(button.pressed());
  release();
  EXPECT_EQ(clicks, 0) << "let go outside";

  press({100, 100}), move({400, 100}), move({110, 100});
  EXPECT_TRUE(button.pressed());
  release();
  EXPECT_EQ(clicks, 1) << "out and back";

  theInput().press({100, 100});
  theInput().move({400, 100});
  theInput().release();
  frames(3);
  EXPECT_EQ(clicks, 1) << "all within one frame, and let go outside";

  theInput().press({100, 100});
  theInput().release();
  frames(1);
  EXPECT_TRUE(theInput().pressed());
  frames(1);
  EXPECT_TRUE(theInput().released());
  EXPECT_EQ(clicks, 2) << "a tap within one frame is not lost";
}

TEST_F(Touched, ASwipeIsNoTap) {
  counting({300, 100}).object().size({500, 100});
  press({200, 100}), move({230, 100}), release();
  EXPECT_EQ(clicks, 1) << "a thumb slips a little";
  press({200, 100}), move({300, 100}), release();
  EXPECT_EQ(clicks, 1) << "so far one drags a gem";
}

TEST_F(Touched, FingersActAlone) {
  auto &a = counting({100, 100}), &b = counting({300, 100});
  press({100, 100}, 1), press({300, 100}, 2), press({110, 100}, 3);
  EXPECT_TRUE(a.pressed() && b.pressed());
  EXPECT_EQ(theInput().touches().size(), 3u);
  release(3);
  EXPECT_EQ(clicks, 0) << "the second finger on a button does nothing";
  release(1), release(2);
  EXPECT_EQ(clicks, 2);
  press({100, 100}, 1);
  theInput().cancel(1);
  frames(1);
  EXPECT_EQ(clicks, 2) << "taken away by the system";
  EXPECT_FALSE(a.pressed());
}

TEST_F(Touched, AThumbThatRestsGivesWay) {
  Object& view = box({360, 640}, {720, 800});
  auto& list = view.add<ScrollView>();
  list.content = &view.addChild();
  list.content->size({720, 3000});
  press({5, 600}, 1), pass(1);
  Vec3 before = list.content->at();
  press({400, 600}, 2), move({400, 650}, 2), move({400, 700}, 2);
  EXPECT_NE(list.content->at(), before) << "the list follows the other finger";
  release(2), release(1);

  counting({600, 100});
  press({590, 100}, 1), pass(1), press({610, 100}, 2), release(2);
  EXPECT_EQ(clicks, 1);
  release(1);
  EXPECT_EQ(clicks, 1) << "it was let go long ago";
}

TEST_F(Touched, WhatLiesInFrontStopsTouches) {
  auto tap = [](Vec2 place) { pass(1), Screens::tap(place); };  // He looks up before each one.
  counting({300, 300});
  Object& cover = box({360, 640}, {720, 1280});
  auto& touchable = cover.add<Touchable>();
  tap({300, 300});
  EXPECT_EQ(clicks, 0) << "covered";

  touchable.hole = &box({300, 300}, {100, 100});
  tap({300, 300});
  EXPECT_EQ(clicks, 1) << "through the hole";
  tap({352, 300});
  EXPECT_EQ(clicks, 1) << "beside the hole";
  touchable.hole = nullptr;

  auto& group = cover.add<DrawGroup>();
  group.blocks = false;
  tap({300, 300});
  EXPECT_EQ(clicks, 2) << "through a group that lets fingers pass";
  group.blocks = true, group.interactable = false;
  tap({300, 300});
  EXPECT_EQ(clicks, 2) << "stopped by a group that doesn't react";

  cover.scale({0, 0});
  tap({300, 300});
  EXPECT_EQ(clicks, 3) << "what has shrunk to nothing stops nothing";
  cover.scale({1, 1});

  auto& front = theWorld().scene().addChild().add<Canvas>();
  front.order = 1;
  counting({300, 300}, {100, 100}, &front.object());
  front.object().order(0);
  tap({300, 300});
  EXPECT_EQ(clicks, 4) << "a canvas of a higher order is in front, wherever it stands in the tree";
}

TEST_F(Touched, SmallKeysReachFurther) {
  std::string told;
  auto named = [&](const char* name, Vec2 centre, Vec2 size) {
    button(centre, size).onClick([=, &told] { told += name; });
  };
  named("row ", {360, 500}, {600, 120});
  named("a ", {300, 500}, {40, 40});
  named("b ", {346, 500}, {40, 40});
  for (Vec2 point : {Vec2{262, 500}, Vec2{317, 500}, Vec2{329, 500}, Vec2{385, 530}, Vec2{500, 500}}) tap(point);
  EXPECT_EQ(told, "a a b b row ") << "over the row below them, but not over each other";
}

TEST_F(Touched, OutOfClipIsOutOfReach) {
  Object& view = box({200, 200}, {200, 200});
  view.add<DrawGroup>().clips = true;
  counting({350, 200}, {200, 100}, &view);
  tap({280, 200});
  EXPECT_EQ(clicks, 1);
  tap({350, 200});
  EXPECT_EQ(clicks, 1);
}

TEST_F(Touched, GoesThroughCamerasBehindTheCanvas) {
  Object& eye = theWorld().scene().addChild("camera");
  eye.at({10, 0});
  auto& camera = eye.add<Camera>();
  camera.orthographicSize = 6.4f;
  camera.viewport = {{0, 0}, {1, 0.5f}};
  Object& gem = theWorld().scene().addChild("gem");
  gem.at({11, 1});
  gem.size({1, 1});
  auto& touchable = gem.add<Touchable>();

  Vec2 pixel = camera.toScreen({11.4f, 1.4f});
  EXPECT_EQ(Touchable::at(pixel), &touchable);
  EXPECT_EQ(Touchable::at(camera.toScreen({11.6f, 1})), nullptr);
  counting(pixel);
  tap(pixel);
  EXPECT_EQ(Touchable::seenBy(camera, pixel), &touchable);
  EXPECT_EQ(clicks, 1) << "the canvas is in front of the world";
}

TEST_F(Touched, HooksHearOfFingersUntilTheyGo) {
  static std::string told;
  struct Listener : Component {
    void onPointerDown(const Touch&) override { told += "down "; }
    void onPointerUp(const Touch&) override { told += "up "; }
    void onPointerExit(const Touch&) override { told += "exit "; }
  };
  told.clear();
  auto& button = counting({100, 100});
  button.object().add<Listener>();
  press({100, 100}), move({400, 100}), move({100, 100}), release();
  EXPECT_EQ(told, "down exit up ");
  told.clear();
  press({100, 100});
  button.object().active(false);
  frames(1);
  EXPECT_EQ(told, "down up ") << "hidden under the finger";
  release();
  EXPECT_EQ(clicks, 1);
}
