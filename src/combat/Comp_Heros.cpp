#include "combat/Comp_Heros.h"

#include "combat/QCombat_Manager_Charge.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat/QCombat_Manager_Waves.h"
#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QStoryboarding_RoleTrigger.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Manager.h"

FIELDS(Comp_Heros, fxDefenseAnimation, fxAttackAnimation, (dizzy, optional), beyond)

using QData_Enum::StatsValName;
using QData_Enum::TipePageDeclencheur;
using QData_Enum::TypeEtatStaticCombat;
using QStoryboarding_RoleTrigger::TriggerEvent;

namespace {

// None outside of a game.
Ptr<Data_Heros> hero() { return GameManager::data ? GameManager::data->heroActuelData : nullptr; }

// By a skill or a treat, for a while.
bool isStronger(const Data_Heros& one) {
  constexpr int force = +StatsValName::Force;
  return one.statsval.has(force) && one.StatsValTotal(force) > one.statsval[force];
}

constexpr Color attackAura{1, 0, 0, 1}, defenseAura{0, 0, 1, 1}, noAura{0, 0, 0, 0};

}  // namespace

void Comp_Heros::InitialiseCharacter(const Ptr<Data_Heros>& data) {
  if (!data) return;
  GameManager::data->heroActuelData = data;
  data->skillEnCours = nullptr;
  breakable(data->superArmorMax, data->superArmorHitRecoveryTime);
  for (auto& skill : data->skillEquipe)
    if (skill) skill->chargedGem = 0;
  IsPersoDead = data->mort;
  QCombat_Manager::herosCollisions.clear();
  takeBody(data->playerCombat);
  if (animChar) QCombat_Manager::AddCollisions(*animChar, QCombat_Manager::herosCollisions);
}

// --- Frames ---

void Comp_Heros::onFrame() {
  if (!isPersoLoad || !hero()) return;
  updateCharacter();
  hero()->Update();
  startGreatAttack();
  grow();
  bool eaten = Puzzle_Manager::CheckGridBonus(QData_Enum::BonusGridType::BoostAttak), guards = hero()->hitCancel() > 0;
  Color aura = eaten || (!guards && isStronger(*hero())) ? attackAura : guards ? defenseAura : noAura;
  OutlineCharacter(aura, aura == noAura ? 0 : 0.005f);
  show(dizzy, IsSuperArmorBroken);
  UpdateCombo();
  UpdateAnimation();
  UpdateShootMagic();
  UpdateSkillList();
  UpdateHP();
}

void Comp_Heros::onLateFrame() {
  if (!isPersoLoad || !hero()) return;
  currentClipInfo = PlayingAnimation();
  if (!currentClipInfo.is("Stance")) return;
  if (QCombat_Manager::outcome == QCombat_Manager::Outcome::Won) PlayAnimation("Cheer");
  IsSkill = false;
  if (etatCombo == 0) {
    ResetCombo();
    currentAnimation = "Stance";
    if (!skillsQueue.empty()) isSkillWaiting = false;
  }
  // Lessons launch skills past the queue: those end here too, or the board would wait for ever.
  if ((isSkillFinish || skillsQueue.empty()) && !isSkillWaiting) {
    ResetSkillList();
    currentAnimation = "Stance";
    if (hero()->skillEnCours && hero()->skillEnCours->id > 0) hero()->skillEnCours = nullptr;
  }
}

void Comp_Heros::UpdateHP() {
  if (IsPersoDead || !hero()->statsval.has(+StatsValName::HP) || hero()->statsval[+StatsValName::HP] >= 1) return;
  IsPersoDead = hero()->mort = true;
  KillPerso();
}

void Comp_Heros::OutlineCharacter(Color color, float) {
  show(fxDefenseAnimation, color == defenseAura);
  show(fxAttackAnimation, color == attackAura);
  // They go where he steps, and grow with him in the Round.
  auto* step = animChar ? animChar->child("step") : nullptr;
  for (auto& aura : {fxDefenseAnimation, fxAttackAnimation})
    if (step && aura) aura->worldPosition(step->worldPosition()), aura->scale(step->pose().scale);
}

// --- The Round ---

int Comp_Heros::GreatAttackCount() const { return hero() ? hero()->comboDispo : 0; }

