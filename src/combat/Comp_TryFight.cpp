#include "combat/Comp_TryFight.h"

#include "core/Data_ScenarioCombat.h"
#include "core/DiveZiz_Data.h"
#include "core/GameManager.h"

FIELDS(Comp_TryFight, stage)

void Comp_TryFight::onCreated() {
  if (!GameManager::scenCombatActuel) GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(stage, 1, false).result();
}
