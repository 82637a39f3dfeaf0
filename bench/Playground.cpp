#include "Playground.h"

#include "Boot.h"
#include "combat/QCombat_Manager.h"
#include "core/GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/file/Folders.h"
#include "engine/object/World.h"
#include "puzzle/Puzzle_Manager.h"

void beginGame() {
  theWorld().clear();
  Folders::home("/tmp/selvane-bench-home");
  boot();
  startWithoutLogos();
}

void beginFight(int stage) {
  beginGame();
  GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(stage, 1, false).result();
  theWorld().load("Scene_Puzzle");
  while (!QCombat_Manager::gameStart || Puzzle_Manager::FreezeInputs) theWorld().frame(1 / 60.0);
}
