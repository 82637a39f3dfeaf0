#include "engine/type/Absent.h"

#include <cxxabi.h>

std::string typeName(const std::type_info& type) {
  std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
  return name ? name.get() : type.name();
}

void throwAbsent(const std::type_info& type) { throw Absent("reading an empty reference to " + typeName(type)); }

void throwOutside(const std::type_info& element, std::ptrdiff_t place, std::size_t size) {
  throw Absent("reading place " + std::to_string(place) + " of a list of " + std::to_string(size) + " " + typeName(element));
}
