// A text laid out in a box: where each letter stands. It understands tags, which switch something on until they are
// closed, in any order: <b> <i> <u> <s> <color=#RRGGBB> <color=red> <size=80%> <size=24> and, for a picture in the
// line, <icon=icons/bread>. Words in <link=address> are underlined, and can be touched where the label has a TextLinks.
// Anything else between angle brackets is text.
#pragma once

#include "engine/draw/Font.h"
#include "engine/draw/Picture.h"

// What to do with a text that is wider than its box.
//   Overflow: nothing.
//   Wrap:     break it into lines.
//   Shrink:   make it smaller down to 80 %, then break it, then go on shrinking, so that nothing is ever cut.
ENUM(Fit, Shrink, Wrap, Overflow)

struct TextStyle {
  Face face = Face::Text;
  float size = 28;
  Vec2 align = {0.5f, 0.5f};  // From 0 (left, bottom) to 1 (right, top).
  Fit fit = Fit::Shrink;
  float lineSpacing = 1;
  bool bold = false, italic = false, underlined = false, struck = false;
  bool tags = true;

  bool operator==(const TextStyle&) const = default;
};

class TextLayout {
 public:
  // Lays a text out from the lower left corner of a box. Setting the same again does nothing. A side of 0 is no limit:
  // the text then stands around that line, or around the corner.
  void set(std::string_view text, const TextStyle& style, Vec2 box);
  const std::string& text() const { return wanted; }
  Face face() const { return style.face; }

  // What the text covers.
  Box bounds() const { return covered; }
  Vec2 size() const { return covered.size(); }
  int lines() const { return lineCount; }
  // How much it was shrunk.
  float scale() const { return shrunk; }

  struct Letter {
    char32_t code = 0;
    Picture icon;        // Instead of a letter.
    Word word;           // All letters of one that is drawn as one; `code` is its first.
    std::size_t at = 0;  // Where it stands in the text that was set, in bytes.
    float size = 1;      // In parts of the text's size while it is read, in units once it is laid out.
    Vec2 pen;            // Where it stands on the base line.
    std::optional<Color> color;
    bool bold = false, italic = false, underlined = false, struck = false;
    std::optional<Color> strokeColor;
    std::shared_ptr<const std::string> link;
  };
  // From left to right, line by line.
  const std::vector<Letter>& letters() const { return all; }
  // Where the pen stands to write on at a place of the text, in bytes.
  Vec2 penAt(std::size_t place) const;

  // Where the link leads that is nearest to a point, at most so far from it; empty where there is none.
  std::string linkAt(Vec2 point, float reach) const;

  // A line below or through the text.
  struct Stroke {
    Box box;
    std::optional<Color> color;
  };
  const std::vector<Stroke>& strokes() const { return allStrokes; }

  // What the painter keeps of this text between two frames.
  struct Drawn {
    struct Parts {
      const Glyph *face = nullptr, *outline = nullptr, *shadow = nullptr;
    };
    float scale = 0, asked = 0;  // In pixels for each unit.
    float outline = 0, blur = 0;
    std::vector<std::shared_ptr<GlyphSet>> sets;
    std::vector<Parts> letters;
  };
  Drawn& drawn() const { return lastDrawn; }

 private:
  struct Line {
    std::size_t first, end;
    float width, height;
    float size;  // Of its largest letter.
  };
  struct Lines {
    std::vector<Line> lines;
    Vec2 size;
    bool brokenWord = false;
  };

  // The room of a letter in its line, in parts of the text's size.
  struct Room {
    float kerning = 0, width = 0;
  };

  void readLetters();
  void measureLetters();
  Lines breakInto(float width) const;
  void fit();
  void turn(const Line& line);
  void place(const Lines& lines);
  void addStroke(const Letter& letter, float end, float height);

  std::string wanted;
  TextStyle style;
  Vec2 box;
  std::vector<Letter> all;
  std::vector<Room> rooms;
  std::vector<Stroke> allStrokes;
  Box covered;
  Vec2 lastPen;
  int lineCount = 0;
  float shrunk = 1;
  mutable Drawn lastDrawn;
};
