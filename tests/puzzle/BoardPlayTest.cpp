// Whole games, played by a careful player. `tools/play-boards` plays thousands.
#include <chrono>

#include "BoardGame.h"

using QData_Enum::GemColor;

namespace {

struct BoardPlay : BoardGame, testing::WithParamInterface<int> {
  void play(int seed);
};

void BoardPlay::play(int seed) {
  theRandom().seed(seed);
  List<GemColor> all{GemColor::Green, GemColor::Red, GemColor::Yellow};
  if (seed % 2) all.add(GemColor::Blue);
  start(all);
  for (int move = 0; move < 30; ++move) {
    ASSERT_TRUE(settle()) << "unsettled for 20 s after " << move << " moves" << describe();
    ASSERT_TRUE(sound());
    grid->CheckAndShuffleGrid(true);
    if (grid->HelperPoints.empty()) continue;
    auto best = *std::max_element(grid->HelperPoints.begin(), grid->HelperPoints.end(), [](auto& a, auto& b) { return a.count < b.count; });
    drag(best.cell, {best.cell.x - best.direction.x, best.cell.y - best.direction.y});
    ASSERT_TRUE(sound());
  }
  EXPECT_GT(grid->totalGemDestroyed, 60);
  Puzzle_Manager::EndGame();
  for (int frame = 0; frame < 30 * 60 && !Puzzle_Manager::BonusDestroyDone; ++frame) {
    frames(1);
    ASSERT_TRUE(sound());
  }
  EXPECT_TRUE(Puzzle_Manager::BonusDestroyDone);
}

}  // namespace

TEST_P(BoardPlay, EndsWellFromAnySeed) {
  const char* wanted = std::getenv("BOARD_GAMES");
  int games = wanted ? std::atoi(wanted) : 5;
  for (int seed = GetParam() * games; seed < (GetParam() + 1) * games; ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    play(seed);
    if (HasFatalFailure()) return;
  }
}
INSTANTIATE_TEST_SUITE_P(Ten, BoardPlay, testing::Range(0, 10));
