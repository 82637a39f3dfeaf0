#include "shell/Comp_SceneWaiting.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "shell/LoadingManager.h"
#include "storyboard/UI_WinDiapo.h"

FIELDS(Comp_SceneWaiting, about, next)

using GameManager::data;
using QData_Enum::ModeGameplay;
using QData_Enum::SceneLoad;

void Comp_SceneWaiting::onStart() {
  setText(next, Data_GameVocab::GetTexte("Scene_Next"));
  onClick(next, [this] { LeadOn(); });
  if (LoadingManager::CurrentScene != SceneLoad::Diapositive || UI_WinDiapo::listDiapo.empty()) return;
  std::string first = "Diapo" + std::to_string(UI_WinDiapo::listDiapo[0]);
  setText(about, QTrad_Manager::GetTexte(first + "_nameTitle", 1));
}

void Comp_SceneWaiting::LeadOn() {
  for (int id : UI_WinDiapo::listDiapo)
    if (!data->diaposVues.contains(id)) data->diaposVues.add(id);
  UI_WinDiapo::listDiapo = {};
  LoadingManager::leave(ModeGameplay::Diapositive);
}
