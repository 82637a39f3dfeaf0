#include "Fingers.h"

#include "engine/Background.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "engine/draw/Label.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

namespace Fingers {

void wait(double seconds) {
  for (double passed = 0; passed < seconds; passed += 1 / 60.0) {
    Background::wait();
    theWorld().frame(1 / 60.0);
  }
}

std::string nameOf(const Touchable& part) {
  auto* label = part.object().inChildren<Label>(false);
  std::string name = part.object().name;
  if (auto* parent = part.object().parent()) name = parent->name + "/" + name;
  // "J'y vais !" has a blank that keeps it in one line, and that nobody can type.
  return name + (label && !label->text.empty() ? " \"" + replaced(label->text, "\u00A0", " ") + "\"" : "");
}

std::vector<std::pair<Touchable*, Vec2>> reachable() {
  std::vector<std::pair<Touchable*, Vec2>> found;
  for (auto* part : theWorld().findAll<Touchable>(false)) {
    if (!dynamic_cast<Button*>(part) && !dynamic_cast<Toggle*>(part) && !dynamic_cast<TextField*>(part)) continue;
    auto* canvas = part->object().inParents<Canvas>();
    Vec2 place = part->object().worldBox().centre();
    // What stands on no canvas stands in the world: a stage of the map.
    if (auto* camera = canvas ? canvas->camera.get() : Camera::main()) place = camera->toScreen(place);
    if (!Box{{}, Screen::size()}.contains(place)) continue;  // A panel that has slid away.
    if (Touchable::at(place) == part) found.emplace_back(part, place);
  }
  return found;
}

void tap(Vec2 place) {
  theInput().press(place);
  wait(0.05);
  theInput().release();
  wait(0.1);
}

void drag(Vec2 from, Vec2 to, double seconds) {
  theInput().press(from);
  wait(0.02);
  int steps = std::max(2, static_cast<int>(seconds * 60));
  for (int i = 1; i <= steps; ++i) {
    theInput().move(from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
    wait(0.01);
  }
  theInput().release();
  wait(0.05);
}

void pinch(std::array<Vec2, 2> from, std::array<Vec2, 2> to, double seconds) {
  for (int finger : {0, 1}) theInput().press(from[finger], finger), wait(0.02);
  int steps = std::max(2, static_cast<int>(seconds * 60));
  for (int i = 1; i <= steps; ++i, wait(0.01))
    for (int finger : {0, 1})
      theInput().move(from[finger] + (to[finger] - from[finger]) * (static_cast<float>(i) / static_cast<float>(steps)),
                      finger);
  for (int finger : {0, 1}) theInput().release(finger), wait(0.02);
}

bool swapGems() {
  auto& grid = Puzzle_Grid::Instance;
  if (!grid || grid->allGemsInGrid.empty() || !Puzzle_Manager::AllowInputs) return false;
  std::vector<std::pair<Int2, Int2>> moves;
  for (int x = 0; x < grid->columns(); ++x)
    for (int y = 0; y < grid->rows(); ++y) {
      auto* gem = grid->gemAt({x, y});
      Int2 way;
      if (!gem || !gem->isIdle() || grid->SimulateGemSwapForMatch({x, y}, gem->GemColor, way) <= 0) continue;
      moves.push_back({{x, y}, {x - way.x, y - way.y}});
    }
  if (moves.empty()) return false;
  auto [from, to] = moves[theClock().frame() % moves.size()];
  auto seen = [&](Int2 cell) { return grid->puzzleCamera->toScreen(grid->puzzle_cases[cell.x][cell.y]); };
  drag(seen(from), seen(to), 0.1);
  return true;
}

}  // namespace Fingers
