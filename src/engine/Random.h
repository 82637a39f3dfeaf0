// The one source of chance. Tests seed it, so that every game can be played again.
#pragma once

#include "engine/Standard.h"

class Random {
 public:
  explicit Random(std::uint64_t seed = 1) { this->seed(seed); }
  void seed(std::uint64_t seed);
  std::uint32_t next();
  // From `from` to `to` - 1; `from` when nothing lies between.
  int whole(int from, int to);
  // From `from` to `to`, both possible.
  float real(float from = 0, float to = 1);

 private:
  std::uint64_t state = 1;
};

Random& theRandom();
