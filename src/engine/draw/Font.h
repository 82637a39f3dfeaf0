// The two faces of the game, their measures, and their letters on the graphics side. Measures need no screen and are
// the same for every size, in parts of it.
#pragma once

#include "engine/draw/TextureArea.h"
#include "engine/type/Enum.h"

struct _TTF_Font;

// Text is for reading; Title is round and playful: titles, buttons, numbers.
ENUM(Face, Text, Title)

// A letter, drawn once for one size. Places are in pixels from the pen, which stands on the base line; y up.
struct Glyph {
  TextureArea area;
  Box box;
  int size = 0;
};

// The letters of one face, drawn for one size in pixels, made fatter by an outline and softened by a blur.
class GlyphSet {
 public:
  GlyphSet(Face face, int size, int outline, int blur) : face(face), size(size), outline(outline), blur(blur) {}
  // One set serves all texts that look alike, and goes with the last of them.
  static std::shared_ptr<GlyphSet> shared(Face face, int size, int outline = 0, int blur = 0);
  const Glyph& glyph(char32_t letter);
  // After TextureArea::forgetAll().
  static void drawAllAnew();

  const Face face;
  const int size, outline, blur;

 private:
  std::unordered_map<char32_t, Glyph> glyphs;
};

class Font {
 public:
  static Font& of(Face face);

  // What stands for a letter that the face doesn't have.
  char32_t shown(char32_t letter);
  float advance(char32_t letter);
  // How much closer two neighbours stand.
  float kerning(char32_t left, char32_t right);

  float lineHeight = 1;
  // Half the height of a capital: text is centred on it.
  float middle = 0;

 private:
  explicit Font(Face face);
  _TTF_Font* measures;
  std::unordered_map<char32_t, float> advances;
  std::unordered_map<std::uint64_t, float> kernings;
};
