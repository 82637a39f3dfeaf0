// What lies under the finger, as the board and the developers' scenes ask for it. The owner calls one of the three
// updates once a frame: `Update` sets the flags and answers questions, the other two raise the events.
#pragma once

#include "engine/Event.h"
#include "engine/object/Object.h"

class Camera;
struct Touch;

namespace QInput {

inline Ref<Camera> mainCamera, secondCamera;  // The second one is asked where the first finds nothing.

// Takes the main camera of the scene where none is set.
void Init();

// --- By flags: one finger alone ---

inline bool isTouchDown, isTouch, isTouchUp;
inline Ref<Object> touchObject;
inline Vec2 touchPos2D;

void Update();

inline bool IsTouchDown(const Ref<Object>& object) { return object && isTouchDown && object == touchObject; }
inline bool IsTouch() { return isTouch && touchObject; }
inline bool IsTouchUp(const Ref<Object>& object) { return object && isTouchUp && object == touchObject; }
inline bool IsTouchDown(Vec2 position) { return isTouchDown && position == touchPos2D; }
inline bool IsTouchUp(Vec2 position) { return isTouchUp && position == touchPos2D; }
// Nobody counts taps: each will do.
inline bool IsDoubleTouch(const Ref<Object>&) { return true; }
inline bool IsDoubleTouch(Vec2) { return true; }

// --- By events: one finger, with what it touches or none ---

// The finger that plays, or none. A thumb may rest on the glass where the phone is held: the next finger takes over.
const Touch* player();
// It holds nothing, or no more: the other hand needn't wait until it leaves.
void letOthersPlay();

inline Ref<Object> TouchedObject;
inline Vec2 inputPosCache;  // in the world
inline Event<Ref<Object>> OnTouchStart, OnTouch, OnTouchEnd;

// Things in the plane and things with depth are found alike.
void Update3D();
inline void Update2D() { Update3D(); }

void Reset();

}  // namespace QInput
