#include "engine/type/Letters.h"

char32_t nextLetter(std::string_view& text) {
  auto first = static_cast<unsigned char>(text[0]);
  std::size_t length = first < 0x80    ? 1
                       : first >= 0xF8 ? 0
                       : first >= 0xF0 ? 4
                       : first >= 0xE0 ? 3
                       : first >= 0xC0 ? 2
                                       : 0;
  char32_t letter = length == 1 ? first : first & (0x7F >> length);
  bool whole = length > 0 && length <= text.size();
  for (std::size_t i = 1; whole && i < length; i++) {
    auto next = static_cast<unsigned char>(text[i]);
    whole = (next & 0xC0) == 0x80;
    letter = letter << 6 | (next & 0x3F);
  }
  // Other programs refuse letters that are written longer than need be, and numbers that stand for none.
  constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
  whole = whole && letter >= smallest[length] && letter <= 0x10FFFF && (letter < 0xD800 || letter > 0xDFFF);
  text.remove_prefix(whole ? length : 1);
  return whole ? letter : U'?';
}

int unitsOf(std::string_view text) {
  int units = 0;
  while (!text.empty()) units += nextLetter(text) > 0xFFFF ? 2 : 1;
  return units;
}

std::string trimmed(std::string_view text) {
  constexpr std::string_view blanks = " \t\r\n\v\f";
  text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
  return std::string(text.substr(0, text.find_last_not_of(blanks) + 1));
}

void addLetter(std::string& text, char32_t letter) {
  auto add = [&](char32_t byte) { text += static_cast<char>(byte); };
  if (letter < 0x80) return add(letter);
  int more = letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
  add((0xFF << (7 - more) & 0xFF) | letter >> 6 * more);
  while (more-- > 0) add(0x80 | (letter >> 6 * more & 0x3F));
}

namespace {

template <class Change>
std::string changed(std::string_view text, Change change) {
  std::string made;
  while (!text.empty())
    if (char32_t letter = change(nextLetter(text))) addLetter(made, letter);
  return made;
}

bool isIn(char32_t letter, char32_t first, char32_t last) { return letter >= first && letter <= last; }

// Large and small letters beyond the first ones stand in pairs: the large one is even, in some rows odd.
bool isPaired(char32_t letter) {
  return isIn(letter, 0x100, 0x17E) && letter != 0x138 && letter != 0x149 && letter != 0x178;
}
bool isLargeOfPair(char32_t letter) {
  bool oddRow = isIn(letter, 0x139, 0x148) || isIn(letter, 0x179, 0x17E);
  return letter % 2 == (oddRow ? 1 : 0);
}

// By accent: each letter, and the two as one.
constexpr std::pair<char32_t, std::u32string_view> joined[] = {
    {0x300, U"AÀEÈIÌOÒUÙaàeèiìoòuù"},
    {0x301, U"AÁEÉIÍOÓUÚYÝaáeéiíoóuúyýCĆcćLĹlĺNŃnńRŔrŕSŚsśZŹzź"},
    {0x302, U"AÂEÊIÎOÔUÛaâeêiîoôuûCĈcĉGĜgĝHĤhĥJĴjĵSŜsŝWŴwŵYŶyŷ"},
    {0x303, U"AÃNÑOÕaãnñoõIĨiĩUŨuũ"},
    {0x304, U"AĀaāEĒeēIĪiīOŌoōUŪuū"},
    {0x306, U"AĂaăEĔeĕGĞgğIĬiĭOŎoŏUŬuŭ"},
    {0x307, U"CĊcċEĖeėGĠgġIİZŻzż"},
    {0x308, U"AÄEËIÏOÖUÜaäeëiïoöuüyÿYŸ"},
    {0x30A, U"AÅaåUŮuů"},
    {0x30B, U"OŐoőUŰuű"},
    {0x30C, U"CČcčDĎdďEĚeěLĽlľNŇnňRŘrřSŠsšTŤtťZŽzž"},
    {0x327, U"CÇcçGĢgģKĶkķLĻlļNŅnņRŖrŗSŞsşTŢtţ"},
    {0x328, U"AĄaąEĘeęIĮiįUŲuų"}};

char32_t joinedTo(char32_t letter, char32_t accent) {
  for (auto& [mark, pairs] : joined)
    for (std::size_t i = 0; mark == accent && i < pairs.size(); i += 2)
      if (pairs[i] == letter) return pairs[i + 1];
  return 0;
}

}  // namespace

std::string composed(std::string_view text) {
  std::string made;
  for (std::size_t last = 0; !text.empty();) {
    char32_t letter = nextLetter(text);
    std::string_view before = std::string_view(made).substr(last);
    if (char32_t one = before.empty() ? 0 : joinedTo(nextLetter(before), letter)) {
      made.resize(last);
      letter = one;
    }
    last = made.size();
    addLetter(made, letter);
  }
  return made;
}

std::string decomposed(std::string_view text) {
  std::string made;
  while (!text.empty()) {
    char32_t letter = nextLetter(text), accent = 0;
    for (auto& [mark, pairs] : joined)
      for (std::size_t i = 0; !accent && i < pairs.size(); i += 2)
        if (pairs[i + 1] == letter) letter = pairs[i], accent = mark;
    addLetter(made, letter);
    if (accent) addLetter(made, accent);
  }
  return made;
}

std::string upperCase(std::string_view text) {
  return changed(text, [](char32_t letter) -> char32_t {
    if (isIn(letter, 'a', 'z') || (isIn(letter, 0xE0, 0xFE) && letter != 0xF7)) return letter - 0x20;
    if (letter == 0xFF) return 0x178;
    return isPaired(letter) && !isLargeOfPair(letter) ? letter - 1 : letter;
  });
}

std::string lowerCase(std::string_view text) {
  return changed(text, [](char32_t letter) -> char32_t {
    if (isIn(letter, 'A', 'Z') || (isIn(letter, 0xC0, 0xDE) && letter != 0xD7)) return letter + 0x20;
    if (letter == 0x178) return 0xFF;
    return isPaired(letter) && isLargeOfPair(letter) ? letter + 1 : letter;
  });
}

std::string withoutAccents(std::string_view text) {
  return changed(decomposed(text), [](char32_t letter) { return isIn(letter, 0x300, 0x36F) ? U'\0' : letter; });
}
