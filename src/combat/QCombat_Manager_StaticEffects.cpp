#include "combat/QCombat_Manager_StaticEffects.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Line.h"
#include "core/DiveZiz_Log.h"
#include "core/records/Data_Warrior.h"

namespace QCombat_Manager {

bool CheckStatisEffect(TypeEtatStaticCombat effect) {
  return compSystem && !compSystem->_statisEffects.empty() && compSystem->_statisEffects.contains(effect);
}

void AddStaticEffect(TypeEtatStaticCombat effect) {
  if (!compSystem) return;
  if (effect == TypeEtatStaticCombat::Player_No_Attack && compHero) {
    compHero->PlayAnimation("Stance");
    compHero->ResetCombo();
    compHero->ClearComboQueue(false);
    compHero->ResetSkillList();
  }
  if (effect == TypeEtatStaticCombat::Enemy_No_Attack)
    for (int place = 0; place < 3; ++place)
      if (auto target = GetWaypointTarget(place)) {
        target->occupant->PlayAnimation("Stance");
        target->occupant->dataWarrior->LaunchSkill(Ptr<Data_Skill>());
      }
  if (!CheckStatisEffect(effect)) compSystem->_statisEffects.add(effect);
}

void RemoveStaticEffect(TypeEtatStaticCombat effect) {
  if (compSystem) compSystem->_statisEffects.remove(effect);
}

void ApplyStatisEffects(const List<TypeEtatStaticCombat>& effects) {
  if (!compSystem) return;
  // A copy: the list may be a page of a lesson, which is played again.
  auto now = effects == nullptr ? List<TypeEtatStaticCombat>() : effects.copy();
  auto& before = compSystem->_statisEffects;
  for (auto effect : before)
    if (!now.contains(effect)) DiveZiz::Log("[Effet Static] - Suppression de l'effet combat: {0}", nameOf(effect));
  for (auto effect : now)
    if (!before.contains(effect)) DiveZiz::Log("[Effet Static] - Ajout de l'effet combat: {0}", nameOf(effect));
  before = now;
}

}  // namespace QCombat_Manager
