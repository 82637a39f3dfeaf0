#include "engine/Random.h"

void Random::seed(std::uint64_t seed) {
  state = seed + 0x9e3779b97f4a7c15;
  for (int i = 0; i < 4; ++i) next();
}

// Permuted congruential generator: 64 bits of state, 32 well mixed bits a step.
std::uint32_t Random::next() {
  std::uint64_t old = state;
  state = old * 6364136223846793005u + 1442695040888963407u;
  auto mixed = static_cast<std::uint32_t>((old >> 18 ^ old) >> 27);
  auto turn = static_cast<std::uint32_t>(old >> 59);
  return mixed >> turn | mixed << (-turn & 31);
}

int Random::whole(int from, int to) {
  if (to <= from) return from;
  auto range = static_cast<std::uint64_t>(static_cast<std::int64_t>(to) - from);
  return static_cast<int>(from + static_cast<std::int64_t>(next() * range >> 32));
}

float Random::real(float from, float to) { return from + (to - from) * static_cast<float>(next() / 4294967295.0); }

Random& theRandom() {
  static Random random;
  return random;
}
