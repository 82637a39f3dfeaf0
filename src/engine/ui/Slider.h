// A number between two others: a gauge that shows it, and with a handle a slider that sets it.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Control.h"

class Slider final : public Control {
 public:
  DESCRIBED(Slider, Control)
  Slider() { springs = false; }

  float min = 0, max = 1;
  Ref<Image> fill;     // Cut at the value.
  Ref<Object> handle;  // Stands at the value. Its parent's width is the way that it goes.

  float value() const { return std::clamp(number, min, std::max(min, max)); }
  // Tells of a change, also when code makes it, unless told otherwise.
  void value(float to, bool tell = true);
  Event<float> changed;

  std::optional<float> distance(Vec2 place) const override;
  bool takesDrag(Vec2 way) const override { return std::abs(way.x) >= std::abs(way.y); }
  void onPointerDown(const Touch& touch) override;
  void onPointerUp(const Touch& touch) override;
  void onDrag(const Touch& touch) override { follow(touch); }
  void onBeforeDrawing() override;

 private:
  void follow(const Touch& touch);

  float number = 0, before = 0;
};
