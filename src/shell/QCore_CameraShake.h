// Shakes a camera for a moment: a big hit on the drum.
#pragma once

#include "engine/object/Component.h"

class QCore_CameraShake : public Component {
 public:
  DESCRIBED(QCore_CameraShake, Component)

  void Shake(float amplitude, float duration);
  void onCreated() override;
  void onFrame() override;

 private:
  Ref<Object> camTransform;                              // what is shaken; without it this object
  float _maxlocationOffset = 1, _maxRotationOffset = 5;  // at full strength
  float _shakeAmount = 0, _shakeDepleteSpeed = 1, _lastShakeAmount = 0;
  // Where the camera would be without us; at rest it follows whatever else moves it.
  Vec3 _trueLocation;
  float _trueRotation = 0;
};
