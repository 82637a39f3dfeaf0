#include "engine/draw/Font.h"

#include "engine/Log.h"
#include "engine/draw/Pixels.h"
#include "engine/file/Files.h"
#include "engine/type/Letters.h"

namespace {

constexpr int unit = 1000;  // The size at which letters are measured.

// By face. The last two have letters that both lack, and that players' names may hold: "Ɓɛlɔ", "Nguyễn", "Иван",
// "محمد"; and "ሰላም".
constexpr const char* paths[] = {"/usr/share/fonts/opentype/dosis/Dosis-ExtraBold.otf",
                                 "/usr/share/fonts/opentype/cherrybomb/CherryBomb-Regular.otf",
                                 "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf",
                                 "/usr/share/fonts/truetype/fonts-senamirmir-washra/yebse.ttf"};
constexpr int spare = 2, ethiopic = 3;

bool isIn(char32_t letter, char32_t first, char32_t last) { return letter >= first && letter <= last; }

// Of letters that run from right to left; empty for all others, and for numbers, which never turn.
std::string_view scriptOf(char32_t letter) {
  if (letter < 0x590 || isIn(letter, 0x660, 0x66C) || isIn(letter, 0x6F0, 0x6F9)) return "";
  if (letter < 0x600 || isIn(letter, 0xFB1D, 0xFB4F)) return "Hebr";
  if (isIn(letter, 0x7C0, 0x7FF)) return "Nkoo";
  return letter < 0x900 || isIn(letter, 0xFB50, 0xFDFF) || isIn(letter, 0xFE70, 0xFEFE) ? "Arab" : "";
}

int spareFor(char32_t letter) { return isIn(letter, 0x1200, 0x139F) ? ethiopic : spare; }

TTF_Font* openFace(int face, int size) {
  static const int ready = TTF_Init();
  // Held in memory: a letter is put together from many places of its file.
  static auto& files = *new std::array<std::string, std::size(paths)>;
  std::string& file = files[face];
  // Without a spare face the game lacks its letters, and no others.
  bool isThere = face < spare || Files::exists(paths[face]);
  if (file.empty()) file = Files::read(paths[isThere ? face : 0]).value_or("");
  SDL_RWops* bytes = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
  TTF_Font* font = ready == 0 ? TTF_OpenFontRW(bytes, 1, size) : nullptr;
  if (!font) throw std::runtime_error(std::string("no font: ") + SDL_GetError());
  TTF_SetFontHinting(font, TTF_HINTING_NONE);
  return font;
}

// Accents that stand above the letter before them are drawn as the spare face has them, like most letters that need
// one: in titles they would stand beside it.
bool has(TTF_Font* font, char32_t letter) {
  return (letter < 0x300 || letter > 0x36F) && TTF_GlyphIsProvided32(font, letter);
}

// Measures a face's letters.
TTF_Font* measuring(int face) {
  static std::array<TTF_Font*, std::size(paths)> fonts{};
  if (!fonts[face]) fonts[face] = openFace(face, unit);
  return fonts[face];
}

// Draws a face's letters at the size wanted now.
TTF_Font* pen(const GlyphSet& set, int face) {
  static std::array<TTF_Font*, std::size(paths)> pens{};
  TTF_Font*& font = pens[face];
  if (!font) font = openFace(face, set.size);
  TTF_SetFontSize(font, set.size);
  TTF_SetFontOutline(font, set.outline);
  TTF_SetFontDirection(font, TTF_DIRECTION_LTR);  // A word may have turned it, and N'Ko tears accents off "й" and "ễ".
  TTF_SetFontScriptName(font, "Zzzz");
  return font;
}

// Ready to join the letters of a word, and to set them from right to left.
TTF_Font* joining(TTF_Font* font, std::string_view word) {
  TTF_SetFontDirection(font, TTF_DIRECTION_RTL);
  TTF_SetFontScriptName(font, scriptOf(nextLetter(word)).data());
  return font;
}

// How much of each pixel a letter covers.
struct Coverage {
  int width, height;
  std::vector<float> parts = std::vector<float>(static_cast<std::size_t>(width * height));

  float& at(int x, int y) { return parts[static_cast<std::size_t>(y * width + x)]; }

  // Each pass takes the mean over a row of pixels; three passes come close to a soft round brush.
  void soften(int radius) {
    for (int pass = 0; pass < 3; pass++) {
      softenLines(radius, width, height, 1, width);
      softenLines(radius, height, width, width, 1);
    }
  }

