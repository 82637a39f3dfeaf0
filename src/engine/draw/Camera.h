// Looks at a part of the world and shows it on a part of the screen. Cameras with a higher order draw over the others.
#pragma once

#include "engine/object/Component.h"

class Camera : public Component {
 public:
  DESCRIBED(Camera, Component)

  bool isMain = false;
  int order = 0;
  float orthographicSize = 5;       // Half the height of what it sees.
  Box viewport = {{0, 0}, {1, 1}};  // Parts of the screen.
  Color background = {0, 0, 0, 0};  // See-through: what others drew before stays.
  std::vector<std::string> layers;  // Those that it sees; all of them when there is none.

  float aspect() const;
  // What it sees of the world, when it isn't turned.
  Box view() const;
  // From the world to pixels.
  Matrix toPixels() const;
  Vec2 toScreen(Vec2 world) const { return toPixels().point(world); }
  Vec2 toWorld(Vec2 pixel) const { return toPixels().inverse().point(pixel); }
  // Its part of the screen, in pixels.
  Box area() const;

  // The first live one that is marked as main; none without one.
  static Camera* main();
};
