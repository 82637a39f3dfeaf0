#include "engine/type/Letters.h"

char32_t nextLetter(std::string_view& text) {
  auto first = static_cast<unsigned char>(text[0]);
  std::size_t length = first < 0x80 ? 1 : first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : first >= 0xC0 ? 2 : 0;
  char32_t letter = length == 1 ? first : first & (0x7F >> length);
  bool whole = length > 0 && length <= text.size();
  for (std::size_t i = 1; whole && i < length; i++) {
    auto next = static_cast<unsigned char>(text[i]);
    whole = (next & 0xC0) == 0x80;
    letter = letter << 6 | (next & 0x3F);
  }
  text.remove_prefix(whole ? length : 1);
  return whole ? letter : U'?';
}

int unitsOf(std::string_view text) {
  int units = 0;
  while (!text.empty()) units += nextLetter(text) > 0xFFFF ? 2 : 1;
  return units;
}
