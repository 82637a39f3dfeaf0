// Lets the board be played on its own, until there are fights: it shows who would stand there, deals the stage's colours,
// gives the player two minutes, takes what breaks, and leads on. The stage then counts as won.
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
  void showFighters(int regionId);
  void leadOn();

  Ref<Camera> puzzleCamera;
  Ref<Object> ground, heroPlace;
  std::vector<Ref<Object>> foePlaces;
  Ref<Label> time, broken;
  int total = 0;
  bool over = false;
};
