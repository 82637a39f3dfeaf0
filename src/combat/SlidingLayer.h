// A layer of the land: what lies far away passes slower than the ground. It is tiled, and never ends.
#pragma once

#include "engine/object/Component.h"
#include "engine/type/Plane.h"

class SlidingLayer final : public Component {
 public:
  DESCRIBED(SlidingLayer, Component)
  float share = 1;  // how much of the land's way it goes

  void onStart() override;
  void onLateFrame() override;

 private:
  Vec3 rest, start;  // in the land; of the land in the world
  float tile = 0;
};
