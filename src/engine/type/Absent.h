// Thrown when something absent is read: an empty reference, a place outside a list.
// The engine ends the hook, click or task in which it happens, and the game goes on.
#pragma once

#include "engine/Standard.h"

struct Absent : std::runtime_error {
  using runtime_error::runtime_error;
};

// The readable name of a C++ type.
std::string typeName(const std::type_info& type);

[[noreturn]] void throwAbsent(const std::type_info& type);
[[noreturn]] void throwOutside(const std::type_info& element, std::ptrdiff_t place, std::size_t size);
