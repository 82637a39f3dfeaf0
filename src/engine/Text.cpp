#include "engine/Text.h"

std::string texts::filled(std::string_view pattern, std::initializer_list<std::string> values) {
  std::string result;
  for (std::size_t i = 0; i < pattern.size(); ++i) {
    std::size_t place =
        i + 2 < pattern.size() && pattern[i] == '{' && pattern[i + 2] == '}' ? pattern[i + 1] - '0' : values.size();
    if (place >= values.size()) {
      result += pattern[i];
      continue;
    }
    result += values.begin()[place];
    i += 2;
  }
  return result;
}

std::string replaced(std::string text, std::string_view what, std::string_view with) {
  for (std::size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size())
    text.replace(at, what.size(), with);
  return text;
}
