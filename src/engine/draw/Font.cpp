#include "engine/draw/Font.h"

#include <SDL_ttf.h>

#include "engine/draw/Pixels.h"
#include "engine/file/Files.h"

namespace {

constexpr int unit = 1000;  // The size at which letters are measured.

// By face. The last one has letters that both lack, and that players' names may hold: "Ɓɛlɔ", "Nguyễn", "Иван".
constexpr const char* paths[] = {"/usr/share/fonts/opentype/dosis/Dosis-ExtraBold.otf",
                                 "/usr/share/fonts/opentype/cherrybomb/CherryBomb-Regular.otf",
                                 "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf"};
constexpr int spare = 2;

TTF_Font* openFace(int face, int size) {
  static const int ready = TTF_Init();
  // Held in memory: a letter is put together from many places of its file.
  static auto& files = *new std::array<std::string, std::size(paths)>;
  std::string& file = files[face];
  if (file.empty()) file = Files::read(paths[face]).value_or("");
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

// Measures those letters.
TTF_Font* spareMeasures() {
  static TTF_Font* font = openFace(spare, unit);
  return font;
}

// The font that the letter is drawn with, at the size wanted now.
TTF_Font* pen(const GlyphSet& set, char32_t letter) {
  static std::array<TTF_Font*, std::size(paths)> pens{};
  auto take = [&](int face) {
    TTF_Font*& font = pens[face];
    if (!font) font = openFace(face, set.size);
    TTF_SetFontSize(font, set.size);
    TTF_SetFontOutline(font, set.outline);
    return font;
  };
  TTF_Font* own = take(static_cast<int>(set.face));
  return has(own, letter) ? own : take(spare);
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

Glyph draw(const GlyphSet& set, char32_t letter) {
  TTF_Font* font = pen(set, letter);
  Pixels drawn(TTF_RenderGlyph32_Blended(font, letter, {255, 255, 255, 255}));
  int left = 0, top = 0, unused;
  if (!drawn || TTF_GlyphMetrics32(font, letter, &left, &unused, &unused, &top, &unused) != 0) return {};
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

// In their places: texts know them there.
void GlyphSet::drawAllAnew() {
  for (auto& [look, known] : sets())
    if (auto set = known.lock())
      for (auto& [letter, glyph] : set->glyphs) glyph = draw(*set, letter);
}

Font& Font::of(Face face) {
  static Font text(Face::Text), title(Face::Title);
  return face == Face::Title ? title : text;
}

Font::Font(Face face) : measures(openFace(static_cast<int>(face), unit)) {
  spareMeasures();  // Should it be missing, that is told at the start.
  int unused, top = 0;
  TTF_GlyphMetrics32(measures, 'H', &unused, &unused, &unused, &top, &unused);
  middle = static_cast<float>(top) / unit / 2;
  lineHeight = static_cast<float>(TTF_FontHeight(measures)) / unit;
}

char32_t Font::shown(char32_t letter) {
  if (letter == 0x202F) return 0xA0;  // The narrow no-break space.
  if (letter == '\t') return ' ';
  auto isIn = [&](char32_t first, char32_t last) { return letter >= first && letter <= last; };
  // They only join or turn what stands around them: a number that was copied from the contacts has some.
  if (isIn(0x200B, 0x200F) || isIn(0x202A, 0x202E) || isIn(0x2060, 0x206F) || letter == 0xFE0F) return 0;
  if (has(measures, letter)) return letter;
  if (letter >= 0x1F000) return 0;  // The small pictures of a phone's keyboard.
  // What is written from right to left would stand the wrong way round.
  bool turned = isIn(0x590, 0x8FF) || isIn(0xFB1D, 0xFDFF) || isIn(0xFE70, 0xFEFF);
  if (!turned && TTF_GlyphIsProvided32(spareMeasures(), letter)) return letter;
  return isIn(0x2600, 0x27BF) ? 0 : U'?';
}

float Font::advance(char32_t letter) {
  auto [found, isNew] = advances.try_emplace(letter);
  if (isNew) {
    int unused, advance = 0;
    TTF_Font* font = has(measures, letter) ? measures : spareMeasures();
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
