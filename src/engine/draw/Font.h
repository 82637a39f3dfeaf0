// The two faces of the game, their measures, and their letters on the graphics side. Measures need no screen and are
// the same for every size, in parts of it.
#pragma once

#include <SDL_ttf.h>

#include "engine/draw/TextureArea.h"
#include "engine/type/Enum.h"

// Text is for reading; Title is round and playful: titles, buttons, numbers.
ENUM(Face, Text, Title)

// A letter, drawn once for one size. Places are in pixels from the pen, which stands on the base line; y up.
struct Glyph {
  TextureArea area;
  Box box;
  int size = 0;
};

// Arabic, Hebrew and N'Ko run from right to left, and most of their letters join: a whole word of them is drawn as one.
using Word = std::shared_ptr<const std::string>;

// The letters of one face, drawn for one size in pixels, made fatter by an outline and softened by a blur.
class GlyphSet {
 public:
  GlyphSet(Face face, int size, int outline, int blur) : face(face), size(size), outline(outline), blur(blur) {}
  // One set serves all texts that look alike, and goes with the last of them.
  static std::shared_ptr<GlyphSet> shared(Face face, int size, int outline = 0, int blur = 0);
  const Glyph& glyph(char32_t letter);
  // Stays while somebody holds this very word.
  const Glyph& glyph(const Word& word);
  // After TextureArea::forgetAll().
  static void drawAllAnew();

  const Face face;
  const int size, outline, blur;

 private:
  std::unordered_map<char32_t, Glyph> glyphs;
  std::map<std::weak_ptr<const std::string>, Glyph, std::owner_less<>> words;
};

class Font {
 public:
  static Font& of(Face face);

  // What stands for a letter that the face doesn't have.
  char32_t shown(char32_t letter);
  // Neither a blank, nor a mark that needs another letter, nor shown as something else.
  bool isSeen(char32_t letter);
  // The word that is drawn as one and begins this text; empty where there is none.
  std::string_view wordIn(std::string_view text);
  float advance(char32_t letter);
  static float width(const std::string& word);
  // How much closer two neighbours stand.
  float kerning(char32_t left, char32_t right);

  float lineHeight = 1;
  // Half the height of a capital: text is centred on it.
  float middle = 0;

 private:
  explicit Font(Face face);
  TTF_Font* measures;
  std::unordered_map<char32_t, float> advances;
  std::unordered_map<std::uint64_t, float> kernings;
};
