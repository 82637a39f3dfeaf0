#include "engine/Preview.h"

#include <cstdio>

#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/file/Assets.h"
#include "engine/input/Input.h"
#include "engine/object/Call.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"

namespace {

struct Wish {
  std::string name, file = "preview.png";
  Vec2 size;
  float after = 0.5f;
  std::vector<Vec2> taps;
  std::optional<Vec2> touch;
  Args with;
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
    else if (words[i] == "--touch")
      wish.touch = pairOf(words[++i]);
    else if (words[i] == "--tap")
      wish.taps.push_back(pairOf(words[++i]));
    else if (words[i] == "--after")
      wish.after = std::stof(words[++i]);
    else if (words[i] == "--with")
      wish.with.push_back(valueOf(words[++i]));
    else if (option)
      throw std::invalid_argument("there is no option " + words[i]);
    else
      plain.push_back(words[i]);
  }
  if (plain.empty())
    throw std::invalid_argument("render NAME [FILE.png] [--size 720x1280] [--tap X,Y] [--touch X,Y] [--after SECONDS]");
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
  if (!ofWorld && wish.size == Vec2() && Screen::size() != Vec2{720, 1280}) made.anchors({}), made.pivot({0.5f, 0.5f}), made.at({});
}

void wait(float seconds) {
  for (float passed = 0; passed <= seconds; passed += 1 / 60.f) theWorld().frame(1 / 60.0);
}

}  // namespace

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
    theWorld().draw = [] { theRenderer().draw(); };
    if (wish.name.starts_with("scenes/"))
      theWorld().load(wish.name.substr(7));
    else if (!show || !show(wish.name, wish.with))
      putTemplate(wish);
    wait(0);
    for (Vec2 point : wish.taps) {
      theInput().press(point);
      theInput().release();
      wait(0.5f);
    }
    if (wish.touch) theInput().press(*wish.touch);
    wait(wish.after);
    Screen::savePicture(wish.file);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    failed = true;
  }
  setLogListener(nullptr);
  return failed ? 1 : 0;
}
