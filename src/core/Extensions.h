// Small tools for lists, and the reader of the loosely typed arguments that every window gets.
// A list may be none: searches then find nothing.
#pragma once

#include "core/DiveZiz_Number.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "engine/draw/Camera.h"
#include "engine/type/Value.h"

namespace Extensions {

// The argument at this place, or `failValue` when there is none or it is of another type. A text, record or action
// that was handed over as none is read as none, not as `failValue`. A 64-bit number is no plain one. With
// `throwException` it says what is wrong in place of giving `failValue`.
template <class T>
T CastParameterAs(const Args& parameters, int parameterIndex, T failValue = T(), bool throwException = false) {
  if (throwException && parameters.empty()) throw std::invalid_argument("Null Parameter List");
  if (!DiveZiz::IsInRange(parameters, parameterIndex)) {
    if (throwException) throw std::out_of_range("Out of range argument");
    return failValue;
  }
  const Value& value = parameters[parameterIndex];
  constexpr bool mayBeNone = std::is_same_v<T, std::string> || requires(T t) { t == nullptr; };
  if (mayBeNone && value.isNone()) return T();
  std::optional<T> read = value.as<T>();
  if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
    if (value.is<std::int64_t>() != std::is_same_v<T, std::int64_t>) read.reset();
  if (!read && throwException)
    throw std::invalid_argument(filled("Unable to cast from {0} to {1}", value.typeName(), typeName(typeid(T))));
  return std::move(read).value_or(std::move(failValue));
}

// From `lower` on and below `upper`.
template <class T>
bool IsBetweenExclusiveUp(T i, std::type_identity_t<T> lower, std::type_identity_t<T> upper) {
  return !(i < lower) && !(i >= upper);
}

// The first record that passes; none when there is none. Empty places don't count.
template <class T, class Test>
Ptr<T> Find(const List<Ptr<T>>& records, Test passes) {
  if (records != nullptr)
    for (auto& one : records)
      if (one && passes(*one)) return one;
  return nullptr;
}

// --- Searching: the place of the first, the last or every match; -1 for none ---

template <class Collection, class Test>
int SearchIndex(const Collection& collection, Test Match) {
  for (int i = 0; DiveZiz::IsInRange(collection, i); ++i)
    if (Match(collection[i])) return i;
  return -1;
}

template <class Collection, class Test>
int SearchLastIndex(const Collection& collection, Test Match) {
  if (!DiveZiz::IsInRange(collection, 0)) return -1;
  for (int i = static_cast<int>(collection.size()); i-- > 0;)
    if (Match(collection[i])) return i;
  return -1;
}

template <class Collection, class Test>
bool SearchAllIndexes(const Collection& collection, Test Match, List<int>& indexes) {
  indexes = {};
  for (int i = 0; DiveZiz::IsInRange(collection, i); ++i)
    if (Match(collection[i])) indexes.add(i);
  return !indexes.empty();
}

// --- Adding and filling ---

// False when the list holds such an item already.
template <class T>
bool AddUnique(const List<T>& collection, const std::type_identity_t<T>& item) {
  if (collection == nullptr || collection.contains(item)) return false;
  collection.add(item);
  return true;
}

template <class T>
void Fill(const List<T>& collection, const std::type_identity_t<T>& value) {
  if (collection != nullptr) std::fill(collection.items().begin(), collection.items().end(), value);
}

// --- Rows and one long row ---

template <class T>
std::vector<T> From2DToArray(const std::vector<std::vector<T>>& rows) {
  std::vector<T> flat;
  for (auto& row : rows) flat.insert(flat.end(), row.begin(), row.end());
  return flat;
}

// The same into a list that is there already. Nothing when they don't all fit.
template <class T>
void From2DToArrayNoAlloc(const std::vector<std::vector<T>>& rows, std::vector<T>& flat) {
  std::size_t count = 0;
  for (auto& row : rows) count += row.size();
  if (count > flat.size()) return;
  auto place = flat.begin();
  for (auto& row : rows) place = std::copy(row.begin(), row.end(), place);
}

// Rows of this length, or about as many rows as columns when it is 0. The last row is filled up with empty values.
template <class T>
std::vector<std::vector<T>> FromArrayTo2D(const std::vector<T>& flat, int length) {
  if (length < 1) length = static_cast<int>(std::ceil(std::sqrt(flat.size())));
  std::vector<std::vector<T>> rows;
  for (std::size_t i = 0; i < flat.size(); ++i) {
    if (i % length == 0) rows.emplace_back(length);
    rows.back()[i % length] = flat[i];
  }
  return rows;
}

// Any one of them; an empty value when there is none.
template <class Collection>
auto RandomItem(const Collection& collection) {
  std::decay_t<decltype(collection[0])> item{};
  if (DiveZiz::IsInRange(collection, 0)) item = collection[theRandom().whole(0, static_cast<int>(collection.size()))];
  return item;
}

// Whether a camera of the flat world shows this point.
inline bool IsPointVisible(const Ref<Camera>& camera, Vec2 point) { return camera && camera->view().contains(point); }

}  // namespace Extensions
