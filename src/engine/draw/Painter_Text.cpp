#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"

namespace {

constexpr int largestLetter = 200;  // In pixels; larger ones are stretched.

std::shared_ptr<GlyphSet> lettersFor(TextLayout::Drawn& drawn, Face face, int size, int outline, int blur) {
  for (auto& set : drawn.sets)
    if (set->size == size && set->outline == outline && set->blur == blur) return set;
  return drawn.sets.emplace_back(GlyphSet::shared(face, size, outline, blur));
}

}  // namespace

// Letters are drawn for the size at which they are seen. While that changes from frame to frame, as in an animation,
// they are stretched instead, and drawn anew once it has settled.
void Painter::prepare(const TextLayout& text, float scale, const TextBrush& brush) {
  TextLayout::Drawn& drawn = text.drawn();
  float settled = drawn.scale;
  if (drawn.scale == 0)
    settled = std::max(scale, std::min(size.x / 720, size.y / 1280));
  else if (drawn.asked == scale && scale > 0)  // What waits to grow keeps its letters.
    settled = scale;
  drawn.asked = scale;
  if (drawn.scale == settled && drawn.outline == brush.outline && drawn.blur == brush.shadowBlur) return;

  drawn.scale = settled;
  drawn.outline = brush.outline;
  drawn.blur = brush.shadowBlur;
  auto before = std::exchange(drawn.sets, {});
  drawn.letters.clear();
  for (const TextLayout::Letter& letter : text.letters()) {
    auto& parts = drawn.letters.emplace_back();
    int pixels = static_cast<int>(std::lround(letter.size * settled));
    if (letter.icon || letter.code <= ' ' || pixels < 1) continue;
    pixels = std::min(pixels, largestLetter);
    auto part = [&](float share) { return static_cast<int>(std::lround(static_cast<float>(pixels) * share)); };
    auto glyph = [&](int outline, int blur) {
      auto set = lettersFor(drawn, text.face(), pixels, outline, blur);
      return letter.word ? &set->glyph(letter.word) : &set->glyph(letter.code);
    };
    parts.face = glyph(0, 0);
    if (brush.outline > 0) parts.outline = glyph(std::max(1, part(brush.outline)), 0);
    if (brush.shadowColor.a > 0) parts.shadow = glyph(part(brush.outline), part(brush.shadowBlur / 2));
  }
}

void Painter::text(const TextLayout& text, const Matrix& place, const TextBrush& brush, Color tint) {
  if (tint.a <= 0 || text.letters().empty()) return;
  Matrix m = pixels(place);
  Vec2 around{text.letters()[0].size, text.letters()[0].size};  // Room for outline and shadow.
  if (!isSeen(m, {text.bounds().min - around, text.bounds().max + around})) return;
  prepare(text, m.direction({0, 1}).length(), brush);
  using Parts = TextLayout::Drawn::Parts;
  Color behind = tint.withAlpha(tint.a * brush.color.a);
  if (brush.shadowColor.a > 0) letters(text, m, &Parts::shadow, brush.shadow, brush.shadowColor * behind, nullptr);
  if (brush.outline > 0) letters(text, m, &Parts::outline, {}, brush.outlineColor * behind, nullptr);
  letters(text, m, &Parts::face, {}, tint, &brush);

  for (const TextLayout::Letter& letter : text.letters()) {
    if (!letter.icon) continue;
    Vec2 corner = letter.pen + Vec2{0, (Font::of(text.face()).middle - 0.5f) * letter.size}, size = letter.icon.size();
    picture(letter.icon, place, {corner, corner + Vec2{letter.size * size.x / std::max(size.y, 1.f), letter.size}},
            {.color = behind});
  }
  for (const TextLayout::Stroke& stroke : text.strokes())
    box(place, stroke.box, stroke.color.value_or(brush.color) * tint);
}

// Draws one part of all letters: in one colour, or in their own ones when the brush is given.
void Painter::letters(const TextLayout& text, const Matrix& m, const Glyph* TextLayout::Drawn::Parts::*part,
                      Vec2 offset, Color tint, const TextBrush* brush) {
  float capital = Font::of(text.face()).middle * 2;
  bool isStill = m.b == 0 && text.drawn().scale == text.drawn().asked;  // Then the base line may meet the pixels.
  for (std::size_t i = 0; i < text.letters().size(); i++) {
    const TextLayout::Letter& letter = text.letters()[i];
    const Glyph* glyph = text.drawn().letters[i].*part;
    if (!glyph || !glyph->area) continue;
    float unit = letter.size / static_cast<float>(glyph->size);
    Vec2 pen = letter.pen + offset * letter.size;
    Matrix at = m * Matrix{unit, 0, letter.italic ? unit * 0.2f : 0, unit, pen.x, pen.y};
    if (isStill) at.y0 = std::round(at.y0);
    auto toneAt = [&](float height) {
      if (!brush) return toneOf(tint);
      if (letter.color) return toneOf(*letter.color * tint * Color{1, 1, 1, brush->color.a});
      if (!brush->lowerColor) return toneOf(brush->color * tint);
      return toneOf(lerp(*brush->lowerColor, brush->color,
                         std::clamp(height / static_cast<float>(glyph->size) / capital, 0.f, 1.f)) *
                    tint);
    };
    Tone lower = toneAt(glyph->box.min.y), upper = toneAt(glyph->box.max.y);
    use(glyph->area.texture(), glyph->area.isShared());
    quad(at, glyph->box, glyph->area.spot({0, 0}), glyph->area.spot({1, 1}), lower, upper);
    if (letter.bold)
      quad(at * Matrix{1, 0, 0, 1, static_cast<float>(glyph->size) * 0.035f, 0}, glyph->box, glyph->area.spot({0, 0}),
           glyph->area.spot({1, 1}), lower, upper);
  }
}
