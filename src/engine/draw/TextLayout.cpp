#include "engine/draw/TextLayout.h"

#include <fribidi.h>

#include <numeric>

namespace {

constexpr float smallestLine = 0.8f;  // A line is shrunk to this before it is broken.
constexpr float endless = 1e9f;
constexpr float tolerance = 0.001f;  // A text must fit a box that was made to measure.

bool isSpace(char32_t code) { return code == ' ' || code == '\t'; }

// French sets a space before these, and no line may begin with them; nor may one end with the opening quote.
bool clingsToWordBefore(char32_t code) {
  return code == '!' || code == '?' || code == ':' || code == ';' || code == '%' || code == 0xBB;
}

}  // namespace

void TextLayout::set(std::string_view text, const TextStyle& newStyle, Vec2 newBox) {
  if (text == wanted && newStyle == style && newBox == box) return;
  wanted = text;
  style = newStyle;
  box = newBox;
  readLetters();
  for (Letter& letter : all)
    if (letter.code == '\'') letter.code = 0x2019;  // Typed straight, printed as in books.
  measureLetters();
  fit();
  lastDrawn.scale = 0;
}

void TextLayout::measureLetters() {
  Font& font = Font::of(style.face);
  rooms.clear();
  for (std::size_t i = 0; i < all.size(); i++) {
    const Letter& letter = all[i];
    if (letter.icon) {
      Vec2 size = letter.icon.size();
      rooms.push_back({0, size.y > 0 ? letter.size * size.x / size.y : 0});
    } else if (letter.code == '\n') {
      rooms.push_back({});
    } else if (letter.word) {
      rooms.push_back({0, letter.size * Font::width(*letter.word)});
    } else {
      bool hasNeighbour = i > 0 && !all[i - 1].icon && all[i - 1].code != '\n' && all[i - 1].size == letter.size;
      rooms.push_back({hasNeighbour ? letter.size * font.kerning(all[i - 1].code, letter.code) : 0,
                       letter.size * font.advance(letter.code)});
    }
  }
}

// Cuts the text into lines, in parts of its size. A word that is wider than a line is broken where it must.
TextLayout::Lines TextLayout::breakInto(float width) const {
  Lines result;
  float lineHeight = Font::of(style.face).lineHeight * style.lineSpacing;
  auto endLine = [&](std::size_t first, std::size_t end, float length) {
    float largest = 0, largestLetter = 0;
    for (std::size_t i = first; i < end; i++) {
      largest = std::max(largest, all[i].size);
      if (!all[i].icon) largestLetter = std::max(largestLetter, all[i].size);
    }
    if (largest == 0) largest = 1;
    result.lines.push_back({first, end, length, largest * lineHeight, largestLetter > 0 ? largestLetter : largest});
    result.size.x = std::max(result.size.x, length);
    result.size.y += largest * lineHeight;
  };

  std::size_t first = 0, breakAt = 0;         // Where the line begins, and where the next one may.
  float length = 0, shown = 0;                // With and without the spaces at its end.
  float lengthAtBreak = 0, shownAtBreak = 0;  // The same up to `breakAt`.
  for (std::size_t i = 0; i < all.size(); i++) {
    char32_t code = all[i].code;
    if (code == '\n') {
      endLine(first, i, shown);
      first = breakAt = i + 1;
      length = shown = 0;
      continue;
    }
    if (i > first && (isSpace(all[i - 1].code) || all[i - 1].code == '-') && !isSpace(code) &&
        !clingsToWordBefore(code) && !(i > 1 && all[i - 2].code == 0xAB)) {
      breakAt = i;
      lengthAtBreak = length;
      shownAtBreak = shown;
    }
    float next = rooms[i].width + (i > first ? rooms[i].kerning : 0);
    if (all[i].word && next > width + tolerance) result.brokenWord = true;  // It would be, if it could.
    if (!isSpace(code) && length + next > width + tolerance && i > first) {
      if (breakAt == first) {
        result.brokenWord = true;
        breakAt = i;
        lengthAtBreak = length;
        shownAtBreak = shown;
      }
      endLine(first, breakAt, shownAtBreak);
      first = breakAt;
      length -= lengthAtBreak;
    }
    length += next;
    if (!isSpace(code)) shown = length;
  }
  endLine(first, all.size(), shown);
  return result;
}