bool Comp_Heros::LaunchGreatAttack(int count) {
  if (QCombat_Manager::CheckStatisEffect(TypeEtatStaticCombat::NoBurstStart) || IsGreatAttack ||
      MustLaunchGreatAttack > 0)
    return false;
  if (GetCurrentAttackIndex() >= 1) {
    PlayAnimation("Stance");
    ++count;
  }
  SetAllAttackTriggers(false);
  MustLaunchGreatAttack = count;
  return true;
}

// As soon as nothing greater is under way.
void Comp_Heros::startGreatAttack() {
  if (MustLaunchGreatAttack <= 0 || IsGreatAttack) return;
  auto& now = hero()->skillEnCours;
  bool free =
      !now || now->id == hero()->skillAttakID || now->id == hero()->SkillGem4ID || now->id == hero()->SkillGem5ID;
  if (!free && !PlayingAnimation().is("Stance")) return;
  // The blow under way is left first: the next one would be asked of it, and lost.
  bool stands = PlayingAnimation().is("Stance");
  if (!PlayAnimation("Stance") || !stands || QCombat_Manager::combatEnd) return;
  _availableCombos = 0;
  IsGreatAttack = true;
  DeleteSavedAttack();
  ResetTriggerAnim(false);
  SetAllAttackTriggers(false);
  _greatAttackTimer = 2;
  QCombat_Manager::PlayerLaunchGreatAttack();
}

// Larger than life as long as the Round lasts: the movements' layer "Round" says how large.
void Comp_Heros::grow() {
  constexpr float seconds = 0.2f;
  bool now = IsGreatAttack && !QCombat_Manager::combatEnd;
  if (grown == (now ? 1 : 0)) return;
  float step = theClock().delta() / seconds;
  grown = std::clamp(grown + (now ? step : -step), 0.f, 1.f);
  if (animator) animator->set("Round", grown);
  if (_sortingGroup) _sortingGroup->layer = grown > 0 ? "Front" : "";
  show(beyond, grown > 0);
}

// --- Attacks ---

void Comp_Heros::AddComboQueue() {
  int most = std::max(hero()->comboLv, 1);
  if (IsGreatAttack || MustLaunchGreatAttack > 0 || _availableCombos >= most) return;
  _availableCombos = std::clamp(_availableCombos + 1, 0, std::min(most, 3));
}

void Comp_Heros::ClearComboQueue(bool resetAll) {
  QComp_Character::ClearComboQueue(resetAll);
  if (!hero()) return;
  if (hero()->skillEnCours && hero()->skillEnCours->id == hero()->skillAttakID) hero()->skillEnCours = nullptr;
  if (resetAll) hero()->ResetJaugeCombo();
}

bool Comp_Heros::AttackPossible() const { return hero() && !IsPersoDead && !IsPersoHit && !isAttackWaiting; }
bool Comp_Heros::SkillPossible() const { return hero() && !IsPersoDead && !IsGreatAttack && !IsPersoHit; }

void Comp_Heros::LaunchAttack(int attackIndex) {
  if (!AttackPossible()) return;
  auto& attack = hero()->skillAttak;
  int refused = hero()->SkillUsable(attack);
  if (refused == 1) DiveZiz::Log("Pas assez de Gemmes pour cette skill");
  if (refused == 2) DiveZiz::Log("Héros mort ne peut pas lancer skill");
  if (refused) return;
  if (!(hero()->skillEnCours == attack)) {
    hero()->LaunchSkill(DiveZiz::Clone(attack));
    if constexpr (GameManager::useNewSystemCombo) PlayAnimation(attack->animationStateLv[0]);
  }
  if constexpr (!GameManager::useNewSystemCombo) PushComboList({1, static_cast<float>(attackIndex)});
}

// --- Skills ---

void Comp_Heros::LaunchSkill(const Ptr<Data_Skill>& skill) {
  if (skill && SkillPossible()) ApplySkill(skill);
}
void Comp_Heros::LaunchSkill(int slot) {
  if (SkillPossible() && hero()->skillEvo.has(slot)) ApplySkill(hero()->skillEvo[slot]);
}
void Comp_Heros::LaunchSpecialSkill(int tipe) {
  if (SkillPossible() && (tipe == 1 || tipe == 2)) LaunchSkill(tipe == 1 ? hero()->SkillGem4 : hero()->SkillGem5);
}

