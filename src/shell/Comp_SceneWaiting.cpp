#include "shell/Comp_SceneWaiting.h"

#include "core/Data_EvoMission.h"
#include "core/Data_ScenarioCombat.h"
#include "core/DiveZiz_Data.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "shell/LoadingManager.h"
#include "storyboard/UI_WinDiapo.h"

FIELDS(Comp_SceneWaiting, about, next)

using GameManager::data;
using QData_Enum::ModeGameplay;
using QData_Enum::SceneLoad;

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
  if (LoadingManager::CurrentScene != SceneLoad::Diapositive || UI_WinDiapo::listDiapo.empty()) return;
  std::string first = "Diapo" + std::to_string(UI_WinDiapo::listDiapo[0]);
  setText(about, QTrad_Manager::GetTexte(first + "_nameTitle", 1));
}

void Comp_SceneWaiting::LeadOn() {
  if (LoadingManager::CurrentScene == SceneLoad::Continent) {
    playNextStage();
    return;
  }
  for (int id : UI_WinDiapo::listDiapo)
    if (!data->diaposVues.contains(id)) data->diaposVues.add(id);
  UI_WinDiapo::listDiapo = {};
  LoadingManager::leave(ModeGameplay::Diapositive);
}

Task<> Comp_SceneWaiting::playNextStage() {
  int id = nextStage();
  Task<> launch = GameManager::LaunchCombat(data->heroActuelID, id, data->continentActu, {});
  co_await launch;
}
