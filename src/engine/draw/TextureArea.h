// A picture on the graphics side. Small ones share large textures, so that a whole screen full of pictures and letters
// is drawn in a handful of calls (300 pictures: 0.1 ms instead of 8). Its place is free again after the frame in which
// it goes.
#pragma once

#include "engine/Geometry.h"

struct SDL_Surface;
struct SDL_Texture;

class TextureArea {
 public:
  TextureArea() = default;
  explicit TextureArea(SDL_Surface* pixels);
  TextureArea(TextureArea&& other) noexcept { swap(other); }
  TextureArea& operator=(TextureArea&& other) noexcept {
    swap(other);
    return *this;
  }
  ~TextureArea();
  explicit operator bool() const { return held && made == renewals; }

  // Frees what went since the last call. The painter calls it when nothing waits to be drawn any more.
  static void freeReleased();
  // The graphics side has lost everything: what was there has to be brought anew. The textures go with their renderer.
  static void forgetAll();

  SDL_Texture* texture() const { return held; }
  // Whether others lie in the same texture. Such a texture is white at `whiteSpot`, for shapes without a picture.
  bool isShared() const { return shared; }
  static SDL_Texture* anyShared();
  static constexpr Vec2 whiteSpot{1.5f / 2048, 1.5f / 2048};
  // Height of the picture in its own pixels.
  int height() const { return pixelHeight; }
  // A point of the picture in the texture's terms. (0, 0) is its lower left corner, (1, 1) the upper right one.
  Vec2 spot(Vec2 part) const { return lowerLeft + (upperRight - lowerLeft) * part; }

 private:
  void swap(TextureArea& other) noexcept;

  inline static int renewals = 0;

  SDL_Texture* held = nullptr;
  int made = renewals;
  bool shared = false;
  int pixelHeight = 0;
  Vec2 lowerLeft, upperRight;
};
