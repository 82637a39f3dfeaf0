// The Round as the player sees it: the gauges step aside, the hero grows over the board's edge, and a drum lights up
// for each blow. It lies on the HUD, whose animator has a flag "Round", and only watches; the Round itself stands in
// Comp_Heros and QComp_Character_Combo.cpp.
#pragma once

#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Label.h"

class RoundShow final : public Component {
 public:
  DESCRIBED(RoundShow, Component)

  void onEnabled() override;
  void onDisabled() override;
  void onFrame() override;

 private:
  void begin();
  void light(int blows);
  void makeRoom();

  Ref<Object> sign;                // the word, and below it...
  std::vector<Ref<Object>> drums;  // ...one for each blow that is to come; its first part is its light
  Ref<Label> hits;
  Ref<DrawGroup> above;  // what hangs over the hero's head: he is seen through it when he leaps

  bool shown = false;
  int listener = 0;
  int before = 0, blows = 0, lit = 0;  // hits in a row when it began; blows that it has; those that have landed
};

// Sees what stands in the layer "Front" just as the camera above it does, but on the whole screen.
class BeyondTheEdge final : public Component {
 public:
  DESCRIBED(BeyondTheEdge, Component)
  void onLateFrame() override;
};
