#include "Opening.h"

#include <cstdio>

#include "engine/Background.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/object/World.h"

namespace {

struct Moment {
  float second;
  const char* name;
};
constexpr Moment moments[] = {
    {0.3f, "1-loading"}, {0.95f, "2-makers"}, {2, "3-on-the-way"}, {3.4f, "4-title"}, {5, "5-question"}};

}  // namespace

void playUnseen() {
  std::puts("There is no display. The opening plays in memory; these are pictures of it:");
  theWorld().draw = [] { theRenderer().draw(); };
  float second = 0;
  for (auto& moment : moments) {
    for (; second < moment.second; second += 1 / 60.f) {
      Background::wait();
      theWorld().frame(1 / 60.0);
    }
    std::string file = Folders::home() + "/pictures/" + moment.name + ".png";
    Files::write(file, Screen::png());
    std::puts(file.c_str());
  }
}