 private:
  void softenLines(int radius, int length, int lines, int step, int lineStep) {
    std::vector<float> line(static_cast<std::size_t>(length));
    for (int i = 0; i < lines; i++) {
      float* first = parts.data() + i * lineStep;
      for (int at = 0; at < length; at++) line[at] = first[at * step];
      float sum = 0;
      for (int at = -radius; at < length; at++) {
        if (at + radius < length) sum += line[at + radius];
        if (at - radius - 1 >= 0) sum -= line[at - radius - 1];
        if (at >= 0) first[at * step] = sum / static_cast<float>(2 * radius + 1);
      }
    }
  }
};

// What the library has drawn becomes a picture that the painter can use. Its ink reaches `left` of the pen, and up to
// `top`.
Glyph finish(const GlyphSet& set, TTF_Font* font, const Pixels& drawn, int left, int top) {
  // The library widens the picture by the outline, and where a letter leaves its usual room.
  int ascent = TTF_FontAscent(font) - 2 * set.outline;
  int originX = set.outline + std::max(0, -left), originY = set.outline + std::max(ascent, top - 2 * set.outline);

  SDL_Rect ink{drawn->w, drawn->h, 0, 0};
  auto alpha = [&](int x, int y) { return static_cast<std::uint8_t*>(drawn->pixels)[y * drawn->pitch + x * 4 + 3]; };
  int right = 0, bottom = 0;
  for (int y = 0; y < drawn->h; y++)
    for (int x = 0; x < drawn->w; x++) {
      if (!alpha(x, y)) continue;
      ink.x = std::min(ink.x, x), ink.y = std::min(ink.y, y);
      right = std::max(right, x + 1), bottom = std::max(bottom, y + 1);
    }
  if (right == 0) return {};

  int margin = 3 * set.blur;
  Coverage coverage{right - ink.x + 2 * margin, bottom - ink.y + 2 * margin};
  for (int y = ink.y; y < bottom; y++)
    for (int x = ink.x; x < right; x++) coverage.at(x - ink.x + margin, y - ink.y + margin) = alpha(x, y);
  if (set.blur) coverage.soften(set.blur);

  Pixels pixels = blankPixels(coverage.width, coverage.height);
  for (int y = 0; y < pixels->h; y++)
    for (int x = 0; x < pixels->w; x++)
      std::memset(static_cast<std::uint8_t*>(pixels->pixels) + y * pixels->pitch + x * 4,
                  static_cast<int>(coverage.at(x, y) + 0.5f), 4);
  Vec2 corner{static_cast<float>(ink.x - margin - originX), static_cast<float>(originY - bottom - margin)};
  return {TextureArea(pixels.get()),
          {corner, corner + Vec2{static_cast<float>(pixels->w), static_cast<float>(pixels->h)}},
          set.size};
}

constexpr SDL_Color white{255, 255, 255, 255};

Glyph draw(const GlyphSet& set, char32_t letter) {
  TTF_Font* font = pen(set, static_cast<int>(set.face));
  if (!has(font, letter)) font = pen(set, spareFor(letter));
  Pixels drawn(TTF_RenderGlyph32_Blended(font, letter, white));
  int left = 0, top = 0, unused;
  if (!drawn || TTF_GlyphMetrics32(font, letter, &left, &unused, &unused, &top, &unused) != 0) return {};
  return finish(set, font, drawn, left, top);
}

Glyph draw(const GlyphSet& set, const std::string& word) {
  TTF_Font* font = joining(pen(set, spare), word);
  Pixels drawn(TTF_RenderUTF8_Blended(font, word.c_str(), white));
  // How much a word leaves its room upwards shows beside a letter that leaves it downwards, as far as any.
  auto height = [font](const std::string& text) {
    int width = 0, height = 0;
    TTF_SizeUTF8(font, text.c_str(), &width, &height);
    return height;
  };
  int above = height(word + " ج") - height("ج");
  return drawn ? finish(set, font, drawn, 0, TTF_FontAscent(font) + above) : Glyph();
}

std::map<std::array<int, 4>, std::weak_ptr<GlyphSet>>& sets() {
  static auto& sets = *new std::map<std::array<int, 4>, std::weak_ptr<GlyphSet>>;
  return sets;
}

}  // namespace

std::shared_ptr<GlyphSet> GlyphSet::shared(Face face, int size, int outline, int blur) {
  auto& known = sets()[{static_cast<int>(face), size, outline, blur}];
  auto set = known.lock();
  if (!set) known = set = std::make_shared<GlyphSet>(face, size, outline, blur);
  return set;
}

const Glyph& GlyphSet::glyph(char32_t letter) {
  auto found = glyphs.find(letter);
  if (found == glyphs.end()) found = glyphs.emplace(letter, draw(*this, letter)).first;
  return found->second;
}

