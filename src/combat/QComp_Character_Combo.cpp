// The plain attack is a row of up to twelve movements. Each flag "Attack3" asks the body for the third one, "Return"
// lets it go back to rest after the present one, or holds it there.
#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat/QCombat_Manager_Waves.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QStoryboarding_RoleTrigger.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"

using QData_Enum::TipePageDeclencheur;
using QData_Enum::TypeEtatStaticCombat;

namespace {

// The two digits in its name.
int attackOf(std::string_view state) {
  return state.starts_with("Atck_") && state.size() >= 7 ? (state[5] - '0') * 10 + state[6] - '0' : -1;
}

std::string flagOf(int attack) { return "Attack" + std::to_string(attack); }

// The plain attack becomes what the hero does, unless it is that already.
void beginAttack(Data_Heros& hero) {
  if (!hero.skillEnCours || hero.skillEnCours->id != hero.skillAttakID) hero.LaunchSkill(hero.skillAttak);
}

// Whether a blow would meet somebody.
bool someoneInFront() {
  auto& scene = QCombat_Manager::compSystem;
  return !scene || !scene->firstWaypoint || scene->firstWaypoint->occupied();
}

}  // namespace

int QComp_Character::GetCurrentAttackIndex() const { return attackOf(currentClipInfo.name); }

bool QComp_Character::GetAttackTriggerAt(int index) const {
  return index >= 1 && index <= mostAttacks && animator && animator->value(flagOf(index)) > 0;
}

void QComp_Character::SetAllAttackTriggers(bool value) {
  for (int attack = 1; attack <= mostAttacks; ++attack) EnableTriggerAttack(flagOf(attack), value);
}

bool QComp_Character::SetAttackFromIndex(int index, bool reset) {
  bool ready = index == 1 ? currentClipInfo.is("Stance") : index > 1 && GetCurrentAttackIndex() == index - 1;
  bool asked = ready && index <= mostAttacks && !GetAttackTriggerAt(index);
  if (asked) {
    if (reset) ResetCombo();
    EnableTriggerAttack(flagOf(index), true);
  }
  EnableTriggerAttack("Return", true);
  return asked;
}

void QComp_Character::ResetCombo() {
  comboList.clear();
  indexCombo = etatCombo = 0;
  SetAllAttackTriggers(false);
  chronoDelayAttack = delayAttack;
}

void QComp_Character::ClearComboQueue(bool) {
  _availableCombos = etatCombo = 0;
  DeleteSavedAttack();
}

void QComp_Character::UpdateCombo() {
  auto& hero = *GameManager::data->heroActuelData;
  const int longest = std::max(hero.comboLv, 1);
  bool over = QCombat_Manager::combatEnd;
  if (over || QCombat_Manager::CheckStatisEffect(TypeEtatStaticCombat::Player_No_Attack)) {
    ClearComboQueue(QCombat_Manager::outcome == QCombat_Manager::Outcome::Won);  // Who is woken up has his Round still.
    if (over) MustLaunchGreatAttack = 0;
    return;
  }
  if (IsSuperArmorBroken) {
    ClearComboQueue(true);
    MustLaunchGreatAttack = 0;
    IsGreatAttack = false;
    return;
  }
  int attack = GetCurrentAttackIndex();
  if (QCombat_Manager::terrainIsMoving || QCombat_Manager::CanCreateVague()) {
    EnableTriggerAttack("Return", true);
    if (attack >= 1) SaveCombo();
    return;
  }
  if (IsGreatAttack) {
    _availableCombos = MustLaunchGreatAttack;
    _greatAttackTimer -= theClock().delta();
    float patience = MustLaunchGreatAttack > 0 ? 2 : 0;  // A row that begins anew has blows left.
    if (attack < 1 && _greatAttackTimer <= -patience) {
      QStoryboarding_RoleTrigger::TriggerEvent(TipePageDeclencheur::OnExitBurstMode);
      IsGreatAttack = false;
      _greatAttackTimer = 0;
      return;
    }
  } else if (attack >= std::min(longest, 3)) {
    EnableTriggerAttack("Return", true);
    SetAllAttackTriggers(false);
    return;
  }
  if (RestoreLastAttack()) attack = std::exchange(last_attack_made_index, -1);
  if (attack >= 1) beginAttack(hero);
  if (_availableCombos <= 0) return;

  currentClipInfo = PlayingAnimation();
  if (!someoneInFront()) return EnableTriggerAttack("Return", false);
  int next = attack >= 1 ? remainder(attack, longest) + 1 : 1;
  if (SetAttackFromIndex(next, true)) {
    etatCombo = 1;
    _availableCombos = std::max(0, _availableCombos - 1);
    if (IsGreatAttack) _availableCombos = MustLaunchGreatAttack = std::max(0, MustLaunchGreatAttack - 1);
    if (!_availableCombos) {
      etatCombo = 0;
      ClearComboQueue(IsGreatAttack);
      if (IsGreatAttack) QStoryboarding_RoleTrigger::TriggerEvent(TipePageDeclencheur::OnExitBurstMode);
    }
  }
  EnableTriggerAttack("Return", true);
}

// --- An attack that was interrupted ---

void QComp_Character::SaveCombo() {
  int attack = GetCurrentAttackIndex();
  if (attack < 1) return;
  last_attack_made_index = attack;
  last_attack_made = currentClipInfo.name.substr(0, 7);
  if (IsGreatAttack) _greatAttackTimer = 2;
}

bool QComp_Character::RestoreLastAttack() {
  // It would be lost on the air.
  if (last_attack_made.empty() || !PlayingAnimation().is("Stance") || !someoneInFront()) return false;
  beginAttack(*GameManager::data->heroActuelData);
  PlayAnimation(last_attack_made);
  last_attack_made.clear();
  return true;
}

void QComp_Character::DeleteSavedAttack() {
  last_attack_made_index = -1;
  last_attack_made.clear();
}

// --- Attacks that code asks for one by one ---

void QComp_Character::PushComboList(Vec2 step) {
  if (step.x == 1) {
    if (step.y > mostAttacks) return;
    step = {step.y, 0};
  }
  etatCombo = 1;
  comboList.push_back(step);
}

void QComp_Character::NextIndexCombo() {
  ++indexCombo;
  if (_availableCombos < 1) indexCombo = etatCombo = 0;
}

void QComp_Character::ContinueCombo() {
  if (comboList.size() <= 2) ResetCombo();
  PlayAnimation(nextComboState);
}