void TextLayout::fit() {
  float size = style.size > 0 ? style.size : 1;
  float width = box.x > 0 ? box.x / size : endless, height = box.y > 0 ? box.y / size : endless;
  shrunk = 1;
  if (style.fit == Fit::Overflow) return place(breakInto(endless));
  // Lines of one length in the middle, rather than a last one with a single word.
  auto placeEvenly = [this](Lines lines, float width) {
    float low = 0, high = width;
    for (int i = 0; i < 8 && style.align.x == 0.5f && lines.lines.size() > 1 && !lines.brokenWord; i++) {
      float middle = (low + high) / 2;
      Lines narrower = breakInto(middle);
      bool same = !narrower.brokenWord && narrower.lines.size() == lines.lines.size();
      (same ? high : low) = middle;
      if (same) lines = std::move(narrower);
    }
    place(lines);
  };
  if (style.fit == Fit::Wrap) return placeEvenly(breakInto(width), width);

  Lines lines = breakInto(endless);
  float whole = std::min({1.f, width / std::max(lines.size.x, 1e-6f), height / std::max(lines.size.y, 1e-6f)});
  if (whole >= smallestLine) {
    shrunk = whole > 1 - tolerance ? 1 : whole;
    return place(lines);
  }
  // The largest size at which the broken text fits: unbroken it does at `whole`.
  float low = whole, high = 1;
  for (int i = 0; i < 8; i++) {
    float middle = i == 0 ? 1 : (low + high) / 2;
    Lines broken = breakInto(width / middle);
    bool fits = !broken.brokenWord && broken.size.y * middle <= height + tolerance;
    (fits ? low : high) = middle;
    if (fits) lines = std::move(broken);
    if (fits && middle == 1) break;
  }
  shrunk = low;
  placeEvenly(std::move(lines), width / low);
}

// Words that run from right to left follow each other in that order, with the numbers and marks among them.
void TextLayout::turn(const Line& line) {
  auto first = all.begin() + line.first, end = all.begin() + line.end;
  if (std::none_of(first, end, [](auto& letter) { return letter.word; })) return;
  while (isSpace(end[-1].code)) end--;
  std::vector<Letter> letters(first, end);
  std::vector<Room> theirRooms(rooms.begin() + line.first, rooms.begin() + line.first + letters.size());
  std::vector<FriBidiChar> codes;
  for (auto& letter : letters) codes.push_back(letter.icon ? U'A' : letter.code);
  auto count = static_cast<FriBidiStrIndex>(codes.size());
  std::vector<FriBidiCharType> types(count);
  std::vector<FriBidiBracketType> brackets(count);
  std::vector<FriBidiLevel> levels(count);
  std::vector<FriBidiStrIndex> order(count);
  fribidi_get_bidi_types(codes.data(), count, types.data());
  fribidi_get_bracket_types(codes.data(), count, types.data(), brackets.data());
  // A French sentence stays one, whoever's name it begins with, or has alone on a line.
  auto endsParagraph = [](auto& letter) { return letter.code == '\n'; };
  auto begin = std::find_if(std::reverse_iterator(first), all.rend(), endsParagraph).base();
  bool isLatin = std::any_of(begin, std::find_if(end, all.end(), endsParagraph), [](auto& letter) {
    return letter.icon || fribidi_get_bidi_type(letter.code) == FRIBIDI_TYPE_LTR;
  });
  FriBidiParType direction = isLatin ? FRIBIDI_PAR_LTR : FRIBIDI_PAR_RTL;
  if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), count, &direction, levels.data())) return;
  fribidi_shape_mirroring(levels.data(), count, codes.data());
  std::iota(order.begin(), order.end(), 0);
  if (!fribidi_reorder_line(0, types.data(), count, 0, direction, levels.data(), nullptr, order.data())) return;
  for (FriBidiStrIndex i = 0; i < count; i++) {
    Letter& letter = first[i] = letters[order[i]];
    if (!letter.icon) letter.code = codes[order[i]];
    rooms[line.first + i] = theirRooms[order[i]];
  }
}

