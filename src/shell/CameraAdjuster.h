// Splits the screen of a fight: the board below, as high as its zone of the interface, the fighters in the rest.
#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"

class CameraAdjuster final : public Component {
 public:
  DESCRIBED(CameraAdjuster, Component)

  Ref<Image> img_puzzleZone, img_MiddleMenuZone;
  Ref<Camera> cam_puzzleCam, cam_CombatCam;
  // What it found last, in pixels.
  float current_ScreenWidth = 0, current_ScreenHeight = 0, current_PuzzzleWidth = 0, current_PuzzleHeight = 0;

  void adjust();

  void onCreated() override { adjust(); }
  void onFrame() override { adjust(); }
};
