// Draws a scene or a template to a picture, to look at it without playing there:
//
//   build/look Scene_Title title.png            a scene, after one second
//   build/look ui/button-go button.png 0.1      a template, after a tenth of a second
//   build/look Scene_Title tablet.png 1 900 1200   on a screen of another shape
#include <cstdio>
#include <filesystem>

#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/file/Assets.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"

int main(int count, char** words) {
  if (count < 3) return std::puts("look SCENE-OR-TEMPLATE PICTURE.png [SECONDS [WIDTH HEIGHT]]"), 1;
  std::string name = words[1];
  Screen::hide();
  if (count > 5) Screen::resize(std::atoi(words[4]), std::atoi(words[5]));

  if (std::filesystem::exists(assetFile("scenes/" + name + ".json"))) {
    theWorld().load(name);
  } else {
    Object& screen = theWorld().scene().addChild("screen");
    screen.pivot({0, 0});
    screen.size({720, 1280});
    float scale = std::min(Screen::size().x / 720, Screen::size().y / 1280);
    screen.scale({scale, scale});
    screen.add<DrawGroup>().onScreen = true;
    Template(name).copy(screen).active(true);
  }
  for (double left = count > 3 ? std::atof(words[3]) : 1; left > 0; left -= 1 / 60.0) theWorld().frame(1 / 60.0);
  // Texts settle on their size in the second frame.
  theRenderer().draw();
  theRenderer().draw();
  Screen::savePicture(words[2]);
}
