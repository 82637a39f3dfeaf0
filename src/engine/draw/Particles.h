// Many small pictures that fly off and fade: sparks, shards, notes, confetti. Lengths are in the object's own space
// when they leave, and stay behind in the world.
#pragma once

#include "engine/draw/Drawable.h"

class Particles : public Drawable {
 public:
  DESCRIBED(Particles, Drawable)

  std::vector<Picture> pictures;  // Each takes one of them; squares without any.
  int burst = 12;                 // At once, when it begins.
  float rate = 0;                 // Then so many a second...
  float duration = 0;             // ...for so long; 0 is for ever.
  bool playsAtOnce = true;
  bool destroysItself = false;  // With its object, when the last one has gone.
  bool follows = false;         // When its object moves, those in the air move along: it may lie in a list.

  Vec2 life = {0.4f, 0.8f};  // All pairs: anything between the two.
  Vec2 speed = {1, 3};
  Vec2 direction = {0, 360};  // In degrees; 0 is to the right, 90 up.
  Vec2 startSize = {0.2f, 0.4f};
  Vec2 startTurn = {0, 360};  // In degrees; letters and notes stand upright.
  Vec2 spin = {-180, 180};    // Degrees a second.
  float endSize = 0;          // Part of the size that is left at the end.
  float gravity = 0;          // How much faster it falls each second.
  float drag = 0;             // Part of the speed that is lost each second.
  Vec2 area;                  // They begin anywhere in a box of this size.
  Color startColor, endColor = {1, 1, 1, 0};

  void play();
  void stop();  // No new ones.
  bool playing() const { return emitting || !flying.empty(); }
  // Until the last one has gone, as far as it ends at all.
  float length() const { return duration + life.y; }

  void onEnabled() override;
  void onFrame() override;
  void preload() const override;
  void draw(Painter& painter, Color tint) override;

 private:
  struct One {
    Vec2 point, speed;
    float size, turn, spin, age, life;
    Picture picture;  // Its own: the next ones may look different.
  };
  void emit(int count);
  Vec2 origin() const { return follows ? object().matrix().point({}) : Vec2(); }

  std::vector<One> flying;
  bool emitting = false;
  float time = 0, owed = 0;
};
