#include "engine/draw/Label.h"

FIELDS(Label, text, face, size, align, fit, lineSpacing, bold, italic, underlined, struck, tags, gradient, lowerColor,
       outline, outlineColor, shadow, shadowBlur, shadowColor)

Label::Label() { color = TextBrush().color; }

TextStyle Label::style() const { return {face, size, align, fit, lineSpacing, bold, italic, underlined, struck, tags}; }

const TextLayout& Label::layout() const {
  laidOut.set(text, style(), object().size());
  return laidOut;
}

Vec2 Label::wantedSize(float width) const {
  TextStyle free = style();
  free.fit = width > 0 ? Fit::Wrap : Fit::Overflow;
  measured.set(text, free, {width, 0});
  return measured.size();
}

void Label::draw(Painter& painter, Color tint) {
  auto [face, edge] = tone.value_or(Tone{color, outlineColor});
  TextBrush brush{face, std::nullopt, outline, edge, shadow, shadowBlur, shadowColor};
  if (gradient && !tone) brush.lowerColor = lowerColor;
  Vec2 corner = object().box().min;
  painter.text(layout(), object().matrix() * Matrix{1, 0, 0, 1, corner.x, corner.y}, brush, tint);
}
