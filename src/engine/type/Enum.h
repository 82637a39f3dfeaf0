// Enumerations that know the names of their values, because files, texts and events use those names as data.
//
//   ENUM(Season, Spring, Summer, Autumn = 5, Winter)
//
// declares `enum class Season : int`. Values are plain whole numbers or left out. It stands at namespace scope.
// `+Season::Summer` is its number, for lists and records that go by numbers.
#pragma once

#include "engine/Standard.h"

struct EnumValue {
  std::string name;
  int value;
};

// The names and values of one enumeration, in the order in which they were written.
class EnumNames {
 public:
  EnumNames(std::string name, const char* list);

  const std::string& name() const { return title; }
  const std::vector<EnumValue>& values() const { return all; }
  // The number as text when no name has this value.
  std::string nameOf(int value) const;
  std::optional<int> valueOf(std::string_view name) const;

 private:
  std::string title;
  std::vector<EnumValue> all;
};

#define ENUM(Name, ...)                                                                    \
  enum class Name : int { __VA_ARGS__ };                                                   \
  [[maybe_unused]] constexpr int operator+(Name value) { return static_cast<int>(value); } \
  [[maybe_unused]] inline const EnumNames& enumNames(Name) {                               \
    static const EnumNames names(#Name, #__VA_ARGS__);                                     \
    return names;                                                                          \
  }

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E e) {
  { enumNames(e) } -> std::same_as<const EnumNames&>;
};

template <NamedEnum E>
std::string nameOf(E value) {
  return enumNames(value).nameOf(static_cast<int>(value));
}

template <NamedEnum E>
std::optional<E> valueOf(std::string_view name) {
  auto value = enumNames(E{}).valueOf(name);
  return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

template <NamedEnum E>
const std::vector<EnumValue>& valuesOf() {
  return enumNames(E{}).values();
}
