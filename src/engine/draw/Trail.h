// A band of light behind a thing that moves.
#pragma once

#include "engine/draw/Drawable.h"

class Trail : public Drawable {
 public:
  DESCRIBED(Trail, Drawable)

  float time = 0.5f;  // Seconds until a place is forgotten.
  float width = 0.2f;
  Color startColor, endColor = {1, 1, 1, 0};  // At the thing itself, and where the trail ends.

  void clear() { places.clear(); }
  void onEnabled() override { clear(); }
  void onLateFrame() override;
  void draw(Painter& painter, Color tint) override;

 private:
  struct Place {
    Vec2 point;
    double when;
  };
  std::vector<Place> places;  // In the world, oldest first.
  std::vector<Painter::Corner> corners;
};
