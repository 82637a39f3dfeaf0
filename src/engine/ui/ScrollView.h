// A window on something larger, which a finger pulls along. It rolls on when the finger lets go, and springs back from
// its ends. Its object needs a DrawGroup that clips; the content hangs in it and has a size of its own.
#pragma once

#include "engine/input/Touchable.h"

class ScrollView final : public Touchable {
 public:
  DESCRIBED(ScrollView, Touchable)

  Ref<Object> content;
  bool horizontal = false, vertical = true;
  bool snaps = false;  // Comes to rest with one of the content's children in its middle: pages, a carousel.

  // Brings a child of the content into the middle, or as near as the ends allow.
  void show(Object& child, bool glides = true);
  // The child of the content that is nearest to the middle.
  Object* nearest() const;

  bool takesDrag(Vec2 way) const override;
  bool takesPress() const override;
  void onPointerDown(const Touch& touch) override;
  void onPointerUp(const Touch& touch) override;
  void onDrag(const Touch& touch) override;
  bool onWheel(float lines) override;
  void onFrame() override;

 private:
  Vec2 beyond() const;
  Vec2 wayTo(const Object& child) const;
  void shift(Vec2 by);

  bool held = false, moves = false;
  Vec2 last, speed;         // Of the finger in its own space; of the content in units a second.
  std::optional<Vec2> way;  // What is left of the way to a place that it glides to.
  Vec2 measured;            // The content's size at the last look.
};
