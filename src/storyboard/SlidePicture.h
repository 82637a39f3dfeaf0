// Shows one slide after the other, and lets them cross. A picture stands on the lower edge and covers the screen; where
// it was drawn in layers ("slides/11-1/1" is the one at the back) they drift apart, the nearest most.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/object/Component.h"

class SlidePicture final : public Component {
 public:
  DESCRIBED(SlidePicture, Component)

  void Show(const Picture& picture);

 private:
  Picture shown;
  Ref<Object> slide, leaving;  // Two at most.
};
