// Texts with values in them.
#pragma once

#include "engine/Numbers.h"
#include "engine/type/Enum.h"

namespace texts {

std::string filled(std::string_view pattern, std::initializer_list<std::string> values);

template <class T>
std::string partOf(const T& value) {
  if constexpr (std::is_same_v<T, bool>)
    return value ? "True" : "False";
  else if constexpr (std::is_integral_v<T>)
    return std::to_string(value);
  else if constexpr (NamedEnum<T>)
    return nameOf(value);
  else if constexpr (std::is_convertible_v<const T&, std::string_view>)
    return std::string(std::string_view(value));
  else
    return textOf(value);
}

}  // namespace texts

// Puts the values in the places {0}, {1}... of the pattern.
template <class... Values>
std::string filled(std::string_view pattern, const Values&... values) {
  if constexpr (sizeof...(values) == 0)
    return std::string(pattern);
  else
    return texts::filled(pattern, {texts::partOf(values)...});
}

// Replaces every `what` in the text.
std::string replaced(std::string text, std::string_view what, std::string_view with);
