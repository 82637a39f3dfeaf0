#include <thread>

#include "Testing.h"
#include "engine/draw/Image.h"
#include "engine/draw/Label.h"
#include "engine/draw/Particles.h"
#include "engine/draw/PictureMemory.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"

namespace {

struct RendererTest : testing::Test {
  RendererTest() { Screen::resize(100, 100); }
  ~RendererTest() { Screen::resize(720, 1280); }

  // A camera that sees the world from (0, 0) to (100, 100).
  Camera& camera() {
    Object& object = theWorld().scene().addChild("camera");
    object.at({50, 50});
    auto& camera = object.add<Camera>();
    camera.orthographicSize = 50;
    camera.background = {1, 1, 1};
    return camera;
  }

  Image& box(Object& parent, const char* color, Box place = {{0, 0}, {100, 100}}) {
    Object& object = parent.addChild(color);
    object.pivot({0, 0});
    object.size(place.size());
    object.position(place.min);
    auto& image = object.add<Image>();
    image.color = colorOf(color);
    return image;
  }

  std::string seen(int x = 50, int y = 50) {
    theRenderer().draw();
    return textOf(Screen::pixel(x, y));
  }
};

const char *red = "#FF0000", *green = "#00FF00", *blue = "#0000FF";

}  // namespace

TEST_F(RendererTest, DrawsByLayerThenOrderThenTree) {
  camera();
  Object& scene = theWorld().scene();
  auto &a = box(scene, red), &b = box(scene, green);
  EXPECT_EQ(seen(), green) << "later means in front";
  a.order = 1;
  EXPECT_EQ(seen(), red);
  b.layer = "HUD";
  EXPECT_EQ(seen(), green);
  b.enabled(false);
  EXPECT_EQ(seen(), red);
}

// As after a phone has shown something else: pictures, letters and plain shapes are all there again.
TEST_F(RendererTest, WhatThePhoneLostComesBack) {
  camera();
  Object& scene = theWorld().scene();
  box(scene, blue, {{0, 0}, {100, 20}});
  box(scene, "#FFFFFF", {{0, 20}, {50, 70}}).picture = Picture("icons/bread");
  auto& label = scene.addChild("label").add<Label>();
  label.object().position({70, 50});
  label.text = "B س";
  label.object().add<DrawGroup>().color.a = 0.5f;
  auto dots = [] {
    theRenderer().draw();
    std::vector<Color> dots;
    for (int at = 0; at < 100 * 100; at += 7) dots.push_back(Screen::pixel(at % 100, at / 100));
    return dots;
  };
  auto before = dots();
  std::size_t memory = pictureMemory();
  for (int again = 0; again < 2; ++again) {
    theRenderer().renew();
    auto now = dots();
    for (std::size_t i = 0; i < now.size(); ++i) ASSERT_NEAR(now[i].r + now[i].g, before[i].r + before[i].g, 0.05) << i;
    EXPECT_LE(pictureMemory(), memory);
  }
}

TEST_F(RendererTest, AGroundIsReadBeforeItComesIntoSight) {
  auto& ground = theWorld().scene().addChild("ground").add<SpriteRenderer>();
  ground.picture = Picture("maps/2-20");  // It is seen far from its own place.
  Camera& eye = camera();
  eye.orthographicSize = 4;
  eye.object().at(ground.bounds().centre() - Vec2{0, 9});
  theRenderer().draw();
  for (int i = 0; i < 500 && !ground.picture.ready(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
  EXPECT_TRUE(ground.picture.ready());
}

TEST_F(RendererTest, GroupsCountAsOne) {
  camera();
  Object &low = theWorld().scene().addChild("low"), &high = theWorld().scene().addChild("high");
  auto &back = low.add<DrawGroup>(), &front = high.add<DrawGroup>();
  box(low, red).order = 100;
  auto& inner = box(high, green);
  EXPECT_EQ(seen(), green) << "an order counts within its group alone";
  back.order = 1;
  EXPECT_EQ(seen(), red);
  back.color.a = 0;
  EXPECT_EQ(seen(), green);
  front.color = {0.5f, 0.5f, 0.5f};
  inner.color = {1, 1, 1};
  EXPECT_EQ(seen(), "#808080");
  high.pivot({0, 0}), high.size({40, 40}), high.position({0, 0});
  front.clips = true;
  EXPECT_EQ(seen(20, 20), "#808080");
  EXPECT_EQ(seen(60, 60), "#FFFFFF");
}

// A list's picture, larger than its frame, scrolls out: the frame lies above the list, the picture still reaches in.
TEST_F(RendererTest, APictureWhoseFrameIsOutOfSightDoesNotShow) {
  camera();
  Object& list = box(theWorld().scene(), green, {{0, 0}, {100, 40}}).object();
  list.add<DrawGroup>().clips = true;
  Object& frame = box(list, blue, {{10, 45}, {90, 90}}).object();
  frame.add<DrawGroup>().clips = true;
  box(frame, red, {{-10, -30}, {90, 60}});
  for (int y : {20, 58, 62, 65, 80}) EXPECT_NE(seen(50, y), red) << y;
}

TEST_F(RendererTest, CamerasShareTheScreen) {
  auto &low = camera(), &high = camera();
  Object& scene = theWorld().scene();
  box(scene, red), box(scene, blue).layer = "HUD";
  low.viewport = {{0, 0}, {1, 0.5f}}, high.viewport = {{0, 0.5f}, {1, 1}};
  high.layers = {""};
  EXPECT_EQ(seen(50, 25), blue);
  EXPECT_EQ(seen(50, 75), red) << "this one does not see the layer";

  EXPECT_EQ(high.aspect(), 2);
  EXPECT_EQ(high.toScreen({50, 50}), Vec2(50, 75));
  high.object().turn(90);
  Vec2 there = high.toWorld(high.toScreen({20, 70}));
  EXPECT_NEAR(there.x, 20, 0.01f);
  EXPECT_NEAR(there.y, 70, 0.01f);
  EXPECT_NEAR(high.toScreen({60, 50}).y, 75 - 5, 0.01f) << "turned to the left, it sees below what lay to the right";

  scene.addChild("glass").add<DrawGroup>().onScreen = true;
  box(*scene.child("glass"), green, {{0, 0}, {10, 10}});
  EXPECT_EQ(seen(5, 5), green) << "the screen's own things are in front of all cameras";
  EXPECT_EQ(seen(50, 5), blue);
}

TEST_F(RendererTest, ParticlesEndThemselves) {
  camera();
  auto& object = theWorld().scene().addChild("sparks");
  object.active(false);
  object.at({50, 50}), object.scale({20, 20});
  auto& sparks = object.add<Particles>();
  sparks.burst = 50;
  sparks.destroysItself = true;
  sparks.speed = {0, 0};
  sparks.startColor = {1, 0, 0};
  object.active(true);
  frames(2);
  EXPECT_NE(seen(), "#FFFFFF");
  Ref<Particles> left = &sparks;
  pass(1);
  EXPECT_FALSE(left);
  EXPECT_EQ(seen(), "#FFFFFF");
}

TEST_F(RendererTest, SpritesKnowTheirBounds) {
  auto& object = theWorld().scene().addChild("ground");
  object.position({3, 4}), object.scale({2, 1});
  auto& sprite = object.add<SpriteRenderer>();
  sprite.size = {6, 2};
  EXPECT_EQ(sprite.bounds().width(), 12);
  EXPECT_EQ(sprite.bounds().height(), 2);
}
