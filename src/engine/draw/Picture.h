// A picture of the game, by its name: Picture("ui/btn-go"). Copies are cheap and share one picture, which is read when
// it is first drawn and leaves memory when nobody holds it. Sizes are known without a screen.
#pragma once

#include "engine/type/Plane.h"

class TextureArea;

// Widths along the four sides of a picture.
struct Edges {
  float left = 0, top = 0, right = 0, bottom = 0;
  bool operator==(const Edges&) const = default;
};

class Picture {
 public:
  Picture() = default;  // No picture: nothing is drawn.
  explicit Picture(std::string_view name);
  // From the bytes of a PNG or JPEG file, as they were downloaded. No picture when they are none.
  static Picture fromFile(std::string_view bytes);

  explicit operator bool() const { return data != nullptr; }
  bool operator==(const Picture&) const = default;
  const std::string& name() const;

  // Of the thing that it shows, in units of the 720 x 1280 canvas.
  Vec2 size() const;
  // The point that is placed and turned round, from the thing's lower left corner.
  Vec2 pivot() const;
  // What is drawn around the thing: its shadow, half its outline.
  Edges margin() const;
  // The parts that keep their size while the middle is stretched, margin included.
  Edges slices() const;
  // Of a part of a figure: where it hangs on it, from the ground between the feet, and its place from back to front.
  Vec2 joint() const;
  int order() const;
  // Whether the build made a picture of this name.
  static bool exists(const std::string& name);

  // Reads the picture on another thread, so that drawing it later doesn't hold up a frame.
  void preload() const;
  // Lets go of its pixels, whoever holds it. Drawn again, it is read again.
  void rest() const;
  // Whether drawing it now would not have to wait.
  bool ready() const;

  // For the painter: the picture itself, the same at half the size for when it is drawn very small, its white
  // silhouette, or a grey copy. The last two are made when first needed.
  enum class Version { Plain, Half, White, Grey };
  const TextureArea& area(Version version = Version::Plain) const;

 private:
  struct Data;
  std::shared_ptr<Data> data;
};

namespace types {
struct PictureName final : Plain<Picture, NamedType> {
  std::string text(const void* p) const override { return at(p).name(); }
  bool read(void* p, const std::string& text) const override { return at(p) = Picture(text), true; }
  bool isAsset() const override { return true; }
};
}  // namespace types
template <>
struct TypeOf<Picture> {
  using Is = types::PictureName;
};
