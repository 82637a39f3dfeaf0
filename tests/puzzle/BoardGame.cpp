#include "BoardGame.h"

#include "combat/Comp_Systems.h"
#include "engine/Numbers.h"
#include "engine/input/Input.h"
#include "puzzle/Puzzle_MatchCard.h"

using QData_Enum::GemColor;

namespace {

struct Stepper : Component {
  void onFrame() override { Puzzle_Manager::UpdatePuzzleGame(theClock().delta()); }
};

const std::string letters = " GRYBPW";

}  // namespace

void BoardGame::start(const List<GemColor>& colors) {
  theWorld().load("Scene_Puzzle");
  Puzzle_Manager::Reset();
  theWorld().find<Comp_Systems>()->remove();
  theWorld().scene().add<Stepper>();
  grid = Puzzle_Grid::Instance;
  ASSERT_TRUE(Puzzle_Manager::Initialize(colors, Camera::main()));
  Puzzle_Manager::FreezeInputs = false;
  Puzzle_Manager::AllowInputs = true;
  ASSERT_TRUE(settle());
}

bool BoardGame::still() const {
  for (auto& column : grid->allGemsInGrid)
    for (auto* gem : column)
      if (!gem || !gem->isIdle() || !gem->GemFallen()) return false;
  return !grid->isShufflingGrid;
}

Vec2 BoardGame::pixel(Int2 cell) const { return grid->puzzleCamera->toScreen(grid->puzzle_cases[cell.x][cell.y]); }

testing::AssertionResult BoardGame::sound() const {
  auto& waiting = grid->GemsRecycler;
  for (auto* gem : waiting) {
    if (std::count(waiting.begin(), waiting.end(), gem) > 1) return testing::AssertionFailure() << "a gem waits twice";
    for (auto& column : grid->allGemsInGrid)
      if (std::find(column.begin(), column.end(), gem) != column.end() && gem->place().y > -10)
        return testing::AssertionFailure() << "a gem waits and lies on the board";
  }
  return testing::AssertionSuccess();
}

bool BoardGame::settle(double seconds) {
  // Two looks in a row: a match that has just formed breaks in the next frame.
  int calm = 0;
  for (int frame = 0; frame < seconds * rate; ++frame) {
    frames(1);
    calm = still() ? calm + 1 : 0;
    if (calm > 2) return true;
  }
  return false;
}

void BoardGame::drag(Int2 from, Int2 to) {
  theInput().press(pixel(from));
  frames(1);
  theInput().move(pixel(to));
  frames(1);
  theInput().release();
  frames(1);
}

void BoardGame::tap(Int2 cell) {
  theInput().press(pixel(cell));
  frames(1);
  theInput().release();
  frames(1);
}

void BoardGame::lay(const std::string& rows) {
  // Everything else gets colours that never match: two in turn.
  static std::vector<std::unique_ptr<Puzzle_ColorMapper>> looks;
  if (looks.empty())
    for (const char* name : {"", "green", "red", "yellow", "blue", "purple", "white"}) {
      looks.push_back(std::make_unique<Puzzle_ColorMapper>());
      looks.back()->Color = static_cast<GemColor>(looks.size() - 1);
      looks.back()->name = name;
    }
  for (int x = 0; x < grid->columns(); ++x)
    for (int y = 0; y < grid->rows(); ++y) {
      gem({x, y}).ChangeGemLevel(1, nullptr, true);
      gem({x, y}).ChangeColorForced(*looks[(x + y) % 2 ? 5 : 6], 1);
    }
  int height = static_cast<int>(std::count(rows.begin(), rows.end(), '/')) + 1, x = 0, y = height - 1;
  for (char letter : rows) {
    if (letter == '/')
      --y, x = 0;
    else {
      auto color = letters.find(static_cast<char>(std::toupper(letter)));
      if (color != letters.npos) {
        gem({x, y}).ChangeColorForced(*looks[color], 1);
        if (std::islower(letter)) gem({x, y}).ChangeGemLevel(4, nullptr, true);
      }
      ++x;
    }
  }
}

std::string BoardGame::picture(int width, int height) const {
  std::string text;
  for (int y = height - 1; y >= 0; --y, text += y >= 0 ? "/" : "")
    for (int x = 0; x < width; ++x) {
      auto* gem = grid->gemAt({x, y});
      char letter = gem && !gem->isBusy() ? letters[static_cast<int>(gem->GemColor)] : '.';
      if (letter != '.' && gem->Level > 3) letter = gem->Level == 4 ? static_cast<char>(std::tolower(letter)) : '*';
      text += letter;
    }
  return text;
}

std::string BoardGame::describe() const {
  std::string text = "\n";
  for (auto* gem : grid->AllGems) {
    if (gem->isIdle() && gem->GemFallen() && grid->gemAt(gem->GridPosition) == gem) continue;
    text += nameOf(gem->GemState) + " at " + textOf(gem->place().x) + " " + textOf(gem->place().y) + ", cell " +
            std::to_string(gem->GridPosition.x) + " " + std::to_string(gem->GridPosition.y) +
            (grid->isWaiting(*gem) ? ", waits" : "") + (grid->isReviving(*gem) ? ", comes back" : "") +
            (gem->GemFallen() ? "" : ", unsettled") + "\n";
  }
  for (int y = grid->rows() - 1; y >= 0; --y, text += "\n")
    for (int x = 0; x < grid->columns(); ++x)
      text += grid->gemAt({x, y}) ? std::to_string(static_cast<int>(grid->gemAt({x, y})->GemState)) : ".";
  return text + (grid->isShufflingGrid ? "shuffling" : "");
}
