#include "workshop/Bench.h"

#include <charconv>

#include "core/DiveZiz_Log.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/FitContent.h"
#include "engine/ui/Parts.h"
#include "engine/ui/Stack.h"

FIELDS(Bench)

void Bench::onCreated() {
  Object& canvas = Template("workshop/bench").copy(object());
  ground = canvas.child("safe")->child("part");
  if (height != whole) {
    ground->anchors({{0, 0}, {1, 0}});
    ground->extra({0, height});
    ground->at(Vec2(0, height / 2));
  }
  rows = ground->child("list")->child("content");
  auto& button = *canvas.child("safe")->child("panel")->get<Button>();
  button.object().active(height != whole);
  button.onClick([this] { ground->active(!ground->active()); });
  build();
}

void Bench::onFrame() {
  for (auto& [label, text, good, plain] : readings) {
    setText(label, text());
    if (label && good) label->color = good() ? colorOf("#9BE870") : plain;
  }
}

void Bench::inFront() { ground->parent()->parent()->get<Canvas>()->order = 250; }

Object& Bench::place(float width, float height) {
  constexpr float spacing = 8;
  if (!row || room < width) {
    row = rows->addChild("row");
    row->size({all, height});
    auto& line = row->add<Row>();
    line.spacing = spacing;
    line.align = {0, 0.5f};
    auto& fit = row->add<FitContent>();
    fit.width = false;
    room = all;
  }
  room -= width + spacing;
  return *row;
}

void Bench::heading(const std::string& text) {
  nextRow();
  Object& made = place(all, 38).addChild("heading");
  made.size({all, 38});
  auto& label = made.add<Label>();
  label.text = text;
  label.face = Face::Title;
  label.size = 32;
  label.color = colorOf("#FFD86B");
  label.align = {0, 0.5f};
}

Button& Bench::button(const std::string& caption, float width, Action action) {
  Object& made = Template("ui/button-quiet").copy(place(width));
  made.name = caption;
  made.size({width, rowHeight});
  auto* label = made.inChildren<Label>();
  label->text = caption;
  label->size = 24;
  auto& button = *made.get<Button>();
  button.onClick(std::move(action));
  return button;
}

TextField& Bench::field(const std::string& hint, const std::string& text, float width) {
  Object& made = Template("ui/field").copy(place(width));
  made.name = hint;
  made.size({width, rowHeight});
  auto& field = *made.get<TextField>();
  if (auto* label = field.hint ? field.hint->get<Label>() : nullptr) label->text = hint;
  field.text(text, false);
  return field;
}

void Bench::reading(float width, std::function<std::string()> text, std::function<bool()> good) {
  Object& made = place(width, 30).addChild("reading");
  made.size({width, 30});
  auto& label = made.add<Label>();
  label.size = 22;
  label.align = {0, 1};
  label.fit = Fit::Wrap;
  label.tags = false;
  made.add<FitContent>().width = false;
  readings.push_back({&label, std::move(text), std::move(good), label.color});
}

Image& Bench::picture(float width, float height) {
  Object& made = place(width, height).addChild("picture");
  made.size({width, height});
  auto& image = made.add<Image>();
  image.keepAspect = true;
  return image;
}

Slider& Bench::gauge(float width) {
  Object& made = Template("ui/gauge").copy(place(width));
  made.size({width, 32});
  return *made.get<Slider>();
}

UI_Dropdown& Bench::picker(std::function<void(int id)> chosen, float width) {
  Object& made = Template("ui/search-dropdown").copy(place(width));
  made.size({width, rowHeight});
  // The rows show only what lies between their edges; the list needs the whole screen.
  Object& panel = *made.child("panel");
  panel.parent(*ground->parent()->parent());
  panel.child("list-panel")->child("title")->active(false);
  auto& list = *made.get<UI_Dropdown>();
  list.onItemSelected.add([chosen = std::move(chosen)](const Ptr<UI_Dropdown::DropdownData>& one) {
    chosen(one->data.as<int>().value_or(-1));
  });
  return list;
}

void Bench::fill(const Ref<UI_Dropdown>& picker, const Choices& choices) {
  if (!picker) return;
  List<Ptr<UI_Dropdown::DropdownData>> items;
  for (auto& [id, name] : choices) {
    auto item = make<UI_Dropdown::DropdownData>();
    item->key = std::to_string(id);
    item->data = id;
    item->title = filled("{0}-{1}", id, name);
    items.add(item);
  }
  if (!items.empty()) picker->SetSelected(items[0], false);
  picker->SetItems(items);
}

void Bench::tell(const std::string& line) {
  DiveZiz::Log("{0}", line);
  told.push_back(line);
  if (told.size() > 30) told.pop_front();
}

std::string Bench::lastWords(int lines) const {
  std::string all;
  for (int i = std::max(0, static_cast<int>(told.size()) - lines); i < static_cast<int>(told.size()); ++i)
    all += told[i] + "\n";
  return all;
}

std::optional<int> Bench::number(const Ref<TextField>& field) {
  if (!field) return std::nullopt;
  const std::string& text = field->text();
  int value = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

Task<> Bench::FPS(float frequency) {
  while (true) {
    int frames = theClock().frame();
    double start = theClock().realNow();
    co_await nextFrame();
    co_await realSeconds(frequency - theClock().realDelta());
    FramesPerSec = toInt(roundEven((theClock().frame() - frames) / std::max(0.001, theClock().realNow() - start)));
  }
}
