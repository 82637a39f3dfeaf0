#include "puzzle/Comp_PlayBoard.h"

#include "combat/Puzzle_MatchCard.h"
#include "core/Data_RegionCombat.h"
#include "core/Data_ScenarioCombat.h"
#include "core/DiveZiz_Data.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/ui/Parts.h"
#include "heroes/Data_Heros.h"
#include "puzzle/Puzzle_Manager.h"

FIELDS(Comp_PlayBoard, stage, hero, length, puzzleCamera, time, broken)

void Comp_PlayBoard::onStart() {
  if (!GameManager::data) GameManager::data = make<QData_GameManager>();
  if (!GameManager::data->heroActuelData) GameManager::data->heroActuelData = DiveZiz::GetHeros(hero, false).result();
  if (!GameManager::scenCombatActuel) GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(stage, 1, false).result();
  auto region = DiveZiz::GetRegionCombat(GameManager::scenCombatActuel->regionId, true).result();
  Puzzle_Manager::Initialize(region, puzzleCamera);
  Puzzle_Manager::FreezeInputs = false;
}

void Comp_PlayBoard::onFrame() {
  Puzzle_Manager::AllowInputs = length > 0;
  Puzzle_Manager::UpdatePuzzleGame(theClock().delta());
  if (auto card = Puzzle_Manager::PuzzleMatchCard; card && card->TotalGem() > 0) {
    total += card->TotalGem();
    card->ResetGemCard();
    setText(broken, std::to_string(total));
  }
  if (length <= 0 || Puzzle_Manager::PuzzlePaused) return;
  length -= theClock().delta();
  int left = toInt(std::ceil(std::max(length, 0.f)));
  setText(time, std::to_string(left / 60) + (left % 60 < 10 ? ":0" : ":") + std::to_string(left % 60));
  if (length <= 0) Puzzle_Manager::EndGame();
}
