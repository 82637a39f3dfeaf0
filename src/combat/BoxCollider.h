// A box that other boxes touch: a body, a blade, a stone in the air. It turns and stretches with its object.
#pragma once

#include "engine/object/Component.h"
#include "engine/type/Plane.h"

class BoxCollider final : public Component {
 public:
  DESCRIBED(BoxCollider, Component)

  Vec2 offset, size{1, 1};

  bool IsColliding(const BoxCollider& other) const;
  // The upright box around it in the world.
  Box bounds() const { return object().matrix().around({offset - size * 0.5f, offset + size * 0.5f}); }
};
