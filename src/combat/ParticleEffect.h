// A burst for the interface: pieces that fly out of a box, each its own way. Their template says when they end.
#pragma once

#include "engine/object/Component.h"
#include "engine/object/Template.h"

class ParticleEffect final : public Component {
 public:
  DESCRIBED(ParticleEffect, Component)

  Template particlePrefab;
  Ref<Object> targetTransform;  // the box
  int numParticles = 10;
  float particleSpeed = 100;  // units a second

  void onStart() override;
  void onFrame() override;

 private:
  std::vector<std::pair<Ref<Object>, Vec3>> pieces;  // and where they fly
};
