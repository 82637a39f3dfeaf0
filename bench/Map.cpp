// What the world map costs, without drawing: at most 0.3 ms a frame, at rest and while a finger pulls it from end to end.
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "Playground.h"
#include "core/DiveZiz.h"
#include "core/GameManager.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "engine/draw/Camera.h"
#include "engine/object/World.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "worldmap/QComp_Continent.h"

namespace {

// Half of the land is awake.
void openMap(int land) {
  beginGame();
  GameManager::UnlockContinent(land);
  GameManager::data->unlocksNewContinents.clear();
  GameManager::data->continentActu = land;
  GameManager::data->storyVar = land == 1 ? 15 : 90;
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
  openMap(static_cast<int>(state.range(0)));
  long before = allocations();
  for (auto _ : state) theWorld().frame(1 / 60.0);
  countSince(before, state);
  theWorld().clear();
}
BENCHMARK(mapFrame)->ArgName("land")->Arg(1)->Arg(2)->Unit(benchmark::kMicrosecond);

void mapUnderway(benchmark::State& state) {
  openMap(static_cast<int>(state.range(0)));
  Box land = theWorld().find<QComp_Continent>()->bound->object().worldBox();
  float way = 0, reach = land.size().y / 2 - 7;
  long before = allocations();
  for (auto _ : state) {
    way += 0.05f;
    Camera::main()->object().worldPosition({0, land.centre().y + reach * std::sin(way / reach)});
    theWorld().frame(1 / 60.0);
  }
  countSince(before, state);
  theWorld().clear();
}
BENCHMARK(mapUnderway)->ArgName("land")->Arg(1)->Arg(2)->Unit(benchmark::kMicrosecond);

}  // namespace
