// Keeps an element against the top or bottom edge of what no notch or bar covers, whichever is nearer to it.
#pragma once

#include "engine/object/Component.h"

class SafeAreaMatcher final : public Component {
 public:
  DESCRIBED(SafeAreaMatcher, Component)

  Vec2 Offset = {0, 55};  // In pixels.
  Ref<Object> tr;         // Its own object where none is named.

  void onFrame() override;

 private:
  bool shifted = false;
};
