#include "Screens.h"
#include "engine/Numbers.h"
#include "engine/input/DoubleTap.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Parts.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Stack.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"

namespace {

struct Wired : Component {
  DESCRIBED(Wired, Component)
  void count(int by) { counted += by; }
  int counted = 0;
};
FIELDS(Wired)
ACTIONS(Wired, count)

using Controls = Screens;

}  // namespace

TEST_F(Controls, ButtonMayChangeOrDieInItsClick) {
  auto& button = this->button({100, 100});
  std::string told;
  button.onClick([&] {
    told += "first ";
    button.onClick([&] {
      told += "second ";
      button.object().destroy();
      EXPECT_THROW(Ref<Button>(&button)->click(), Absent);
      told += "gone";
    });
  });
  tap({100, 100});
  EXPECT_EQ(told, "first ");
  tap({100, 100});
  tap({100, 100});
  EXPECT_EQ(told, "first second gone");
}

TEST_F(Controls, ButtonKeepsWhatTheSceneWired) {
  auto& button = this->button({100, 100});
  auto& wired = button.object().add<Wired>();
  Call call;
  call.target = &wired, call.action = "count", call.with = "2";
  button.clicked.add(call);
  int heard = 0;
  button.addClick([&] { ++heard; });
  button.addClick([&] { ++heard; });
  tap({100, 100});
  button.clearClicks();
  button.click();
  EXPECT_EQ(wired.counted, 4);
  EXPECT_EQ(heard, 2);
  button.interactable = false;
  tap({100, 100});
  EXPECT_EQ(wired.counted, 4);
  button.interactable = true;
  button.onLongPress([&] { heard = 100; });
  press({100, 100}), pass(0.6), release();
  EXPECT_EQ(heard, 100);
  EXPECT_EQ(wired.counted, 4) << "no click after a long press";
}

TEST_F(Controls, ButtonLooksItsState) {
  auto& button = this->button({100, 100});
  auto& image = button.object().add<Image>();
  auto& label = button.object().addChild().add<Label>();
  button.face = &label.object();
  button.pressedPicture = Picture("down"), button.disabledPicture = Picture("off");
  press({100, 100}), pass(0.1);
  EXPECT_EQ(image.overridePicture.name(), "down");
  EXPECT_EQ(label.object().worldPosition().y, 100 - 7 * 0.97f);
  release(), pass(0.3);
  EXPECT_FALSE(image.overridePicture);
  EXPECT_EQ(label.object().worldPosition().y, 100);
  button.interactable = false;
  frames(1);
  EXPECT_EQ(image.overridePicture.name(), "off");
  EXPECT_EQ(label.tone->color, button.disabledColor);
  button.interactable = true;
  frames(1);
  EXPECT_FALSE(label.tone);
}

TEST_F(Controls, SliderAndToggleTellOfChangesOnly) {
  Object& object = box({300, 100}, {200, 40});
  auto& slider = object.add<Slider>();
  slider.handle = &object.addChild();
  slider.max = 10;
  std::string told;
  slider.changed.add([&](float value) { told += textOf(value) + " "; });
  slider.value(3), slider.value(3), slider.value(20), slider.value(5, false);
  press({200, 100}), move({350, 100}), move({900, 100}), release();
  EXPECT_EQ(told, "3 10 0 7.5 10 ");
  EXPECT_EQ(slider.value(), 10);
  EXPECT_EQ(slider.handle->worldPosition().x, 400);

  auto& toggle = box({300, 300}, {60, 60}).add<Toggle>();
  toggle.changed.add([&](bool on) { told += on ? "on " : "off "; });
  told.clear();
  tap({300, 300}), toggle.value(true), toggle.value(false);
  EXPECT_EQ(told, "on off ");
}

