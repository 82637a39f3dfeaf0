#include "engine/type/Enum.h"

#include <charconv>

EnumNames::EnumNames(std::string name, const char* list) : title(std::move(name)) {
  int next = 0;
  for (std::string_view rest = list; !rest.empty();) {
    std::string_view item = rest.substr(0, rest.find(','));
    rest.remove_prefix(std::min(item.size() + 1, rest.size()));
    item.remove_prefix(std::min(item.find_first_not_of(' '), item.size()));
    if (item.empty()) continue;
    if (auto equals = item.find('='); equals != item.npos) {
      std::string_view number = item.substr(item.find_first_not_of(' ', equals + 1));
      std::from_chars(number.data(), number.data() + number.size(), next);
    }
    all.push_back({std::string(item.substr(0, item.find_first_of(" ="))), next++});
  }
}

std::string EnumNames::nameOf(int value) const {
  for (auto& one : all)
    if (one.value == value) return one.name;
  return std::to_string(value);
}

std::optional<int> EnumNames::valueOf(std::string_view name) const {
  for (auto& one : all)
    if (one.name == name) return one.value;
  return std::nullopt;
}
