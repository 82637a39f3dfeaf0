#include "workshop/FPSDisplay.h"

#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/draw/Screen.h"

FIELDS(FPSDisplay)

void FPSDisplay::onCreated() {
  auto& group = object().addChild("frame times").add<DrawGroup>();
  group.onScreen = true;
  group.interactable = group.blocks = false;
  group.order = 1000;
  label = &group.object().addChild("text").add<Label>();
  label->object().pivot({0, 1});
  label->align = {0, 1};
  label->fit = Fit::Overflow;
  label->color = {0, 0, 0.5f, 1};
  label->outline = 0.12f;  // It lies over dark skies too.
  label->outlineColor = {1, 1, 1, 1};
}

void FPSDisplay::onFrame() {
  deltaTime += (theClock().realDelta() - deltaTime) * 0.1f;
  int width = static_cast<int>(Screen::size().x), height = static_cast<int>(Screen::size().y);
  label->object().worldPosition(Vec2(0, static_cast<float>(height)));
  label->object().size(Vec2(static_cast<float>(width), static_cast<float>(height * 2 / 100)));
  label->size = static_cast<float>(height * 5 / 100);
  label->text = textFor(deltaTime);
}

std::string FPSDisplay::textFor(float deltaTime) {
  return filled("{0} ms ({1} fps)", textOf(deltaTime * 1000.0, 1), textOf(deltaTime > 0 ? 1.0 / deltaTime : 0.0, 0));
}
