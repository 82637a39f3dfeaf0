// A picture of the interface: it fills the box of its object.
#pragma once

#include "engine/draw/Drawable.h"

class Image : public Drawable {
 public:
  DESCRIBED(Image, Drawable)

  Picture picture;
  // Shown in place of the picture while it is set.
  Picture overridePicture;
  float grey = 0;
  Spread spread = Spread::Stretched;  // A picture that was drawn with slices keeps its corners all the same.
  bool keepAspect = false;            // Leaves room at two sides rather than stretch the picture.
  FillFrom fillFrom = FillFrom::Left;
  float fill = 1;

  const Picture& shown() const { return overridePicture ? overridePicture : picture; }
  // Where it is drawn in the object's own space.
  Box drawnBox() const;

  void preload() const override { shown().preload(); }
  void draw(Painter& painter, Color tint) override;

 private:
  Spread spreading() const;
};
