#include "engine/Geometry.h"

#include <charconv>
#include <cstdio>

Color colorOf(std::string_view text) {
  unsigned value = 0;
  bool longForm = text.size() == 9;
  if ((text.size() != 7 && !longForm) || text[0] != '#') return {};
  auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  if (!longForm) value = value << 8 | 0xff;
  auto part = [&](int shift) { return static_cast<float>(value >> shift & 0xff) / 255; };
  return {part(24), part(16), part(8), part(0)};
}

std::string textOf(Color color) {
  auto part = [](float value) { return static_cast<unsigned>(std::lround(std::clamp(value, 0.f, 1.f) * 255)); };
  char text[16];
  std::snprintf(text, sizeof text, "#%02X%02X%02X", part(color.r), part(color.g), part(color.b));
  if (part(color.a) != 255) std::snprintf(text + 7, sizeof text - 7, "%02X", part(color.a));
  return text;
}
