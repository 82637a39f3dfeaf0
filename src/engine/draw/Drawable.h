// What a component must be to be seen. The renderer calls `draw` once for each camera that sees it.
// From back to front: layer, then order, then place in the tree, where later means in front.
#pragma once

#include "engine/draw/Painter.h"
#include "engine/object/Component.h"

class Drawable : public Component {
 public:
  DESCRIBED(Drawable, Component)

  std::string layer;  // One of the renderer's layers.
  int order = 0;
  Color color;   // Tints what is drawn; its alpha makes it fade.
  Color played;  // The same on top of it, as an animation wants it now.

  // Has its pictures read on other threads: all those of a frame at once.
  virtual void preload() const {}
  // `tint` is the colour of all groups around it.
  virtual void draw(Painter& painter, Color tint) = 0;
};

// Takes all that is drawn below its object together: in front or behind as one, tinted and faded as one.
class DrawGroup : public Drawable {
 public:
  DESCRIBED(DrawGroup, Drawable)

  bool clips = false;  // Nothing shows outside of the object's box.
  // On the glass of the screen, in front of all cameras: a place in the world is a point in pixels.
  bool onScreen = false;
  bool interactable = true;  // Whether what lies below reacts to fingers.
  bool blocks = true;        // Whether it stops them at all, or lets them through to what lies behind.

  void draw(Painter&, Color) override {}
};
