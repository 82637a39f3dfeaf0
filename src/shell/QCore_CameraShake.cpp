#include "shell/QCore_CameraShake.h"

#include "core/GameManager.h"
#include "engine/Clock.h"
#include "engine/Random.h"

FIELDS(QCore_CameraShake, camTransform, _maxlocationOffset, _maxRotationOffset)

void QCore_CameraShake::onCreated() {
  if (!camTransform) camTransform = object();
  _trueLocation = camTransform->worldPosition();
  _trueRotation = camTransform->turn();
}

void QCore_CameraShake::Shake(float amplitude, float duration) {
  _shakeAmount = std::clamp(2 * amplitude, 0.f, 1.f);
  _shakeDepleteSpeed = duration > 0 ? 0.5f / duration : 1000;
}

void QCore_CameraShake::onFrame() {
  if (GameManager::isGamePause || !camTransform) return;
  float shake = _shakeAmount * _shakeAmount;
  if (shake > 0) {
    float angle = theRandom().real(0, 6.2831853f), distance = std::sqrt(theRandom().real());
    Vec2 offset = Vec2{std::cos(angle), std::sin(angle)} * (distance * _maxlocationOffset * shake);
    camTransform->worldPosition(_trueLocation + Vec3(offset));
    camTransform->turn(_trueRotation + shake * theRandom().real(-1, 1) * _maxRotationOffset);
  } else {
    if (_lastShakeAmount > 0) {
      camTransform->worldPosition(_trueLocation);
      camTransform->turn(_trueRotation);
    }
    onCreated();
  }
  _lastShakeAmount = shake;
  _shakeAmount = std::max(_shakeAmount - _shakeDepleteSpeed * theClock().delta(), 0.f);
}
