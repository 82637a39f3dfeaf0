// Shows one slide after the other, and lets them cross. A picture stands on the lower edge and covers the screen; where
// it was drawn in layers ("slides/11-1/1" is the one at the back) they drift apart, the nearest most.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/object/Component.h"

class SlidePicture final : public Component {
 public:
  DESCRIBED(SlidePicture, Component)

  void Show(const Picture& picture);
  // The one that follows is read while the present one is looked at: it is so large that the game would stop for it.
  void Prepare(const Picture& picture);

 private:
  Object& build(const Picture& picture);

  Picture shown;
  Ref<Object> slide, leaving, coming;  // Two at most.
};
