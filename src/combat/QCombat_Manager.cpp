#include "combat/QCombat_Manager.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/QCombat_Manager_Charge.h"
#include "combat/QCombat_Manager_End.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_Waves.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QStoryboarding_RoleTrigger.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "engine/anim/Tween.h"
#include "puzzle/Puzzle_Manager.h"
#include "puzzle/Puzzle_MatchCard.h"
#include "services/QAnalytic_Manager.h"

using QData_Enum::TipePageDeclencheur;
using QStoryboarding_RoleTrigger::TriggerEvent;

namespace QCombat_Manager {

namespace {

std::vector<Ref<Animator>> _combatAnimators;

const Data_Heros& hero() { return *GameManager::data->heroActuelData; }

// The Round, or a solo.
bool greatMoment() { return compHero->IsGreatAttack || (hero().skillEnCours && hero().skillEnCours->IsUltra()); }

void moveOn() {
  if (CanCreateVague() && !terrainIsMoving && terrainBg && !compHero->IsPersoDead) {
    if (!triggerEndWaveButNoNewWave) {
      triggerEndWaveButNoNewWave = true;  // once, however long the hero takes to get ready
      TriggerEvent(TipePageDeclencheur::OnEndWave);
    }
    terrainIsMoving = StartTravelling();
  } else if (!terrainIsMoving) {
    KeepTerrainInBounds();
  }
}

void UpdateChrono(float delta) {
  if (!combatEnd && !greatMoment() && Puzzle_Manager::AllowInputs && (timeSessionChrono += delta) >= 1) {
    timeSessionChrono = 0;
    ++timeSession;
    ++timeSinceStartSession;
  }
  QAnalytic_Manager::EventDureeCombat(timeSession);
}

void UpdateDelaiComboMax(float delta) {
  if (chronoHitCombo > 0 && (chronoHitCombo -= delta) <= 0) hitComboNumber = 0;
}

// Who has won? The hero counts first.
void judge() {
  if (combatEnd) return;
  bool lost = hero().mort, won = !lost && statsCombat->totalEnnemiVaincus >= listeDataWarrior.size();
  if (!lost && !won) return;
  auto& game = *GameManager::data;
  auto& summary = *game.dataProgressionJoueur->summary;
  ++(lost ? summary.nbre_parties_perdues : summary.nbre_parties_win);
  if (auto& mission = GameManager::missionActuelle) ++(lost ? mission->nb_lost : mission->nb_win);
  if (game.heroActuelData) {
    auto& record = *game.dataProgressionJoueur->of(*game.heroActuelData)->data;
    ++(lost ? record.nbre_perdu : record.nbre_win);
  }
  if (won) TriggerEvent(TipePageDeclencheur::OnEndWave);
  EndGame();
}

// Great moments leave the land behind.
void fadeDecor() {
  bool now = !compHero->IsPersoDead && greatMoment();
  if (now == std::exchange(decorIsFaded, now) || !terrainBg) return;
  cancelTweens(*terrainBg);
  compSystem->SetCouloirDeVitesse(now, 0.5f);
  tween(*terrainBg, now ? 1 : 0, now ? 0 : 1, 1, AlphaDecor);
}

}  // namespace

void Update(float delta) {
  if (!gameStart || !compHero || !GameManager::data->heroActuelData) return;
  if (auto card = Puzzle_Manager::PuzzleMatchCard) TraiterPuzzleCard(*card);
  moveOn();
  UpdateCollisions();
  UpdateChrono(delta);
  UpdateDelaiComboMax(delta);
  // A star stays the player's, also if his phone dies in this fight.
  if (GameManager::missionActuelle && GameManager::missionActuelle->EvalAllObjectives(false)) GameManager::SavePartie();
  judge();
  std::erase(_combatAnimators, nullptr);
  fadeDecor();
}

// --- Time ---

void SetCombatTimeScale(float timeScale) {
  for (auto& one : _combatAnimators) SetAnimatorTimeScale(one, timeScale);
  CombatTimeScale = timeScale;
}

void SetAnimatorTimeScale(const Ref<Animator>& one, float timeScale) {
  if (one) one->set("Speed", timeScale);
}

void AddAnimator(const Object& body) {
  body.eachInChildren<Animator>([](Animator& one) {
    _combatAnimators.push_back(&one);
    SetAnimatorTimeScale(&one, CombatTimeScale);
  });
}

}  // namespace QCombat_Manager
