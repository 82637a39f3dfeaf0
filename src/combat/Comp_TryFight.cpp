#include "combat/Comp_TryFight.h"

#include "core/GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_ScenarioCombat.h"

FIELDS(Comp_TryFight, stage)

void Comp_TryFight::onCreated() {
  if (!GameManager::scenCombatActuel)
    GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(stage, 1, false).result();
}
