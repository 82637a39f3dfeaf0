#include "combat/ParticleEffect.h"

#include <numbers>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Random.h"

FIELDS(ParticleEffect, particlePrefab, targetTransform, numParticles, particleSpeed)

void ParticleEffect::onStart() {
  if (!particlePrefab) return logError(object().path() + ": the template of its particles is not set");
  if (!targetTransform) return;
  Vec2 size = targetTransform->size();
  for (int i = 0; i < numParticles; ++i) {
    Object& piece = particlePrefab.copy(*targetTransform);
    piece.at({theRandom().real(0, size.x), theRandom().real(0, size.y)});
    float way = theRandom().real(0, 2 * std::numbers::pi_v<float>);
    pieces.emplace_back(piece, Vec3{std::cos(way), std::sin(way)} * particleSpeed);
  }
}

void ParticleEffect::onFrame() {
  for (auto& [piece, speed] : pieces)
    if (piece) piece->at(piece->at() + speed * theClock().delta());
}
