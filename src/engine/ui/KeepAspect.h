// Keeps the shape of its object, as large as its parent's box allows: a picture that must not be stretched, a ground
// that covers every screen.
#pragma once

#include "engine/object/Layout.h"

class KeepAspect final : public Layout {
 public:
  DESCRIBED(KeepAspect, Layout)

  float aspect = 0;     // Width by height; that of its picture where it is 0.
  bool covers = false;  // Reaches over the edges rather than leave room.

 protected:
  void arrange() override;
};
