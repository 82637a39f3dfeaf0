// What belongs to one fight begins anew with the next. A variable that is made like this can't be forgotten then,
// wherever it stands:
//
//   inline auto& hitComboNumber = perFight<int>();
//   inline auto& CombatTimeScale = perFight<float>([] { return 1.f; });
#pragma once

#include <functional>
#include <vector>

namespace QCombat_Manager {

// One for each such variable; Clear() calls them all.
std::vector<std::function<void()>>& beginnings();

template <class T>
T& perFight(T (*first)() = [] { return T(); }) {
  T* made = new T(first());
  beginnings().push_back([=] { *made = first(); });
  return *made;
}

}  // namespace QCombat_Manager
