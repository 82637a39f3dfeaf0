// What the board costs while its gems lie still and nobody plays, without drawing: at most 0.1 ms a frame and no
// memory. And looking for moves, once a second: at most 0.2 ms.
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "Playground.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "engine/object/World.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

namespace {

Puzzle_Grid& settledBoard() {
  beginFight(1);
  QCombat_Manager::AddStaticEffect(QData_Enum::TypeEtatStaticCombat::Enemy_No_Attack);
  for (int i = 0; i < 900; ++i) theWorld().frame(1 / 60.0);
  return *Puzzle_Grid::Instance;
}

void boardFrame(benchmark::State& state) {
  settledBoard();
  long before = allocations();
  for (auto _ : state) Puzzle_Manager::UpdatePuzzleGame(1 / 60.f);
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations() - before), benchmark::Counter::kAvgIterations);
  theWorld().clear();
}
BENCHMARK(boardFrame)->Unit(benchmark::kMicrosecond);

// With the fighters behind it, and all animations.
void boardScene(benchmark::State& state) {
  settledBoard();
  long before = allocations();
  for (auto _ : state) theWorld().frame(1 / 60.0);
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations() - before), benchmark::Counter::kAvgIterations);
  theWorld().clear();
}
BENCHMARK(boardScene)->Unit(benchmark::kMicrosecond);

void searchForMoves(benchmark::State& state) {
  Puzzle_Grid& board = settledBoard();
  for (auto _ : state) board.CheckAndShuffleGrid(true);
  theWorld().clear();
}
BENCHMARK(searchForMoves)->Unit(benchmark::kMicrosecond);

}  // namespace
