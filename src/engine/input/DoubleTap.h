// Who taps twice on a key hasn't seen yet what it opens. The second tap was meant for what stood there before, and
// doesn't reach a window that has just come up under the finger. Nor do the third and fourth of an impatient one.
#pragma once

#include "engine/Geometry.h"

class Object;

namespace DoubleTap {

constexpr double noticed = 0.3;  // Seconds from a tap on: who looks up has seen by then what it has opened.

// Whoever opens a window tells of it, and for how long nobody has seen it who taps on it.
void windowRises(Object& window, double unseen = noticed);

// It has come up so lately that nobody has seen it yet who taps on it.
bool isUnseen(const Object& target);

// For the input: whether this press on an object is such a second one.
bool takes(Vec2 press, const Object& target);

}  // namespace DoubleTap
