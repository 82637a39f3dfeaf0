#include "shell/Comp_SceneWaiting.h"

#include "core/Data_EvoMission.h"
#include "core/Data_ScenarioCombat.h"
#include "core/DiveZiz_Data.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"

FIELDS(Comp_SceneWaiting, next)

using GameManager::data;

namespace {

// The first stage of the continent that the player has not won.
int nextStage() {
  constexpr int firstOfTheStory = 10;
  for (auto& progress : GameManager::GetEvoMissionByContinent(data->continentActu))
    if (progress && progress->id >= firstOfTheStory && !progress->isLevelPass) return progress->id;
  return firstOfTheStory;
}

}  // namespace

void Comp_SceneWaiting::onStart() {
  setText(next, Data_GameVocab::GetTexte("Scene_Next"));
  onClick(next, [this] { LeadOn(); });
}

void Comp_SceneWaiting::LeadOn() { playNextStage(); }

Task<> Comp_SceneWaiting::playNextStage() {
  int id = nextStage();
  Task<> launch = GameManager::LaunchCombat(data->heroActuelID, id, data->continentActu, {});
  co_await launch;
}
