#include "Opening.h"

#include <cstdio>

#include "Fingers.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"

namespace {

struct Moment {
  float after;  // seconds since the moment before
  const char* name;
  Vec2 tap;      // a button pressed once the picture is taken
  int taps = 1;  // how often, a second apart
};
constexpr Moment moments[] = {{0.3f, "1-loading", {}},       {0.65f, "2-makers", {}},    {1.05f, "3-on-the-way", {}},
                              {3, "4-question", {500, 495}}, {2, "5-title", {350, 110}}, {4, "6-story", {655, 98}, 6},
                              {3, "7-lesson", {360, 640}},   {6, "8-fight", {}}};

void take(const std::string& name) {
  std::string file = Folders::home() + "/pictures/" + name + ".png";
  Files::write(file, Screen::png());
  std::puts(file.c_str());
}

}  // namespace

void showUnseen(const std::string& scene) {
  std::puts("There is no display. This is a picture of the scene; tools/hands plays it:");
  theWorld().draw = [] { theRenderer().draw(); };
  Fingers::wait(6);
  take(scene);
}

void playUnseen() {
  std::puts("There is no display. The opening plays in memory; these are pictures of it:");
  theWorld().draw = [] { theRenderer().draw(); };
  for (auto& moment : moments) {
    Fingers::wait(moment.after);
    take(moment.name);
    for (int tap = 0; tap < moment.taps && moment.tap != Vec2(); tap++) {
      if (tap) Fingers::wait(1);
      theInput().press(moment.tap), theInput().release();
    }
  }
}
