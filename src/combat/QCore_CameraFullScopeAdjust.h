// Frames a fight, on whatever screen: by the bounds of a picture, or by curves of the screen's width for its height.
// A little off the middle, where the action is.
#pragma once

#include "shell/QCore_CameraBoundsLimiter.h"

class QCore_CameraFullScopeAdjust : public Component {
 public:
  DESCRIBED(QCore_CameraFullScopeAdjust, Component)
  using Curve = std::vector<Vec2>;  // points with straight lines between them

  Ref<Camera> camera;
  Ref<SpriteRenderer> normal_bound, zoomMode_bound;
  bool isUltraZoomMode = false;  // a solo is shown
  bool IsCameraFocusOnAction = false;
  // How far the view was pushed back into its bounds in the last frame; the ground follows it.
  Vec2 CameraOffscrenDisplacement() const { return displacement; }

  void onEnabled() override;
  void onFrame() override;

 private:
  Vec2 FocusOnActionOffset() const;
  float sideOffset(float aspect) const;

  Curve zoomCurve, YposCurve, ultrazoomCurve, ultrazoomYposCurve;
  Vec3 ultraZoomTargetPos;
  float lerpSpeed = 20, sideOffsetFromAspect_max = -2.5f;
  bool CansideOffsetFromAspect = false;

  Ref<QCore_CameraBoundsLimiter> cameraBounds;
  Vec3 startPosition;
  std::optional<Vec3> currentPosition;  // where it came to rest; others may shake it there
  Vec2 displacement;
};
