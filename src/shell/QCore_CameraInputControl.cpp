#include "shell/QCore_CameraInputControl.h"

#include "engine/Clock.h"
#include "engine/anim/Tween.h"
#include "engine/input/Input.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(QCore_CameraInputControl, cam, zoomOutMin, zoomOutMax, moveDistanceThreshold, camAttenuationSpeed, camFocusTime,
       AutoReturnToLastFocus, AutoReturnToLastFocus_Delay)

void QCore_CameraInputControl::onStart() {
  if (!cam) cam = object().get<Camera>();
  if (!_limits) _limits = object().get<QCore_CameraBoundsLimiter>();
  if (!_manualModeConditions) SetManualConditions(nullptr);
  _focusStartPosition = _focusEndPosition = object().worldPosition();
}

void QCore_CameraInputControl::SetManualConditions(std::function<bool()> condition) {
  _manualModeConditions = condition ? std::move(condition) : [] {
    auto& map = UI_WinContinent::Instance();
    return map && !map->disableCameraMove && !QCore_UIManager::UIOpenned() &&
           !QStoryboarding_RoleRealisateur::IsAScenarioPlaying();
  };
}

void QCore_CameraInputControl::onFrame() {
  if (!cam || !_isManualMode || !_manualModeConditions()) return;
  Vec3 position = UpdateMoveCamera(theClock().delta());
  ApplyCameraRestrictions(position, std::clamp(cam->orthographicSize - manualZoomValue, zoomOutMin, zoomOutMax));
  manualZoomValue = 0;
}

Vec3 QCore_CameraInputControl::UpdateMoveCamera(float delta) {
  Input& input = theInput();
  Vec3 position = cam->object().worldPosition();
  Vec2 finger = cam->toWorld(input.pointer());
  if (input.pressed()) {
    initialTouchStart = touchStart = finger;
    AutoReturnToLastFocus_Delay.x = AutoReturnToLastFocus_Delay.y;
    movedOutOfThreshold = false;
    direction = {};
  }
  auto& touches = input.touches();
  if (touches.size() >= 2) {
    float now = (touches[0].point - touches[1].point).length();
    float before = (touches[0].point - touches[0].movement - touches[1].point + touches[1].movement).length();
    manualZoomValue = (now - before) * 0.01f;
    return position;
  }
  if (input.held()) {
    direction = touchStart - finger;
    touchStart = lerp(touchStart, finger, std::clamp(2 * delta, 0.f, 1.f));
    movedOutOfThreshold |= (finger - initialTouchStart).length() >= moveDistanceThreshold;
    return position + Vec3(direction);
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
  Vec2 move = _limits ? _limits->ClampToBounds(position) : Vec2();
  float grow = _limits ? _limits->ClampZoomToBounds(zoom) : 0;
  cam->object().worldPosition(position + Vec3(move));
  cam->orthographicSize = zoom + grow;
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
