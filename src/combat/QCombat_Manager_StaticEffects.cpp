#include "combat/QCombat_Manager_StaticEffects.h"

#include <set>

#include "core/Features.h"

namespace {

std::set<QData_Enum::TypeEtatStaticCombat> active;
const bool resets = Features::reset([] { active.clear(); });

}  // namespace

bool QCombat_Manager::CheckStatisEffect(TypeEtatStaticCombat effect) { return active.contains(effect); }
void QCombat_Manager::ApplyStatisEffects(const List<TypeEtatStaticCombat>& effects) {
  active.clear();
  for (auto effect : effects) active.insert(effect);
}
void QCombat_Manager::AddStaticEffect(TypeEtatStaticCombat effect) { active.insert(effect); }
void QCombat_Manager::RemoveStaticEffect(TypeEtatStaticCombat effect) { active.erase(effect); }
