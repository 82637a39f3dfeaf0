#include "save/Player.h"

#include "Boot.h"
#include "Testing.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Unlock.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Background.h"
#include "engine/file/Files.h"
#include "save/DiveZiz_SavePatches.h"
#include "save/PlayerRun_Manager.h"
#include "save/QMgr_SaveManager.h"
#include "start/DiveZiz_Start.h"

using GameManager::data;

namespace {

// Frames until a task is over.
template <class T>
T wait(Task<T> task) {
  while (!task.over()) frames(1);
  return task.result();
}

}  // namespace

bool player::start() {
  PlayerRun_Manager::Initialisation();
  wait(DiveZiz::NewGame());
  return DiveZiz::loadedSave;
}

bool player::restart() {
  theWorld().clear();
  Background::wait();
  boot();
  return start();
}

void player::save() {
  GameManager::SavePartie();
  frames(3);
}

void player::winStage(int id) {
  data->data_Energie->RemoveVodavaz();
  auto progress = GameManager::GetEvoMission(1, id);
  bool first = !progress->isLevelPass;
  progress->objectifsOK = {true, true, true};
  progress->isLevelPass = true;
  progress->nb_play++, progress->nb_win++;
  if (!first) return;
  auto stage = wait(DiveZiz::GetScenarioCombat(id, 1, true));
  if (stage->tipe == QData_Enum::TipeCombat::Hardcore)
    data->storyBoolContinent.add({1, id});
  else
    data->storyVar++;
  GameManager::EtoileUpdate(3);
  GameManager::ScoreUpdate(1000, true);
}

std::vector<std::string> player::files(const std::string& prefix) {
  auto names = Files::list(QMgr_SaveManager::DataSaveDirectory());
  std::erase_if(names, [&](auto& name) { return !name.starts_with(prefix); });
  return names;
}

std::string player::textIn(const std::string& file) {
  return DiveZiz::json::read(QMgr_SaveManager::DataSaveDirectory() + "/" + file, true).value_or("");
}

// A save that is under way makes the folder anew: then once more.
player::FullDisk::FullDisk() : saves(QMgr_SaveManager::DataSaveDirectory()), away(saves + "-away") {
  for (auto error : {"can't list", "can't make the folder", "can't write", "can't move", "Error saving object"})
    allowErrors(error);
  Files::move(saves, away);
  while (!Files::write(saves, "no folder at all")) Files::remove(saves);
}
player::FullDisk::~FullDisk() {
  do Files::remove(saves);
  while (!Files::move(away, saves));
}
