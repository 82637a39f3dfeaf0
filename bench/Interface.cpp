// What the interface costs while nothing changes on it, without drawing: the sheet of all its parts.
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/ui/Stack.h"

static void settledScreen(benchmark::State& state) {
  theWorld().clear();
  theWorld().load("Parts");
  for (int i = 0; i < 120; ++i) theWorld().frame(1 / 60.0);
  long before = allocations();
  for (auto _ : state) theWorld().frame(1 / 60.0);
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations() - before), benchmark::Counter::kAvgIterations);
  theWorld().clear();
}
BENCHMARK(settledScreen)->Unit(benchmark::kMicrosecond);

// A long list is filled row by row, and read once.
static void filledList(benchmark::State& state) {
  theWorld().clear();
  Object& list = theWorld().scene().addChild("list");
  list.add<Column>();
  for (auto _ : state) {
    list.destroyChildren();
    for (int i = 0; i < 200; ++i) Template("ui/button-go").copy(list);
    benchmark::DoNotOptimize(list.children().back()->worldPosition());
    theWorld().frame(1 / 60.0);
  }
  theWorld().clear();
}
BENCHMARK(filledList)->Unit(benchmark::kMicrosecond);
