// The map's camera: a finger drags the land along, two zoom, and after a while it goes back to where it was last sent.
#pragma once

#include "engine/type/Value.h"
#include "shell/QCore_CameraBoundsLimiter.h"

class QCore_CameraInputControl : public Component {
 public:
  DESCRIBED(QCore_CameraInputControl, Component)

  // Goes there and, if wanted, comes back after a stay. A zoom below 0 stays as it is. False while another move runs,
  // unless it is `forced`.
  bool FocusCameraTo(Vec3 position, float desiredZoom, Action onComplete, Action midFocusAction = nullptr,
                     float endDelay = 0, bool returnToInitialPositionOnEnd = false, bool forced = false);
  // When fingers may move it. Without one: on the map, with no window open and no script playing.
  void SetManualConditions(std::function<bool()> condition);
  // The finger has gone too far for a tap.
  bool CameraMovedOutOfThreshold() const { return movedOutOfThreshold; }

  void onStart() override;
  void onFrame() override;

 private:
  // Where fingers and drift take the camera in this frame; a pinch changes the zoom as well.
  Vec3 UpdateMoveCamera(float delta, float& zoom);
  void ApplyCameraRestrictions(Vec3 position, float zoom);
  void glide(Vec3 from, Vec3 to, float zoomFrom, float zoomTo, Action then);

  Ref<Camera> cam;
  Ref<QCore_CameraBoundsLimiter> _limits;
  float zoomOutMin = 1, zoomOutMax = 8, moveDistanceThreshold = 0.25f, camAttenuationSpeed = 2.2f, camFocusTime = 0.95f;
  bool AutoReturnToLastFocus = true;
  Vec2 AutoReturnToLastFocus_Delay{0, 5};  // seconds left, and how many there are after each press

  std::function<bool()> _manualModeConditions;
  bool _isManualMode = true, movedOutOfThreshold = false;
  std::map<int, Vec2> moved;  // By finger, since the last one came down. A thumb may rest while another taps.
  Vec2 direction;             // How far the map drifts on in each frame, once it is let go.
  Vec3 _focusStartPosition, _focusEndPosition;
};
