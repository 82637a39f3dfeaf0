// What the world map costs, without drawing: at most 0.3 ms a frame, at rest and while a finger pulls it from end to end.
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "Playground.h"
#include "core/DiveZiz.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/draw/Camera.h"
#include "engine/object/World.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"

namespace {

// Half of the land is awake.
void openMap() {
  beginGame();
  GameManager::data->storyVar = 15;
  GameManager::scenCombatActuel = nullptr;
  theWorld().load("Scene_Continent");
  LoadingManager::CurrentScene = QData_Enum::SceneLoad::Continent;
  for (int i = 0; i < 900; ++i) {
    theWorld().frame(1 / 60.0);
    if (QCore_UIManager::UIOpenned()) QCore_UIManager::CloseAll();
  }
}

void countSince(long before, benchmark::State& state) {
  state.counters["allocations"] = benchmark::Counter(static_cast<double>(allocations() - before), benchmark::Counter::kAvgIterations);
}

void mapFrame(benchmark::State& state) {
  openMap();
  long before = allocations();
  for (auto _ : state) theWorld().frame(1 / 60.0);
  countSince(before, state);
  theWorld().clear();
}
BENCHMARK(mapFrame)->Unit(benchmark::kMicrosecond);

void mapUnderway(benchmark::State& state) {
  openMap();
  float way = 0;
  long before = allocations();
  for (auto _ : state) {
    way += 0.05f;
    Camera::main()->object().worldPosition({0, 11.5f + 8 * std::sin(way / 8)});
    theWorld().frame(1 / 60.0);
  }
  countSince(before, state);
  theWorld().clear();
}
BENCHMARK(mapUnderway)->Unit(benchmark::kMicrosecond);

}  // namespace
