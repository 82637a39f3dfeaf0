// Who taps twice on a key hasn't seen yet what the first tap did. The second one was meant for what stood there before:
// it reaches neither a window that has just come up under the finger, nor what lay below a key that has just gone. Nor
// do the third and fourth of one who drums. Whoever knows the way taps elsewhere, as fast as he likes.
#pragma once

#include "engine/Geometry.h"

class Object;

namespace DoubleTap {

// Whoever opens a window tells of it: for a moment nobody has seen it who taps on it.
void windowRises(Object& window);
// The same for what pays, leaves or can't be taken back: it waits, too, until he stops who drums on a key.
void waitsForCalm(Object& part);

// It has come up so lately that nobody has seen it yet who taps on it.
bool isUnseen(const Object& target);

// --- For the input ---

// Once a frame: whether the key that was pressed last still stands.
void look();
// Whether this press on an object is such a second one. What stands in the world comes and goes, and is no key.
bool takes(Vec2 press, Object& target, bool inWorld);
void forget();

}  // namespace DoubleTap
