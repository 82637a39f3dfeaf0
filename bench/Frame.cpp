// How long a busy frame takes without drawing: 2,000 objects, 300 animators with six moving parts each, 200 tweens.
#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "Allocations.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/file/Assets.h"
#include "engine/object/World.h"

namespace {

const Animation* breathing() {
  auto folder = std::filesystem::temp_directory_path() / "selvane-bench";
  std::filesystem::create_directories(folder / "animations");
  std::ofstream(folder / "animations/breathing.json") << R"({
    "parameters": {"Attack1": false, "Return": false, "Fall": false},
    "late": {"tip": 0.08},
    "states": {
      "Stance": {"loop": true, "next": {"to": "Coup", "when": "Attack1 & !Return"}, "tracks": {
        "body.scale": [[0, [1, 1]], [0.55, [0.98, 1.02]], [1.1, [1, 1]]],
        "head.turn": [[0, 0], [0.55, 2], [1.1, 0]],
        "arm-far.turn": [[0, 0], [0.55, -4], [1.1, 0]],
        "arm-near.turn": [[0, 0], [0.55, 4], [1.1, 0]],
        "tip.turn": [[0, -6], [0.55, 6], [1.1, -6]],
        "head.alpha": [[0, 1], [1, 1, "Linear"]]}},
      "Coup": {"length": 0.5, "next": "Stance"}},
    "any": [{"to": "Coup", "when": "Fall"}]})";
  const std::string games = assetFolder();
  setAssetFolder(folder);
  const Animation* made = Animation::named("breathing");
  setAssetFolder(games);  // What is measured next needs its pictures.
  return made;
}

std::vector<Object*> buildMovingScene() {
  theWorld().clear();
  Object& figure = theWorld().shelf().addChild("figure");
  Object& body = figure.addChild("body");
  for (const char* name : {"arm-far", "arm-near", "head"}) body.addChild(name).add<SpriteRenderer>();
  body.child("head")->addChild("tip").add<SpriteRenderer>();
  figure.add<Animator>().animation = breathing();

  std::vector<Object*> all;
  auto list = [&](auto& self, Object& object) -> void {
    all.push_back(&object);
    for (Object* child : object.children()) self(self, *child);
  };
  for (int i = 0; i < 300; ++i) list(list, copy(figure, theWorld().scene()));
  while (all.size() < 2000) {
    Object& gem = theWorld().scene().addChild("gem");
    gem.add<SpriteRenderer>();
    all.push_back(&gem);
    if (all.size() % 2)
      moveTo(gem, {1, 2}, 1e6f).ease(Ease::OutBounce);
    else
      tween(gem, 0, 1, 1e6f, [&gem](float value) { gem.turn(value); });
  }
  return all;
}

// `places` also asks where each object stands, as drawing it does.
void frame(benchmark::State& state, bool places) {
  auto all = buildMovingScene();
  for (int i = 0; i < 10; ++i) theWorld().frame(1 / 60.);
  long before = allocations();
  float sum = 0;
  for (auto _ : state) {
    theWorld().frame(1 / 60.);
    if (places)
      for (Object* one : all) sum += one->matrix().x0;
  }
  benchmark::DoNotOptimize(sum);
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations() - before), benchmark::Counter::kAvgIterations);
  theWorld().clear();
}

BENCHMARK_CAPTURE(frame, of 2000 objects, false)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(frame, of 2000 objects with their places, true)->Unit(benchmark::kMillisecond);

}  // namespace
