// How long a full scene takes to draw: a board of gems in five layers, fighters in parts, a screen of buttons and
// texts.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "engine/draw/Image.h"
#include "engine/draw/Label.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/object/World.h"

namespace {

Picture disc(int size, int shade) {
  Pixels pixels = blankPixels(size, size);
  for (int y = 0; y < size; y++) {
    int half = static_cast<int>(std::sqrt(std::max(0, y * (size - y))));
    SDL_Rect line{size / 2 - half, y, 2 * half, 1};
    SDL_FillRect(
        pixels.get(), &line,
        SDL_MapRGBA(pixels->format, static_cast<Uint8>(shade * 5), 120, static_cast<Uint8>(y * 255 / size), 255));
  }
  return Picture::fromFile(pngOf(pixels.get()));
}

SpriteRenderer& sprite(Object& parent, const Picture& picture, Vec2 at, Vec2 size) {
  Object& object = parent.addChild();
  object.position(at);
  auto& sprite = object.add<SpriteRenderer>();
  sprite.picture = picture;
  sprite.size = size;
  return sprite;
}

// 411 things to draw.
void buildPicture() {
  theWorld().clear();
  std::vector<Picture> pictures;
  for (int i = 0; i < 50; i++) pictures.push_back(disc(200, i));
  Object& scene = theWorld().scene();
  scene.addChild("camera").add<Camera>();

  for (int i = 0; i < 3; i++) sprite(scene, pictures[i], {}, {5.6f, 10});
  for (int i = 0; i < 42; i++) {
    Object& gem = scene.addChild("gem");
    gem.position(Vec2{-2 + 0.8f * static_cast<float>(i % 6), -4 + 0.8f * static_cast<float>(i / 6)});
    for (int layer = 0; layer < 5; layer++) sprite(gem, pictures[i % 6 * 5 + layer], {}, {0.75f, 0.75f});
  }
  for (int i = 0; i < 48; i++)
    sprite(scene, pictures[i], {-2.5f + 0.1f * static_cast<float>(i), 3}, {1, 1}).object().turn(static_cast<float>(i));

  Object& canvas = scene.addChild("canvas");
  canvas.pivot({0, 0});
  canvas.size({720, 1280});
  canvas.add<DrawGroup>().onScreen = true;
  for (int i = 0; i < 75; i++) {
    Object& button = canvas.addChild("button");
    button.size({130, 60});
    button.at(Vec2{-290 + 145.f * static_cast<float>(i % 5), -600 + 80.f * static_cast<float>(i / 5)});
    button.add<Image>().picture = pictures[i % 50];
    auto& label = button.addChild("label").add<Label>();
    label.object().size({130, 60});
    label.text = "Jouer " + std::to_string(i);
    label.outline = 0.1f;
  }
}

void drawScene(benchmark::State& state, bool finish) {
  Screen::hide();
  buildPicture();
  for (int i = 0; i < 3; i++) theRenderer().draw();
  Screen::pixel(0, 0);
  long before = allocations();
  for (auto _ : state) {
    theRenderer().draw();
    if (finish) Screen::pixel(0, 0);
  }
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations() - before), benchmark::Counter::kAvgIterations);
  theWorld().clear();
}

// What the game's own thread spends, and all the work until the picture stands.
BENCHMARK_CAPTURE(drawScene, submit, false)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(drawScene, whole, true)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
