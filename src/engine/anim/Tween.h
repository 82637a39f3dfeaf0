// Values that glide from one to another: a place, a size, a number on a gauge.
//
//   moveTo(gem, cell, 0.18f).ease(Ease::Back).then([this] { land(); });
//   tween(*this, 0, 1, 0.5f, [this](float share) { bar->value(share); });
//   co_await scaleTo(badge, {1, 1}, 0.3f);
//
// A tween belongs to an object or a component and ends without a word when that is destroyed; so what it calls may use
// them freely. It goes on while they are hidden. It takes its first step in the same frame and ends with exactly the
// value that it goes to; one of no seconds goes there at once.
#pragma once

#include "engine/anim/Ease.h"
#include "engine/object/Component.h"

// Whose a tween is: an object or a component of it.
struct TweenOwner {
  TweenOwner(Object& object) : self(&object), object(&object) {}
  TweenOwner(Component& part) : self(&part), object(&part.object()) {}
  Ref<Referable> self;
  Object* object;
};

// One tween under way. Nobody has to keep it.
class Tween {
 public:
  Tween() = default;

  // How it runs; to be said where it is made.
  Tween& ease(Ease ease);
  Tween& delay(float seconds);
  Tween& realTime();  // Goes on while the game is paused.
  // What follows when it has come to its end.
  Tween& then(std::function<void()> action);

  bool running() const;
  // Stops where it is; nothing follows.
  void cancel();
  // A task may wait for it. Gives true when it came to its end, false when it was stopped or lost its owner.
  tasks::AwaitingResult<bool> operator co_await() const;

 private:
  friend struct Tweens;
  struct Run;
  Tween(Run& run);
  Run* run = nullptr;
  int id = 0;
};

// Calls `step` with each value on the way.
Tween tween(TweenOwner owner, float from, float to, float seconds, std::function<void(float)> step);
// A plain delay.
Tween after(TweenOwner owner, float seconds, std::function<void()> action);

// From what it is now.
Tween moveTo(Object& object, Vec3 at, float seconds);
Tween moveToPoint(Object& object, Vec3 inWorld, float seconds);
Tween scaleTo(Object& object, Vec2 scale, float seconds);
Tween turnTo(Object& object, float degrees, float seconds);
// Of what the object draws; of all inside, where it draws a group.
Tween fadeTo(Object& object, float alpha, float seconds);

// About all tweens of an object and its components.
bool isTweened(const Object& object);
void cancelTweens(const Object& object);

// For the engine's loop: brings all of them on; forgets them all.
void stepTweens();
void clearTweens();
