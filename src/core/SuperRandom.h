// Chance for the rules of the game, as whole numbers below a limit. All of it comes from the engine's one source, so a
// game can be played again from its seed.
#pragma once

#include "engine/Random.h"

namespace SuperRandom {

// From 0 to the highest whole number but one.
int Next();
// From 0 on and below `maxValue`. A negative limit throws.
int Next(int maxValue);
// From `minValue` on and below `maxValue`. Bounds the wrong way round throw.
int Next(int minValue, int maxValue);
// From 0 on and below 1.
double NextDouble();
void NextBytes(std::string& buffer);

}  // namespace SuperRandom
