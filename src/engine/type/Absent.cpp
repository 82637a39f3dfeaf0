#include "engine/type/Absent.h"

#include <cxxabi.h>

std::string typeName(const std::type_info& type) {
  std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
  std::string text = name ? name.get() : type.name();
  static const std::string hidden = "(anonymous namespace)::";
  for (std::size_t at; (at = text.find(hidden)) != text.npos;) text.erase(at, hidden.size());
  return text;
}

void throwAbsent(const std::type_info& type) { throw Absent("reading an empty reference to " + typeName(type)); }

void throwOutside(const std::type_info& element, std::ptrdiff_t place, std::size_t size) {
  throw Absent("reading place " + std::to_string(place) + " of a list of " + std::to_string(size) + " " +
               typeName(element));
}
