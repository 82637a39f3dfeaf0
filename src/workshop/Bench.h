// A scene for developers: rows of buttons, fields and texts, each made by one line of code. Derive from it, say in
// `build` what there is, and name it in Workshop.cpp.
//
//   void BreadBench::build() {
//     heading("Bread");
//     button("Bake", [] { Bakery::bake(); });
//     reading([] { return filled("{0} loaves", Bakery::count()); });
//   }
#pragma once

#include <deque>

#include "engine/Text.h"
#include "engine/draw/Image.h"
#include "engine/object/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"
#include "shell/UI_Dropdown.h"

class Bench : public Component {
 public:
  DESCRIBED(Bench, Component)

  // How much of a screen of 1280 it covers, from below. A taller one shows more of what lies behind, and a button all.
  static constexpr float whole = 0, belowTheFight = 794;

  void onCreated() override;
  void onFrame() override;

 protected:
  explicit Bench(float height = whole) : height(height) {}
  virtual void build() = 0;

  // --- What stands in it: from left to right, and on in the next row where there is no more room ---

  static constexpr float small = 106, quarter = 164, third = 222, half = 337, all = 682;
  static constexpr float rowHeight = 58;

  void heading(const std::string& text);
  Button& button(const std::string& caption, float width, Action action);
  Button& button(const std::string& caption, Action action) { return button(caption, third, std::move(action)); }
  TextField& field(const std::string& hint, const std::string& text = "", float width = third);
  // A text that is asked for in each frame. It is green while `good` says so.
  void reading(float width, std::function<std::string()> text, std::function<bool()> good = nullptr);
  void reading(std::function<std::string()> text) { reading(all, std::move(text)); }
  Image& picture(float width = 64, float height = rowHeight);
  Slider& gauge(float width = third);

  // One of many, to be looked for by name. `fill` chooses the first without a word.
  using Choices = std::vector<std::pair<int, std::string>>;
  UI_Dropdown& picker(std::function<void(int id)> chosen, float width = half);
  static void fill(const Ref<UI_Dropdown>& picker, const Choices& choices);

  void nextRow() { room = 0; }
  // A piece of the game's own, and how much room it takes.
  Object& piece(const Template& of, Vec2 room) {
    Object& space = place(room.x, room.y).addChild("piece");
    space.size(room);
    return of.copy(space);
  }
  // In front of the game's windows.
  void inFront();
  // A line for the log, which also stays for a while: reading([this] { return lastWords(); }).
  void tell(const std::string& line);
  std::string lastWords(int lines = 30) const;
  void forgetWords() { told.clear(); }

  Object& panel() const { return *ground; }
  // The whole number in a field; none when it holds anything else.
  static std::optional<int> number(const Ref<TextField>& field);

  // Counts frames: how many a second stands in FramesPerSec, and is looked at again after `frequency` seconds.
  Task<> FPS(float frequency);
  int FramesPerSec = 0;

 private:
  Object& place(float width, float height = rowHeight);

  struct Reading {
    Ref<Label> label;
    std::function<std::string()> text;
    std::function<bool()> good;
    Color plain;
  };

  float height, room = 0;
  Ref<Object> ground, rows, row;
  std::vector<Reading> readings;
  std::deque<std::string> told;
};
