#include "combat/QCombat_Manager_Charge.h"

#include <limits>

#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "core/GameManager.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QStoryboarding_RoleTrigger.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/sound/Mixer.h"
#include "puzzle/Puzzle_Manager.h"
#include "puzzle/Puzzle_MatchCard.h"
#include "services/QAnalytic_Manager.h"

using QData_Enum::TipePageDeclencheur;
using QData_Enum::TypeEtatStaticPuzzle;
using QStoryboarding_RoleTrigger::TriggerEvent;

namespace QCombat_Manager {

void TraiterPuzzleCard(Puzzle_MatchCard& card) {
  if (card.TotalGem() < 1) return;
  // What breaks while the hero can't use it adds up.
  if (combatEnd || compHero->IsPersoDead || compHero->IsSuperArmorBroken ||
      CheckStatisEffect(TypeEtatStaticCombat::Max_OnlyToAttack))
    return;
  auto& hero = *GameManager::data->heroActuelData;
  if (hero.skillEquipe.has(3))
    for (int i = 0; i < card.solos; ++i) compHero->PushSkillsList(hero.skillEquipe[3], true);
  for (int i = 0; i < card.totalG5; ++i) compHero->PushSkillsList(hero.SkillGem5, false);
  for (int i = 0; i < card.totalG4; ++i) compHero->PushSkillsList(hero.SkillGem4, false);
  for (auto& skill : card.skillsList) compHero->PushSkillsList(skill, true);
  if (statsCombat) {
    statsCombat->totalGem4 += card.totalG4;
    statsCombat->totalGem5 += card.totalG5;
    statsCombat->totalGemBreak += card.TotalGem();
    for (std::size_t color = 0; color < card.gemCardColor.size(); ++color)
      statsCombat->totalGemColorBreak[color] += card.gemCardColor[color];
  }
  Puzzle_Manager::OnGemBroken(card.TotalGem());
  ChargeSkillHero(card);
  card.ResetGemCard();
}

namespace {

// 1: more gems are needed, 2: it was full.
int charge(const Ptr<Data_Skill>& skill, int gems) {
  if (Puzzle_Manager::CheckStatisEffect(TypeEtatStaticPuzzle::No_Skill_Refill)) return 0;
  int result = skill->ChargeSkillGem(gems);
  if (result != 2) return result;
  Vec3 place = Puzzle_Manager::CreateBlason(skill);
  if (place.x != -std::numeric_limits<float>::infinity()) {
    OnSkillAppearsOnGrid(skill, place);
    skill->chargedGem = 0;
  }
  return result;
}

void tellOfNewAttack(const Data_Heros& hero) {
  int count = compHero->GreatAttackCount();
  bool full = count >= hero.comboLv;
  std::string message = Data_GameVocab::GetTexte(full ? "ingamecontent_9" : "ingamecontent_8");
  if (auto place = message.find('#'); place != message.npos && !full) message.replace(place, 1, std::to_string(count));
  ShowMsgPuzzle(message, 50, false);
  if (full) theMixer().playOnce(Clip("fight/gauge"));
  if (compSystem->animatorAttack) compSystem->animatorAttack->play("NewLightDispo", 0);
}

}  // namespace

void ChargeSkillHero(const Puzzle_MatchCard& card) {
  if (!compSystem || !compHero) return;
  auto& hero = *GameManager::data->heroActuelData;
  int total = card.TotalGem(), result = 0;
  for (auto& skill : hero.skillEquipe) {
    if (!skill || skill->level < 1) continue;
    bool colored = skill->chargeGemColor >= 1 && skill->chargeGemColor < static_cast<int>(card.gemCardColor.size());
    result = charge(skill, skill->IsUltra() ? total : colored ? card.gemCardColor[skill->chargeGemColor] : 0);
  }
  if (!Puzzle_Manager::CheckStatisEffect(TypeEtatStaticPuzzle::No_Burst_Refill)) result = hero.ChargeCombo(total);
  OnPuzzleMatchedCard(total);
  if (result < 0 || Puzzle_Manager::CheckStatisEffect(TypeEtatStaticPuzzle::No_PlayerAtkPlus)) return;

  if (result > 0) {
    if (result == 2) TriggerEvent(TipePageDeclencheur::OnBurstReady);
    tellOfNewAttack(hero);
    Puzzle_Manager::OnAttackJaugeUp(1);
  }
  TriggerEvent(TipePageDeclencheur::OnGetNewAttack);
  compHero->AddComboQueue();
  if (result > 0) TriggerEvent(TipePageDeclencheur::OnGetNewGreatAttack);
}

void OnHeroLaunchedSkill(const Ptr<Data_Skill>& skill) {
  if (!skill) return;
  // What players find out by themselves after the first lessons.
  if (skill->skillParade) QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::TutoCombat2_2_GemmesDefenses, false);
  if (!skill->IsUltra()) return;
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::TutoCombat2_5_GemsSkillsUltra, false);
  if (!compSystem) return;
  std::string state = skill->ultraAnimationStateLv.has(skill->level) ? skill->ultraAnimationStateLv[skill->level] : "";
  // Nobody is left to hear a solo whose last foe fell before it.
  auto cancelled = [] { return combatEnd || !compHero || compHero->IsDying() || compHero->IsSuperArmorBroken; };
  compSystem->ShowUltraVFX(skill->ultraVfxAnimator, state, 0, 1.5f, cancelled);
}

void PlayerLaunchGreatAttack() {
  TriggerEvent(TipePageDeclencheur::OnEnterBurstMode);
  OnPlayerLaunchedGreatAttack(0);
}

void ConvertToCombo(int currentComboIndex) {
  canHeroAttack = false;
  comboLaunch = true;
  if (!compHero) return;
  auto held = [] { return CheckStatisEffect(TypeEtatStaticCombat::Player_No_Attack); };
  if constexpr (GameManager::useNewSystemCombo) {
    if (held()) return;
    compHero->LaunchAttack(0);
  } else {
    compHero->comboList.clear();
    for (int i = 0; i < currentComboIndex; ++i) compHero->LaunchAttack(0);
    for (int i = 0; i < GameManager::data->heroActuelData->comboDispo; ++i) {
      if (held()) return;
      compHero->LaunchAttack(currentComboIndex + i + 1);
    }
  }
  compHero->isSkillWaiting = true;
}

bool CanHeroAttack() { return GameManager::data->heroActuelData->comboDispo > 2; }

bool AllWarriorAttack() {
  constexpr bool activePhase = false;  // Enemies answer when their turns are over, not in a phase of their own.
  auto done = [](auto& one) { return one && one->alreadyAttack; };
  return activePhase ? std::all_of(compWarrios.begin(), compWarrios.end(), done) : compWarrios.empty();
}

void ShowMsgPuzzle(const std::string& message, float size, bool max) {
  attackMax = max;
  if (compSystem && compSystem->ptTextAttack)
    compSystem->PlayPuzzleFX(compSystem->ptTextAttack->worldPosition(), message, size);
}

}  // namespace QCombat_Manager
