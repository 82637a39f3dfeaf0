// On the object of a label: its words in <link=address> can be touched. Where they lead is up to who listens.
#pragma once

#include "engine/Event.h"
#include "engine/input/Touchable.h"

class TextLinks final : public Touchable {
 public:
  DESCRIBED(TextLinks, Touchable)

  Event<const std::string&> touched;

  void onPointerUp(const Touch& touch) override { place = touch.place; }
  void onTap() override;

 private:
  Vec2 place;
};
