#include "worldmap/Comp_Sleeper.h"

#include "core/GameManager_Combat.h"
#include "core/records/Data_EvoMission.h"
#include "engine/anim/Animator.h"

FIELDS(Comp_Sleeper, IdContinent, stage, asleep, awake)

void Comp_Sleeper::onEnabled() {
  auto progress = GameManager::GetEvoMission(IdContinent, stage);
  bool up = progress && progress->isLevelPass;
  if (auto* body = object().inChildren<SpriteRenderer>()) body->picture = up ? awake : asleep;
  if (auto* animator = object().get<Animator>()) animator->play(up ? "Awake" : "Asleep");
}
