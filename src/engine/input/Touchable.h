// Makes an object feel fingers: all its components hear of them, and what lies behind doesn't. It has a place in the
// order of drawing, so what lies in front gets the touch. Its area is the object's box, or its sprite where it has no
// box. As it is, it stops touches: below a window, say. Derive from it for what reacts.
#pragma once

#include "engine/draw/Drawable.h"
#include "engine/input/Input.h"

class Touchable : public Drawable {
 public:
  DESCRIBED(Touchable, Drawable)

  Vec2 least;        // It feels fingers as if it were at least so large: a thumb needs 88 units.
  Ref<Object> hole;  // Touches in the box of this object go through to what lies behind.

  // How far a point of its world is from it, in its own units: 0 inside; none where it feels nothing.
  virtual std::optional<float> distance(Vec2 place) const;
  // A finger that came down on it is on it now.
  bool pressed() const { return down; }

  // What a finger at a point of the screen would touch, and through which camera.
  static Touchable* at(Vec2 pixel, Camera** through = nullptr);
  // What a camera shows there, whatever lies on the screen in front of it.
  static Touchable* seenBy(const Camera& camera, Vec2 pixel);

  // --- Hooks ---

  // Pressed and let go on it.
  virtual void onTap() {}
  // Still pressed after half a second. With true there will be no click.
  virtual bool onHold() { return false; }
  // A finger that came down on it or on something inside starts to move this way: with true the finger is its own from
  // now on, and what was pressed is let go.
  virtual bool takesDrag(Vec2) const { return false; }
  virtual void onDrag(const Touch&) {}
  // Whether it takes a finger at once that comes down on something inside: a list that still rolls.
  virtual bool takesPress() const { return false; }
  // The player typed while it was selected. It takes out the keys that it answers, so that nobody else does.
  virtual void onType(const std::string&, std::vector<Key>&) {}
  // The wheel turned over it or over something inside; false passes it on.
  virtual bool onWheel(float) { return false; }

  void draw(Painter&, Color) override {}

 private:
  friend class Input;
  bool down = false;
};
