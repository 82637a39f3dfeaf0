// Makes a row of icons smaller the more of them are shown.
#pragma once

#include "engine/object/Component.h"

class DynamicElementScaler final : public Component {
 public:
  DESCRIBED(DynamicElementScaler, Component)

  List<Ref<Object>> childElements;
  float maxElementSize = 200, minElementSize = 50;

  void onFrame() override;
};
