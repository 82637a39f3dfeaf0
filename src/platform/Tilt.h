// How the phone is held: what pulls at it, along its screen, as a share of its weight. This machine lies flat, until a
// test or tools/hands tilts it.
#pragma once

#include "engine/Geometry.h"

namespace Tilt {

inline Vec2 acceleration;

}  // namespace Tilt
