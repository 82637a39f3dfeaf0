#include "engine/Preview.h"

#include <SDL.h>

#include <cstdio>
#include <fstream>

#include "engine/draw/Image.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/object/Call.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"

namespace {

struct Wish {
  std::string name, file = "preview.png";
  Vec2 size;
  std::vector<std::pair<std::string, std::string>> steps;  // what to do before the picture, in this order
  Args with;
  int strip = 0;
};

std::string cut(std::string text, std::string_view start, std::string_view end) {
  if (text.ends_with(end)) text.resize(text.size() - end.size());
  return text.starts_with(start) ? text.substr(start.size()) : text;
}

Vec2 pairOf(const std::string& text) {
  Vec2 pair;
  if (std::sscanf(text.c_str(), "%f%*[x,]%f", &pair.x, &pair.y) != 2)
    throw std::invalid_argument("expected two numbers, not " + text);
  return pair;
}

Wish read(const std::vector<std::string>& words) {
  Wish wish;
  std::vector<std::string> plain;
  for (std::size_t i = 0; i < words.size(); ++i) {
    bool option = words[i].starts_with("--");
    if (option && i + 1 == words.size()) throw std::invalid_argument(words[i] + " needs a value");
    if (words[i] == "--size")
      wish.size = pairOf(words[++i]);
    else if (words[i] == "--tap" || words[i] == "--touch" || words[i] == "--drag" || words[i] == "--after")
      wish.steps.emplace_back(words[i], words[i + 1]), ++i;
    else if (words[i] == "--strip")
      wish.strip = std::stoi(words[++i]);
    else if (words[i] == "--with")
      wish.with.push_back(valueOf(words[++i]));
    else if (option)
      throw std::invalid_argument("there is no option " + words[i]);
    else
      plain.push_back(words[i]);
  }
  if (plain.empty())
    throw std::invalid_argument(
        "render NAME [FILE.png] [--size 720x1280] [--after SECONDS] [--tap X,Y] [--touch X,Y] [--drag X,Y]");
  wish.name = cut(cut(plain[0], "assets/", ".json"), "templates/", "");
  if (plain.size() > 1) wish.file = plain[1];
  return wish;
}

void resize(Vec2 size) { Screen::resize(static_cast<int>(std::ceil(size.x)), static_cast<int>(std::ceil(size.y))); }

// Things of the world are seen by a camera that shows as many units of a picture as the screen has.
void addCamera() {
  auto& camera = theWorld().scene().addChild("camera").add<Camera>();
  camera.isMain = true;
  camera.orthographicSize = Screen::size().y / 2 * SpriteRenderer::unit;
}

void putTemplate(const Wish& wish) {
  Object& source = Template(wish.name).source();
  bool ofWorld = source.inChildren<SpriteRenderer>() && !source.get<Image>();
  Object* parent = &theWorld().scene();
  if (ofWorld) {
    addCamera();
  } else if (!source.inChildren<Canvas>()) {
    auto& canvas = parent->addChild("canvas").add<Canvas>();
    canvas.match = Screen::size().x / Screen::size().y < 0.5625f ? 0 : 1;
    canvas.fit();
    parent = &canvas.object();
    Vec2 size = source.size(), room{80, 80};
    if (wish.size == Vec2() && size.x > 0 && size.y > 0 && size.x < 720 && size.y < 1280) {
      canvas.reference = size + room;
      resize(canvas.reference);
      canvas.fit();
    }
  }
  Object& made = Template(wish.name).copy(*parent);
  made.active(true);
  if (!ofWorld && wish.size == Vec2() && Screen::size() != Vec2{720, 1280})
    made.anchors({}), made.pivot({0.5f, 0.5f}), made.at({});
}

void wait(float seconds) {
  for (float passed = 0; passed <= seconds; passed += 1 / 60.f) theWorld().frame(1 / 60.0);
}

void takeStep(const std::string& step, const std::string& value) {
  if (step == "--after") return wait(std::stof(value));
  Vec2 point = pairOf(value);
  if (step == "--drag") {
    theInput().move(point);
    wait(0.1f);
    theInput().release();
    return wait(0);
  }
  theInput().press(point);
  if (step == "--tap") theInput().release();
  wait(0.2f);
}

}  // namespace

void saveStrip(const std::string& file, int count) {
  constexpr int columns = 6;
  Pixels sheet;
  for (int i = 0; i < count; ++i) {
    theWorld().frame(1 / 30.0);
    Pixels picture = halved(*decodePixels(Screen::png()));
    int width = picture->w, height = std::min(picture->h, picture->w * 3 / 4);
    if (!sheet) sheet = blankPixels(width * std::min(count, columns), height * ((count + columns - 1) / columns));
    SDL_Rect from{0, 0, width, height}, to{i % columns * width, i / columns * height, width, height};
    SDL_SetSurfaceBlendMode(picture.get(), SDL_BLENDMODE_NONE);
    SDL_BlitSurface(picture.get(), &from, sheet.get(), &to);
  }
  std::ofstream(file, std::ios::binary) << pngOf(sheet.get());
}

int preview(const std::vector<std::string>& words,
            const std::function<bool(const std::string& name, const Args& with)>& show) {
  bool failed = false;
  setLogListener([&](LogLevel level, const std::string&) { failed |= level == LogLevel::Error; });
  try {
    Wish wish = read(words);
    Screen::hide();
    Screen::resize(720, 1280);
    if (wish.size != Vec2()) resize(wish.size);
    theRenderer().background = colorOf("#39237F");
    if (wish.name.starts_with("scenes/"))
      theWorld().load(wish.name.substr(7));
    else if (!show || !show(wish.name, wish.with))
      putTemplate(wish);
    wait(wish.steps.empty() ? 0.5f : 0);
    for (auto& [step, value] : wish.steps) takeStep(step, value);
    theWorld().draw = [] { theRenderer().draw(); };
    theWorld().frame(0);
    wish.strip ? saveStrip(wish.file, wish.strip) : Screen::savePicture(wish.file);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    failed = true;
  }
  setLogListener(nullptr);
  return failed ? 1 : 0;
}
