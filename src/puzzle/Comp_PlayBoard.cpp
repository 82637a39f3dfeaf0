#include "puzzle/Comp_PlayBoard.h"

#include "combat/Puzzle_MatchCard.h"
#include "core/Data_EvoMission.h"
#include "core/Data_RegionCombat.h"
#include "core/Data_ScenarioCombat.h"
#include "core/DiveZiz_Data.h"
#include "core/Data_Warrior.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/ui/Parts.h"
#include "heroes/Data_Heros.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"

FIELDS(Comp_PlayBoard, stage, hero, length, puzzleCamera, ground, heroPlace, foePlaces, time, broken)

void Comp_PlayBoard::onStart() {
  if (!GameManager::data) GameManager::data = make<QData_GameManager>();
  if (!GameManager::data->heroActuelData) GameManager::data->heroActuelData = DiveZiz::GetHeros(hero, false).result();
  if (!GameManager::scenCombatActuel) GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(stage, 1, false).result();
  auto region = DiveZiz::GetRegionCombat(GameManager::scenCombatActuel->regionId, true).result();
  showFighters(region ? region->id : 1);
  Puzzle_Manager::Initialize(region, puzzleCamera);
  Puzzle_Manager::FreezeInputs = false;
}

void Comp_PlayBoard::showFighters(int regionId) {
  if (ground) Template("grounds/" + std::to_string(regionId)).copy(*ground);
  if (heroPlace) GameManager::data->heroActuelData->playerCombat.copy(*heroPlace);
  auto& foes = GameManager::scenCombatActuel->ennemisData;
  for (int i = 0; i < std::min<int>(foes.size(), static_cast<int>(foePlaces.size())); ++i)
    if (auto foe = DiveZiz::GetWarrior(foes[i], true).result()) foe->playerCombat.copy(*foePlaces[i]);
}

void Comp_PlayBoard::onFrame() {
  Puzzle_Manager::AllowInputs = length > 0;
  Puzzle_Manager::UpdatePuzzleGame(theClock().delta());
  if (auto card = Puzzle_Manager::PuzzleMatchCard; card && card->TotalGem() > 0) {
    total += card->TotalGem();
    card->ResetGemCard();
    setText(broken, std::to_string(total));
  }
  if (Puzzle_Manager::BonusDestroyDone && !std::exchange(over, true)) leadOn();
  if (length <= 0 || Puzzle_Manager::PuzzlePaused) return;
  length -= theClock().delta();
  int left = toInt(std::ceil(std::max(length, 0.f)));
  setText(time, std::to_string(left / 60) + (left % 60 < 10 ? ":0" : ":") + std::to_string(left % 60));
  if (length <= 0) Puzzle_Manager::EndGame();
}

void Comp_PlayBoard::leadOn() {
  auto& game = *GameManager::data;
  auto& stage = *GameManager::scenCombatActuel;
  if (auto mission = GameManager::GetEvoMission(game.continentActu, stage.id)) mission->isLevelPass = true;
  if (stage.tipe != QData_Enum::TipeCombat::Hardcore) game.storyVar = std::max(game.storyVar, stage.storyVar + 1);
  game.dejaplay = true;
  auto goOn = [] {
    GameManager::SavePartie();
    LoadingManager::leave(QData_Enum::ModeGameplay::Combat);
  };
  std::string message = Data_GameVocab::GetTexte("PlayBoard_1");
  if (auto place = message.find("#X"); place != message.npos) message.replace(place, 2, std::to_string(total));
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(UI_WinMessageSystem::Special{
      .title = Data_GameVocab::GetTexte("PlayBoard_0"),
      .message = message,
      .okAction = goOn,
      .okText = Data_GameVocab::GetTexte("Scene_Next"),
      .cancelAction = goOn,
      .executeCancelInClose = true,
  });
}
