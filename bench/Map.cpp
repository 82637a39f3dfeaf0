// What the world map costs, without drawing: at most 0.3 ms a frame, at rest and while a finger pulls it from end to
// end.
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "Playground.h"
#include "core/DiveZiz.h"
#include "core/GameManager.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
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
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations() - before), benchmark::Counter::kAvgIterations);
}

void mapFrame(benchmark::State& state) {
  openMap(static_cast<int>(state.range(0)));
  long before = allocations();
  for (auto _ : state) theWorld().frame(1 / 60.0);
  countSince(before, state);
  theWorld().clear();
}
BENCHMARK(mapFrame)->ArgName("land")->Arg(1)->Arg(2)->Unit(benchmark::kMicrosecond);

// From one end of the land to the other and back.
class Journey {
 public:
  explicit Journey(float speed) : speed(speed) {}
  void goOn() {
    way += speed;
    Camera::main()->object().worldPosition({0, land.centre().y + reach * std::sin(way / reach)});
    theWorld().frame(1 / 60.0);
  }

 private:
  Box land = theWorld().find<QComp_Continent>()->bound->object().worldBox();
  float speed, way = 0, reach = land.height() / 2 - 7;
};

void mapUnderway(benchmark::State& state) {
  openMap(static_cast<int>(state.range(0)));
  Journey journey(0.05f);
  long before = allocations();
  for (auto _ : state) journey.goOn();
  countSince(before, state);
  theWorld().clear();
}
BENCHMARK(mapUnderway)->ArgName("land")->Arg(1)->Arg(2)->Unit(benchmark::kMicrosecond);

// What this thread has worked so far, in milliseconds: other programs don't count.
double worked() {
  timespec now;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

// Drawn, and as fast as a finger flings it: pictures come and go on the way. Players feel the worst frame.
void mapDrawn(benchmark::State& state) {
  Screen::hide();
  openMap(static_cast<int>(state.range(0)));
  Journey journey(0.15f);
  double worst = 0;
  for (auto _ : state) {
    double start = worked();
    journey.goOn();
    theRenderer().draw();
    Screen::pixel(0, 0);
    worst = std::max(worst, worked() - start);
  }
  state.counters["worst"] = worst;
  theWorld().clear();
}
BENCHMARK(mapDrawn)->ArgName("land")->Arg(1)->Arg(2)->Iterations(1500)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
