// For tests of what stands on a canvas: one that fills a screen of 720 x 1280 pixels, and fingers.
#pragma once

#include "Testing.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

struct Screens : testing::Test {
  Screens() { Screen::resize(720, 1280); }
  ~Screens() override { Screen::resize(720, 1280); }

  Canvas& canvas = theWorld().scene().addChild("canvas").add<Canvas>();

  // Its centre lies at this pixel.
  Object& box(Vec2 centre, Vec2 size, Object* parent = nullptr) {
    Object& made = (parent ? *parent : canvas.object()).addChild("box");
    made.size(size);
    made.worldPosition({centre, 0});
    return made;
  }
  Button& button(Vec2 centre, Vec2 size = {100, 100}, Object* parent = nullptr) {
    return box(centre, size, parent).add<Button>();
  }

  static void press(Vec2 point, int finger = 0) { theInput().press(point, finger), frames(1); }
  static void move(Vec2 point, int finger = 0) { theInput().move(point, finger), frames(1); }
  static void release(int finger = 0) { theInput().release(finger), frames(1); }
  static void tap(Vec2 point) { press(point), release(); }
};
