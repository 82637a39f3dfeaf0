#include "combat/QCore_CameraFullScopeAdjust.h"

#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager_Line.h"
#include "engine/Clock.h"
#include "engine/draw/Screen.h"
#include "shell/QCore_CameraBoundsLimiter.h"

FIELDS(QCore_CameraFullScopeAdjust, camera, cameraBounds, normal_bound, zoomMode_bound, zoomCurve, YposCurve,
       ultrazoomCurve, ultrazoomYposCurve, ultraZoomTargetPos, lerpSpeed, sideOffsetFromAspect_max,
       CansideOffsetFromAspect, isUltraZoomMode, IsCameraFocusOnAction)

namespace {

float heightAt(const QCore_CameraFullScopeAdjust::Curve& curve, float x) {
  if (x <= curve.front().x) return curve.front().y;
  for (std::size_t i = 1; i < curve.size(); ++i)
    if (x <= curve[i].x) return lerp(curve[i - 1].y, curve[i].y, (x - curve[i - 1].x) / (curve[i].x - curve[i - 1].x));
  return curve.back().y;
}

}  // namespace

void QCore_CameraFullScopeAdjust::onEnabled() {
  if (!camera) return;
  startPosition = camera->object().worldPosition();
  currentPosition.reset();
  if (!cameraBounds) cameraBounds = object().get<QCore_CameraBoundsLimiter>();
  if (cameraBounds) cameraBounds->AutoSetBounds = false;  // One hand on the camera is enough.
}

// Closer to the hero while only the first places are taken.
Vec2 QCore_CameraFullScopeAdjust::FocusOnActionOffset() const {
  if (!IsCameraFocusOnAction) return {};
  auto last = QCombat_Manager::MostRightOccupiedPoint();
  return {!last ? 0 : last->index == 0 ? -1.15f : last->index == 1 ? -0.35f : 0, 0};
}

// Wide screens show more than there is to both sides.
float QCore_CameraFullScopeAdjust::sideOffset(float aspect) const {
  float share = (aspect - 0.3611f) / 0.3885f;
  return CansideOffsetFromAspect && share > 0.6f ? sideOffsetFromAspect_max * std::min(share, 1.f) : 0;
}

void QCore_CameraFullScopeAdjust::onFrame() {
  if (!camera) return;
  Vec2 screen = Screen::size();
  float aspect = screen.x / screen.y, zoom = camera->orthographicSize, delta = theClock().delta();
  Vec3 target = camera->object().worldPosition();
  Ref<SpriteRenderer> bound = isUltraZoomMode ? zoomMode_bound : normal_bound;
  if (bound) {
    Box box = bound->bounds();
    target = {box.centre().x, box.min.y, target.z};
  } else if (isUltraZoomMode && !ultrazoomCurve.empty() && !ultrazoomYposCurve.empty()) {
    zoom = heightAt(ultrazoomCurve, aspect);
    target = {ultraZoomTargetPos.x, heightAt(ultrazoomYposCurve, aspect), ultraZoomTargetPos.z};
  } else if (!zoomCurve.empty() && !YposCurve.empty()) {
    zoom = heightAt(zoomCurve, aspect);
    target = Vec3{startPosition.x, heightAt(YposCurve, aspect), startPosition.z} + Vec3(FocusOnActionOffset());
  }
  float side = sideOffset(aspect);
  if (cameraBounds) zoom += cameraBounds->ClampZoomToBounds(zoom, bound, bound != nullptr, side);
  camera->orthographicSize = lerp(camera->orthographicSize, zoom, std::clamp(delta * lerpSpeed * 0.1f, 0.f, 1.f));
  Vec2 push = cameraBounds ? cameraBounds->ClampToBounds(target, bound, side) : Vec2();
  displacement = bound && cameraBounds ? cameraBounds->ClampToBounds(target) : push;
  target += Vec3(push);
  if (currentPosition && (*currentPosition - target).length() < 1e-5f) return;
  Object& eye = camera->object();
  eye.worldPosition(lerp(eye.worldPosition(), target, std::clamp(delta * lerpSpeed, 0.f, 1.f)));
  constexpr float nearEnough = 0.03f;
  if ((eye.worldPosition() - target).length() < nearEnough) currentPosition = target;
}