const Glyph& GlyphSet::glyph(const Word& word) {
  auto found = words.find(word);
  if (found == words.end()) {
    std::erase_if(words, [](auto& known) { return known.first.expired(); });
    found = words.emplace(word, draw(*this, *word)).first;
  }
  return found->second;
}

// In their places: texts know them there.
void GlyphSet::drawAllAnew() {
  for (auto& [look, known] : sets()) {
    auto set = known.lock();
    if (!set) continue;
    for (auto& [letter, glyph] : set->glyphs) glyph = draw(*set, letter);
    for (auto& [held, glyph] : set->words)
      if (auto word = held.lock()) glyph = draw(*set, *word);
  }
}

Font& Font::of(Face face) {
  static Font text(Face::Text), title(Face::Title);
  return face == Face::Title ? title : text;
}

Font::Font(Face face) : measures(measuring(static_cast<int>(face))) {
  for (auto* path : paths)  // Should one be missing, that is told at the start.
    if (!Files::exists(path)) logError(std::string("no font: ") + path);
  int unused, top = 0;
  TTF_GlyphMetrics32(measures, 'H', &unused, &unused, &unused, &top, &unused);
  middle = static_cast<float>(top) / unit / 2;
  lineHeight = static_cast<float>(TTF_FontHeight(measures)) / unit;
}

char32_t Font::shown(char32_t letter) {
  if (letter == 0x202F) return 0xA0;  // The narrow no-break space.
  if (letter == '\t') return ' ';
  // They only join or turn what stands around them: a number that was copied from the contacts has some.
  if (isIn(letter, 0x200B, 0x200F) || isIn(letter, 0x202A, 0x202E) || isIn(letter, 0x2060, 0x206F) ||
      letter == 0xFE0F || letter == 0xFEFF)
    return 0;
  if (has(measures, letter)) return letter;
  if (letter >= 0x1F000) return 0;  // The small pictures of a phone's keyboard.
  if (TTF_GlyphIsProvided32(measuring(spareFor(letter)), letter)) return letter;
  return isIn(letter, 0x2600, 0x27BF) ? 0 : U'?';
}

bool Font::isSeen(char32_t letter) {
  return letter > ' ' && letter != 0xA0 && shown(letter) == letter && advance(letter) > 0;
}

std::string_view Font::wordIn(std::string_view text) {
  if (static_cast<unsigned char>(text[0]) < 0xD6) return "";  // Nearly all texts: Latin letters begin like that.
  constexpr int longest = 24;  // Letters: a picture can't be wider than the phone can hold.
  std::string_view script, rest = text;
  std::size_t end = 0;
  for (int letters = 0; letters < longest && !rest.empty(); letters++, end = text.size() - rest.size()) {
    char32_t letter = nextLetter(rest);
    if (letters == 0) script = scriptOf(letter);
    if (script.empty() || scriptOf(letter) != script || shown(letter) != letter) break;
  }
  return text.substr(0, end);
}

float Font::width(const std::string& word) {
  // Between two letters that keep their distance, since a width alone also holds what sticks out.
  auto measure = [&](const std::string& text) {
    int width = 0, height = 0;
    TTF_SizeUTF8(joining(measuring(spare), word), text.c_str(), &width, &height);
    return static_cast<float>(width) / unit;
  };
  return measure('H' + word + 'H') - measure("HH");
}

float Font::advance(char32_t letter) {
  auto [found, isNew] = advances.try_emplace(letter);
  if (isNew) {
    int unused, advance = 0;
    TTF_Font* font = has(measures, letter) ? measures : measuring(spareFor(letter));
    TTF_GlyphMetrics32(font, letter, &unused, &unused, &unused, &unused, &advance);
    found->second = static_cast<float>(advance) / unit;
  }
  return found->second;
}

float Font::kerning(char32_t left, char32_t right) {
  auto [found, isNew] = kernings.try_emplace(static_cast<std::uint64_t>(left) << 32 | right);
  if (isNew && left < 0x10000 && right < 0x10000 && has(measures, left) && has(measures, right)) {
    // Measured between two letters that keep their distance, since a width alone also holds what sticks out.
    std::array<std::uint16_t, 5> text{'H', static_cast<std::uint16_t>(left), static_cast<std::uint16_t>(right), 'H', 0};
    int width = 0, height = 0;
    TTF_SizeUNICODE(measures, text.data(), &width, &height);
    found->second = static_cast<float>(width) / unit - 2 * advance('H') - advance(left) - advance(right);
  }
  return found->second;
}
