// The sky over a fight: it stands still while the land passes, and is as large as the screen wants. A tall phone sees
// higher, a tablet further to both sides.
#pragma once

#include "engine/object/Component.h"
#include "engine/type/Plane.h"

class SkyLayer final : public Component {
 public:
  DESCRIBED(SkyLayer, Component)
  void onStart() override;
  void onLateFrame() override;

 private:
  Vec3 place;  // in the world
  Vec2 size;
  Box drawn;  // what it fills there at that size
};
