// Chances, ranges and texts of numbers that all features share.
#pragma once

#include "engine/type/List.h"

namespace DiveZiz {

// True so many times in a hundred.
bool Probabilite(float chance);

// A score, in English shortened from a thousand on: "1.23 M".
std::string ConvertNumber(float num);
// Thousands in groups: "1,234,568". Nothing for 0.
std::string FormatNumber(float nb);

// Is there an element at this place? False for a list that is none.
template <class Collection>
bool IsInRange(const Collection& _collection, int _index) {
  if constexpr (requires { _collection == nullptr; })
    if (_collection == nullptr) return false;
  return _index >= 0 && _index < static_cast<int>(_collection.size());
}

// From `lower` on and below `upper`; a bound that is left out holds nothing back.
inline bool IsBetweenExclusiveUp(int i, std::optional<int> lower, std::optional<int> upper) {
  return !(lower && i < *lower) && !(upper && i >= *upper);
}
// The same, with `upper` itself.
inline bool IsBetweenInclusiveUp(int i, std::optional<int> lower, std::optional<int> upper) {
  return !(lower && i < *lower) && !(upper && i > *upper);
}

// Cuts the list, or fills it up with this one value.
template <class T>
void MatchSize(const List<T>& _collection, int targetSize, const std::type_identity_t<T>& _fillWith) {
  _collection.items().resize(std::max(0, targetSize), _fillWith);
}

}  // namespace DiveZiz