TEST_F(Controls, TextFieldKnowsLettersFromBytes) {
  Object& object = box({300, 100}, {300, 60});
  auto& field = object.add<TextField>();
  field.label = &object.addChild().add<Label>();
  std::string told;
  field.changed.add([&](std::string text) { told += text + "|"; });
  field.ended.add([&](std::string text) { told += "end " + text; });
  auto key = [](Key key) { theInput().press(key), frames(1); };
  auto type = [](const char* text) { theInput().type(text), frames(1); };

  type("x");
  EXPECT_EQ(field.text(), "") << "not selected";
  tap({300, 100});
  type("été");
  key(Key::Erase);
  type("ɛ\u0301");  // An accent of its own.
  key(Key::Left), key(Key::Left);
  type("o");
  EXPECT_EQ(field.text(), "éotɛ\u0301");
  key(Key::End), key(Key::Erase);
  EXPECT_EQ(told, "été|ét|étɛ\u0301|éotɛ\u0301|éot|");
  type("e"), type("\u0301\r\n");
  EXPECT_EQ(field.text(), "éoté") << "another phone writes the same password like that";
  key(Key::Erase);

  field.longest = 5;
  type("é\U0001F600é");
  EXPECT_EQ(field.text(), "éoté") << "a smiley counts as two";
  field.longest = 3;
  type("e");
  EXPECT_EQ(field.text(), "éoté") << "it held more already";
  field.longest = 0;
  type(std::string(1'000'000, ' ').c_str()), key(Key::Home);
  EXPECT_LT(field.text().size(), 20'000u) << "a book was copied last";
  field.text("éoté");
  field.masked = true;
  frames(1);
  EXPECT_EQ(field.label->text, "••••");

  told.clear();
  theInput().press(Key::Back);
  frames(1);
  EXPECT_EQ(told, "end éoté");
  EXPECT_FALSE(theInput().pressed(Key::Back)) << "it closed the keyboard, and nothing else";
  tap({300, 100});
  tap({600, 600});
  EXPECT_EQ(told, "end éotéend éoté");
}

TEST_F(Controls, ScrollViewStaysWithinItsEnds) {
  Object& object = box({360, 640}, {400, 400});
  auto& view = object.add<ScrollView>();
  Object& content = object.addChild("content");
  content.anchors({{0, 1}, {1, 1}}), content.pivot({0.5f, 1}), content.extra({0, 1000});
  view.content = &content;
  int clicks = 0;
  auto& button = this->button({360, 700}, {300, 100}, &content);
  button.onClick([&] { ++clicks; });
  auto top = [&] { return std::round(content.worldBox().max.y); };

  auto swipe = [&](float from, float to) {
    press({360, from});
    for (float part = 0.25f; part <= 1; part += 0.25f) move({360, lerp(from, to, part)});
    release();
  };
  tap({360, 700}), DoubleTap::windowRises(object), tap({360, 700});
  EXPECT_EQ(std::exchange(clicks, 0), 1) << "nobody has seen yet that it came up,";
  swipe(700, 600);
  EXPECT_LT(top(), 840) << "but it can be swiped, and gives way a little";
  pass(1);
  EXPECT_EQ(top(), 840) << "and springs back";
  EXPECT_EQ(clicks, 0) << "what is pulled is not pressed";
  swipe(500, 800);
  EXPECT_GT(top(), 1100);
  press({360, 640}), release();
  pass(5);
  EXPECT_EQ(clicks, 0) << "a finger only stops it while it rolls";
  for (int i = 0; i < 5; ++i) swipe(500, 800);
  pass(5);
  EXPECT_EQ(std::round(content.worldBox().min.y), 440) << "the other end";
  content.extra({0, 300});
  pass(2);
  EXPECT_EQ(top(), 840) << "a list that got shorter comes back";
  button.object().at({});
  press({360, 690}), move({360, 670}), release();
  EXPECT_EQ(clicks, 1) << "where nothing can be pulled, a tap may slip";

  tap({180, 500}), DoubleTap::windowRises(object);
  press({180, 500}, 1), press({540, 800}, 2), move({180, 600}, 1), move({180, 700}, 1);
  EXPECT_EQ(top(), 840) << "another finger has it";
}

TEST_F(Controls, ScrollViewSnapsToTheNearestChild) {
  Object& object = box({360, 640}, {400, 400});
  auto& view = object.add<ScrollView>();
  Object& content = object.addChild("content");
  content.anchors({{0, 0}, {0, 1}}), content.pivot({0, 0.5f}), content.extra({1200, 0});
  view.content = &content, view.horizontal = view.snaps = true, view.vertical = false;
  std::vector<Object*> pages;
  for (float x : {200.f, 600.f, 1000.f}) pages.push_back(&box({160 + x, 640}, {400, 400}, &content));
  press({500, 640}), move({420, 640}), move({260, 640}), release();
  pass(1);
  EXPECT_EQ(view.nearest(), pages[1]);
  EXPECT_NEAR(pages[1]->worldPosition().x, 360, 1);
  view.show(*pages[2], false);
  EXPECT_EQ(pages[2]->worldPosition().x, 360);
}

TEST_F(Controls, DropdownOffersItsOptions) {
  Object& object = box({300, 800}, {300, 60});
  Object& panel = box({300, 600}, {300, 300});
  panel.add<Column>();
  auto& dropdown = object.add<Dropdown>();
  Object& sample = panel.addChild("sample");
  sample.size({300, 60});
  sample.active(false);
  sample.add<Label>(), sample.add<Button>();
  dropdown.panel = &panel, dropdown.sample = &sample, dropdown.options = {"Français", "English"};
  dropdown.close();
  int told = -1;
  dropdown.changed.add([&](int value) { told = value; });
  for (int i = 0; i < 2; ++i) tap({300, 800}), tap({300, 800});
  tap({300, 800});
  ASSERT_EQ(panel.children().size(), 3u);
  Object& english = *panel.children()[2];
  EXPECT_EQ(english.get<Label>()->text, "English");
  tap(english.worldPosition());
  EXPECT_EQ(told, 1);
  EXPECT_FALSE(panel.active());
}

TEST_F(Controls, MissingPartsAreSkipped) {
  Ref<Button> none;
  Ref<Label> text;
  onClick(none, [] {});
  show(none, true), setText(text, "x"), setText(none, "x"), setPicture(Ref<Image>(), Picture());
  auto& button = this->button({100, 100});
  setText(Ref<Button>(&button), "no label below it");
  button.object().addChild().add<Label>();
  setText(Ref<Button>(&button), "Jouer");
  EXPECT_EQ(button.object().inChildren<Label>()->text, "Jouer");
}
