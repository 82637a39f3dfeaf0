// Tries out dashes that an animation asks for: its event calls one of the two operations with "PLACE STATE".
#pragma once

#include "engine/anim/Animator.h"

class DashToAnim final : public Component {
 public:
  DESCRIBED(DashToAnim, Component)

  Vec3 offset;           // added to every goal
  std::string dashAnim;  // the movement on the way
  List<Ref<Object>> goPositions;
  float speedDash = 0.005f;  // seconds that a dash takes

  // Only tells what the event says.
  void Dash(std::string event) { read(event); }
  // Dashes to the place of that number, 3 being where it began, and plays the state there.
  void DashTest(std::string event);

  void onStart() override;

 private:
  static std::pair<int, std::string> read(const std::string& event);

  Ref<Animator> animator;
  Vec3 currentDest, startPos;
};