void TextLayout::place(const Lines& lines) {
  Font& font = Font::of(style.face);
  float unit = style.size * shrunk;
  Vec2 full = lines.size * unit;
  lineCount = static_cast<int>(lines.lines.size());
  allStrokes.clear();
  Vec2 room{std::max(box.x, 0.f), std::max(box.y, 0.f)};
  Vec2 corner = (room - full) * style.align;
  covered = {corner, corner + full};
  float top = covered.max.y;
  std::size_t latest = 0;
  for (const Line& line : lines.lines) {
    float x = (room.x - line.width * unit) * style.align.x;
    float y = top - unit * (line.height / 2 + font.middle * line.size);
    top -= line.height * unit;
    turn(line);
    lastPen = {x, y};
    for (std::size_t i = line.first; i < line.end; i++) {
      Letter& letter = all[i];
      if (i > line.first) x += rooms[i].kerning * unit;
      // A picture stands in the middle of the letters around it, whatever its size.
      letter.pen = {x, letter.icon ? y + font.middle * (line.size - letter.size) * unit : y};
      letter.size *= unit;
      float end = x + rooms[i].width * unit;
      if (letter.underlined) addStroke(letter, end, -0.16f);
      if (letter.struck) addStroke(letter, end, font.middle);
      x = end;
      if (letter.at >= latest) latest = letter.at, lastPen = {x, y};
    }
    if (line.end < all.size() && all[line.end].code == '\n') all[line.end].pen = lastPen;
  }
}

// Draws a line at a height that is a part of the letter's size, going on with the one of its neighbour.
void TextLayout::addStroke(const Letter& letter, float end, float height) {
  float middle = letter.pen.y + height * letter.size, half = letter.size * 0.04f;
  for (Stroke& last : allStrokes)
    if (last.box.max.x >= letter.pen.x - letter.size * 0.2f && last.box.max.x <= end &&
        last.box.min.y == middle - half && last.color == letter.strokeColor) {
      last.box.max.x = end;
      return;
    }
  allStrokes.push_back({{{letter.pen.x, middle - half}, {end, middle + half}}, letter.strokeColor});
}

// A word that runs from right to left goes on at its left side, also after a blank.
Vec2 TextLayout::penAt(std::size_t place) const {
  const Letter *before = nullptr, *after = nullptr;
  for (const Letter& letter : all)
    if (letter.at >= place) {
      if (!after || letter.at < after->at) after = &letter;
    } else if (!isSpace(letter.code) && (!before || letter.at > before->at)) {
      before = &letter;
    }
  if (before && before->word) {
    std::string written = before->word->substr(0, place - before->at);
    if (written.size() < before->word->size()) written += "\u200D";  // Its last letter joins the next one.
    return before->pen + Vec2{before->size * (Font::width(*before->word) - Font::width(written)), 0};
  }
  if (!after) return lastPen;
  return after->pen + Vec2{after->word ? after->size * Font::width(*after->word) : 0, 0};
}

std::string TextLayout::linkAt(Vec2 point, float reach) const {
  const Letter* nearest = nullptr;
  for (const Letter& letter : all) {
    if (!letter.link) continue;
    float away = (letter.pen + Vec2(letter.size, letter.size) * 0.25f - point).length();
    if (away <= reach) nearest = &letter, reach = away;
  }
  return nearest ? *nearest->link : "";
}
