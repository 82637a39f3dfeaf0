// Whole games, played by a careful player. `tools/play-boards` plays thousands.
#include <chrono>

#include "BoardGame.h"
#include "core/SuperRandom.h"
#include "core/data/DiveZiz_Data.h"

using QData_Enum::GemColor;

namespace {

struct BoardPlay : BoardGame, testing::WithParamInterface<int> {
  void play(int seed);
  // What else happens in a fight: ailments, emblems, special gems that are tapped.
  void disturb(int move);
};

void BoardPlay::disturb(int move) {
  auto any = [] { return DiveZiz::GetMaladieGem(SuperRandom::Next(0, 5), false).result(); };
  if (move % 4 == 1)
    Puzzle_Manager::CreateMaladie(any(), Data_PatternPuzzle::AllLine(), 2, false, false, false, false, 0.3f);
  if (move % 4 == 2) Puzzle_Manager::CreateBlason(DiveZiz::GetSkill(4, false).result());
  if (move % 4 != 3) return;
  for (auto* gem : grid->AllGems)
    if (gem->isIdle() && (gem->Level > 3 || gem->Currentblason)) return tap(gem->GridPosition);
}

void BoardPlay::play(int seed) {
  theRandom().seed(seed);
  const char* wanted = std::getenv("BOARD_RATE");
  rate = wanted ? std::atoi(wanted) : std::array{60, 30, 16}[(seed + seed / 3) % 3];
  List<GemColor> all{GemColor::Green, GemColor::Red, GemColor::Yellow};
  if (seed % 2) all.add(GemColor::Blue);
  start(all);
  for (int move = 0; move < 30; ++move) {
    ASSERT_TRUE(settle()) << "unsettled for 20 s after " << move << " moves" << describe();
    ASSERT_TRUE(sound());
    grid->CheckAndShuffleGrid(true);
    if (grid->HelperPoints.empty()) continue;
    auto best = *std::max_element(grid->HelperPoints.begin(), grid->HelperPoints.end(),
                                  [](auto& a, auto& b) { return a.count < b.count; });
    drag(best.cell, {best.cell.x - best.direction.x, best.cell.y - best.direction.y});
    ASSERT_TRUE(sound());
    if (seed % 3 == 0) disturb(move);
  }
  EXPECT_GT(grid->totalGemDestroyed, seed % 3 ? 60 : 15);
  Puzzle_Manager::EndGame();
  for (int frame = 0; frame < 30 * rate && !Puzzle_Manager::BonusDestroyDone; ++frame) {
    frames(1);
    ASSERT_TRUE(sound());
  }
  EXPECT_TRUE(Puzzle_Manager::BonusDestroyDone);
}

}  // namespace

TEST_P(BoardPlay, EndsWellFromAnySeed) {
  const char* wanted = std::getenv("BOARD_GAMES");
  if (const char* one = std::getenv("BOARD_SEED")) return play(std::atoi(one));
  int games = wanted ? std::atoi(wanted) : 1;
  for (int seed = GetParam() * games; seed < (GetParam() + 1) * games; ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    play(seed);
    if (HasFatalFailure()) return;
  }
}
INSTANTIATE_TEST_SUITE_P(Ten, BoardPlay, testing::Range(0, 10));
