// A loading screen, for those who describe what is loading.
#pragma once

#include "engine/draw/Label.h"

class LoadingScreenComp final : public Component {
 public:
  DESCRIBED(LoadingScreenComp, Component)
  Ref<Label> txtDescription;
};
