#include "worldmap/QCore_CameraInputControl.h"

#include "engine/Clock.h"
#include "engine/anim/Tween.h"
#include "engine/input/Input.h"
#include "shell/QCore_CameraBoundsLimiter.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(QCore_CameraInputControl, cam, _limits, zoomOutMin, zoomOutMax, moveDistanceThreshold, camAttenuationSpeed,
       camFocusTime, AutoReturnToLastFocus, AutoReturnToLastFocus_Delay)

void QCore_CameraInputControl::onStart() {
  if (!cam) cam = object().get<Camera>();
  if (!_limits) _limits = object().get<QCore_CameraBoundsLimiter>();
  if (!_manualModeConditions) SetManualConditions(nullptr);
  _focusStartPosition = _focusEndPosition = object().worldPosition();
}

void QCore_CameraInputControl::SetManualConditions(std::function<bool()> condition) {
  _manualModeConditions = condition ? std::move(condition) : UI_WinContinent::IsFree;
}

void QCore_CameraInputControl::onFrame() {
  // Also while the map glides back by itself: who taps on a stage then hasn't dragged it.
  for (auto& touch : theInput().touches())
    if (touch.phase == TouchPhase::Began) moved.clear(), movedOutOfThreshold = false;
  if (!cam || !_isManualMode || !_manualModeConditions()) return;
  float zoom = cam->orthographicSize;
  Vec3 position = UpdateMoveCamera(theClock().delta(), zoom);
  ApplyCameraRestrictions(position, std::clamp(zoom, zoomOutMin, zoomOutMax));
}

// What lies under a finger stays there. Only the way since the last frame counts, so fingers may come and go.
Vec3 QCore_CameraInputControl::UpdateMoveCamera(float delta, float& zoom) {
  Vec3 position = cam->object().worldPosition();
  std::vector<Touch> fingers;
  for (auto& touch : theInput().touches()) {
    if (touch.phase == TouchPhase::Began) {
      AutoReturnToLastFocus_Delay.x = AutoReturnToLastFocus_Delay.y;
      direction = {};
    }
    if (touch.phase >= TouchPhase::Ended) continue;
    fingers.push_back(touch);
    Vec2& way = moved[touch.finger];
    way = way + cam->toWorld(touch.point) - cam->toWorld(touch.point - touch.movement);
    movedOutOfThreshold |= way.length() >= moveDistanceThreshold;
  }
  if (fingers.size() >= 2) {
    Vec2 a = fingers[0].point, b = fingers[1].point, a0 = a - fingers[0].movement, b0 = b - fingers[1].movement;
    float wanted = zoom * (a0 - b0).length() / std::max((a - b).length(), 1.f);
    float share = std::clamp(wanted, zoomOutMin, zoomOutMax) / zoom;
    zoom *= share;
    Vec2 held = cam->toWorld((a0 + b0) * 0.5f), now = cam->toWorld((a + b) * 0.5f), middle = position;
    direction = {};
    return Vec3(held - (now - middle) * share, position.z);
  }
  if (!fingers.empty()) {
    auto& finger = fingers[0];
    Vec2 way = cam->toWorld(finger.point - finger.movement) - cam->toWorld(finger.point);
    direction = lerp(direction, way, 0.5f);
    return position + Vec3(way);
  }
  Vec3 drifted = position + Vec3(direction);
  direction = lerp(direction, Vec2(), std::clamp(camAttenuationSpeed * delta, 0.f, 1.f));
  if (AutoReturnToLastFocus && AutoReturnToLastFocus_Delay.x > 0 && direction.length() <= delta) {
    AutoReturnToLastFocus_Delay.x -= delta;
    if (AutoReturnToLastFocus_Delay.x <= 0) FocusCameraTo(_focusEndPosition, -1, nullptr);
  }
  return drifted;
}

void QCore_CameraInputControl::ApplyCameraRestrictions(Vec3 position, float zoom) {
  if (!cam) return;
  cam->orthographicSize = zoom + (_limits ? _limits->ClampZoomToBounds(zoom) : 0);
  Vec2 move = _limits ? _limits->ClampToBounds(position) : Vec2();
  cam->object().worldPosition(position + Vec3(move));
}

void QCore_CameraInputControl::glide(Vec3 from, Vec3 to, float zoomFrom, float zoomTo, Action then) {
  tween(cam->object(), 0, 1, camFocusTime,
        [=, this](float share) { ApplyCameraRestrictions(lerp(from, to, share), lerp(zoomFrom, zoomTo, share)); })
      .ease(Ease::OutExpo)
      .then(std::move(then));
}

bool QCore_CameraInputControl::FocusCameraTo(Vec3 position, float desiredZoom, Action onComplete, Action midFocusAction,
                                             float endDelay, bool returnToInitialPositionOnEnd, bool forced) {
  if ((!_isManualMode && !forced) || !cam) return false;
  AutoReturnToLastFocus_Delay.x = 0;
  float zoomBefore = cam->orthographicSize, zoom = desiredZoom >= 0 ? desiredZoom : zoomBefore;
  _isManualMode = false;
  _focusStartPosition = cam->object().worldPosition();
  _focusEndPosition = position;

  auto finish = [this, onComplete] {
    _isManualMode = true;
    if (onComplete) onComplete();
  };
  auto leave = [=, this] {
    if (!returnToInitialPositionOnEnd) return finish();
    _focusEndPosition = _focusStartPosition;
    glide(cam->object().worldPosition(), _focusStartPosition, zoom, zoomBefore, finish);
  };
  glide(_focusStartPosition, position, zoomBefore, zoom, [=, this] {
    if (endDelay <= 0) return leave();
    if (midFocusAction) midFocusAction();
    after(cam->object(), endDelay, leave);
  });
  return true;
}
