// A text in the box of its object. For the tags it understands see TextLayout.h.
#pragma once

#include "engine/draw/Drawable.h"

class Label : public Drawable {
 public:
  DESCRIBED(Label, Drawable)
  Label();

  std::string text;
  Face face = Face::Text;
  float size = 28;
  Vec2 align = {0.5f, 0.5f};  // From 0 (left, bottom) to 1 (right, top).
  Fit fit = Fit::Shrink;
  float lineSpacing = 1;
  bool bold = false, italic = false, underlined = false, struck = false;
  bool tags = true;

  bool gradient = false;  // From the colour at the top of each line to this one.
  Color lowerColor;
  // Parts of the text's size.
  float outline = 0;
  Color outlineColor = TextBrush().outlineColor;
  Vec2 shadow;
  float shadowBlur = 0;
  Color shadowColor = {0, 0, 0, 0};

  // In place of its own colour and that of its outline while it is set: the text of a button that is switched off.
  struct Tone {
    Color color, outline;
  };
  std::optional<Tone> tone;

  // The room that the text would like, in lines of at most this width.
  Vec2 wantedSize(float width = 0) const;
  // How it stands in its box now.
  const TextLayout& layout() const;

  void draw(Painter& painter, Color tint) override;

 private:
  TextStyle style() const;

  mutable TextLayout laidOut, measured;
};
