// Lets the board be played on its own, until there are fights: it deals the stage's colours, gives the player two
// minutes, and takes what breaks.
#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/Label.h"

class Comp_PlayBoard : public Component {
 public:
  DESCRIBED(Comp_PlayBoard, Component)

  int stage = 12, hero = 0;
  float length = 120;

  void onStart() override;
  void onFrame() override;

 private:
  Ref<Camera> puzzleCamera;
  Ref<Label> time, broken;
  int total = 0;
};
