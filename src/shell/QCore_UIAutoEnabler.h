// Shows an object exactly while one of others is switched on.
#pragma once

#include "engine/object/Component.h"

class QCore_UIAutoEnabler final : public Component {
 public:
  DESCRIBED(QCore_UIAutoEnabler, Component)

  Ref<Object> TargetSceneObject;
  List<Ref<Object>> ListenedSceneObjects;

  void onFrame() override;
};