void Comp_Heros::ApplySkill(const Ptr<Data_Skill>& skill) {
  int refused = hero()->SkillQUsable(skill);
  if (refused == 2) DiveZiz::Log("Héros mort ne peut pas lancer skill");
  if (refused > 1 || QCombat_Manager::CheckStatisEffect(TypeEtatStaticCombat::Player_No_Attack)) return;
  TriggerEvent(TipePageDeclencheur::OnSkillLaunch);
  if (std::erase(idSkillMatch, skill->id)) TriggerEvent(TipePageDeclencheur::OnSkillMatchedLaunch);
  QCombat_Manager::OnHeroLaunchedSkill(skill);
  auto used = DiveZiz::Clone(skill);
  if (!used->animationStateLv.has(used->level)) return;
  SaveCombo();
  hero()->LaunchSkill(used);
  if (auto& stats = QCombat_Manager::statsCombat) {
    if (used->IsUltra())
      ++stats->totalUltraUsed;
    else if (used->id != hero()->skillAttakID && used->id != hero()->SkillGem4ID && used->id != hero()->SkillGem5ID)
      ++stats->totalSkillUsed;
  }
  if (used->skillParade) hero()->SubitSkill(used, 1, false, nullptr, nullptr, false);
  IsSkill = used->intensity != 0;
  PlayAnimation(used->animationStateLv[used->level]);
}

void Comp_Heros::UpdateSkillList() {
  if (QCombat_Manager::outcome == QCombat_Manager::Outcome::Won) return ResetSkillList();
  if (QCombat_Manager::combatEnd || skillsQueue.empty() || isSkillFinish || isSkillWaiting || IsSuperArmorBroken)
    return;
  currentClipInfo = PlayingAnimation();
  // It may cut into plain attacks, not into the Round.
  bool free = !IsGreatAttack && (currentClipInfo.is("Stance") || GetCurrentAttackIndex() >= 1);
  if (!free || QCombat_Manager::terrainIsMoving || QCombat_Manager::CanCreateVague()) return;
  auto skill = skillsQueue.front();
  skillsQueue.erase(skillsQueue.begin());
  LaunchSkill(skill);
  NextIndexSkill();
}

// --- Being hit ---

Vec3 Comp_Heros::SubirSkill(const Ptr<Data_Skill>& skill, float damageMultiplier, bool noDamage, bool superArmor,
                            float superArmorDamageMultiplier, float skillSuperArmorDamages) {
  if (!skill) return {};
  chronoDelayAttack = delayAttack;
  if (skill->skillParade || skill->skillHeal) return {};
  if (hero()->hitCancel() > 0)
    return {static_cast<float>(hero()->SubitSkill(skill, damageMultiplier, false, nullptr, nullptr, noDamage)), -1, 0};
  UpdateTriggerInt(2);
  auto [element, strength] = strongestElement(*skill);
  int damage = hero()->SubitSkill(skill, damageMultiplier * (superArmor ? 0.5f : 1), false, nullptr, nullptr, noDamage);
  float stagger = IsGreatAttack ? 0 : superArmorDamageMultiplier * skillSuperArmorDamages;
  bool broke = DamageSuperArmor(superArmor ? stagger : 0.33f * stagger);
  if (!superArmor || broke) PlayHurt(element);
  return {static_cast<float>(damage), static_cast<float>(element), static_cast<float>(strength)};
}

void Comp_Heros::OnCharacterGotHit(float) {
  TriggerEvent(TipePageDeclencheur::OnPlayerGotHit);
  Puzzle_Manager::ShakePuzzle(0.2f, 0.1f);
}

void Comp_Heros::OnSuperArmorBroken() {
  if (!hero()) return QComp_Character::OnSuperArmorBroken();
  hero()->skillEnCours = nullptr;
  _superArmorRecoveryChrono = _superArmorRecoveryDelay = hero()->superArmorStunRecoveryTime;
}

void Comp_Heros::HealPerso(bool resurrect) {
  if (!hero()) return;
  hero()->SoigneTout(resurrect);
  QCombat_Manager::combatEnd = QCombat_Manager::canShowMenuEnd = false;
  EnableTriggerAttack("AnimOver", true);
}
