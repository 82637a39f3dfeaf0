#include "Boot.h"
#include "engine/Loop.h"
#include "engine/Preview.h"
#include "engine/object/World.h"

int main(int count, char** words) {
  std::vector<std::string> all(words + 1, words + count);
  boot();
  if (!all.empty() && all[0] == "--render") return preview({all.begin() + 1, all.end()});
  theWorld().load(all.empty() ? "Scene_Logo" : all[0]);
  runLoop();
}
