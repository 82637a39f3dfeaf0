// What one hit does: damage, armour, effects, numbers, counters.
#include "combat/Comp_Heros.h"
#include "combat/Comp_Magic.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat/QComp_Collision.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "core/records/QAsset_CollisionMatrice.h"
#include "engine/Numbers.h"
#include "engine/anim/Tween.h"

using QData_Enum::Elemental;
using QData_Enum::TypeEtatStaticCombat;

namespace QCombat_Manager {

namespace {

// What is the same for both sides.
struct Hit {
  const QCombat_CollisionCard& card;
  QComp_Collision &source, &target;
  const Data_Skill& skill;
  QComp_Character& struck;
  bool parade = false, superArmor = false;
  bool brokenBefore = false;
  int damage = 0, element = -1;
  float strength = 0;

  // The Round's blows look larger than others.
  float size() const { return source.compHero && source.compHero->IsGreatAttack ? 1.35f : 1; }
  bool broken() const { return struck.IsSuperArmorBroken; }
  bool breaks() const { return !brokenBefore && broken(); }
  HitType type() const {
    return breaks()               ? HitType::Break
           : broken()             ? HitType::Stunned
           : superArmor || parade ? HitType::Armoured
                                  : HitType::Normal;
  }
};

// The body shows that it guards.
void guard(Hit& hit, float from) {
  if (!hit.superArmor && hit.parade) hit.struck.PlayAnimation(hit.card.dataTarget->HitBlockState, from);
}

void take(Hit& hit, Vec3 taken) {
  hit.damage = toInt(taken.x);
  hit.strength = taken.z;
  int own = +hit.source.collisionElement;
  hit.element = own > 0 ? own : taken.y >= 1 ? toInt(taken.y) : -1;
}

// Looks and sounds; gives how the number looks. A blow of twice the strength is seen well, but hides nobody.
const QCombatCollisionImpactParams* show(const Hit& hit) {
  Impact how{hit.card.dataTarget->hitCancel() > 0, hit.superArmor, hit.breaks()};
  int struck = +hit.target.collisionMaterial;
  auto* impact = hit.element > 0 ? GetMagicCollisionVfx(hit.element, struck, how)
                                 : GetCollisionVfx(+hit.source.collisionMaterial, struck, how);
  if (impact && !hit.skill.skillHeal && !how.isDefense)
    PlayFX(impact->Vfx, hit.card.contactPoint, std::cbrt(hit.source.damageMultiplier) * hit.size());
  PlayFX(hit.card, impact, hit.superArmor || hit.parade || hit.breaks());
  return impact;
}

void shakeCamera(const Hit& hit, float whenBroken) {
  if (hit.broken())
    CameraShake(whenBroken, 0.5f);
  else
    CameraShake(hit.skill);
}

const QCombatCollisionImpactParams* strikeHero(Hit& hit, Comp_Heros& hero) {
  hit.superArmor = (hero.IsSkill || hero.IsGreatAttack) && !hit.broken();
  guard(hit, 0.7f);
  hit.brokenBefore = hit.broken();
  auto& striker = hit.source.compWarrior;
  float weight = striker && striker->dataWarrior ? static_cast<float>(std::max(striker->dataWarrior->level + 1, 1)) : 0;
  take(hit, hero.SubirSkill(hit.card.dataSkill, hit.source.damageMultiplier * (hit.brokenBefore ? 1.25f : 1),
                            CheckStatisEffect(TypeEtatStaticCombat::Player_immortel), hit.superArmor, weight,
                            std::max(hit.skill.StaggerBarDamageValue(), 1.f)));
  auto* impact = show(hit);
  statsCombat->totalDegatRecu += hit.damage;
  ElementalEffect(hero, hit.element, hit.strength * 0.01f);
  shakeCamera(hit, 0.35f);
  if (!hit.superArmor && hit.damage > 0) hero.ClearComboQueue(false);
  hero.OnCharacterGotHit(static_cast<float>(hit.damage));
  if (striker) striker->SetSortingGroupPosition(5);
  return impact;
}

bool isImmortal(const Comp_Warrior& enemy) {
  if (CheckStatisEffect(TypeEtatStaticCombat::Enemies_Immortel)) return true;
  constexpr TypeEtatStaticCombat byPlace[] = {TypeEtatStaticCombat::Enemy_Pos1_Immortel,
                                              TypeEtatStaticCombat::Enemy_Pos2_Immortel,
                                              TypeEtatStaticCombat::Enemy_Pos3_Immortel};
  int place = enemy.currentWaypoint ? enemy.currentWaypoint->index : -1;
  return place >= 0 && place < 3 && CheckStatisEffect(byPlace[place]);
}

void countCombo() {
  ++hitComboNumber;
  chronoHitCombo = delayHitCombo;
  for (int* record : {&statsCombat->hitComboMax, &GameManager::data->dataProgressionJoueur->summary->max_hit_combo})
    *record = std::max(*record, hitComboNumber);
}

const QCombatCollisionImpactParams* strikeEnemy(Hit& hit, Comp_Warrior& enemy) {
  auto& hero = *GameManager::data->heroActuelData;
  hit.superArmor = !hit.broken() && enemy.etatCombo == 1;
  guard(hit, 0);
  hit.brokenBefore = hit.broken();
  float weight = static_cast<float>(std::max(hero.levelUnlock + hero.level + 1, 1));  // Late heroes join strong.
  float stagger = std::max(hit.skill.StaggerBarDamageValue(), 1.f);
  if (hit.skill.id == hero.skillAttakID && compHero->IsGreatAttack) stagger *= 2;
  take(hit, enemy.SubirSkill(hit.card.dataSkill, hit.source.damageMultiplier * (hit.brokenBefore ? 1.5f : 1), true,
                             isImmortal(enemy), hit.superArmor, weight, stagger));
  auto* impact = show(hit);
  enemy.OnCharacterGotHit(static_cast<float>(hit.damage));
  ElementalEffect(enemy, hit.element, hit.strength * 0.01f);
  GameManager::ScoreGet(hit.damage);
  countCombo();
  shakeCamera(hit, 0.25f);
  if (hit.source.compHero) hit.source.compHero->SetSortingGroupPosition(5);
  return impact;
}

}  // namespace

void TraiterCollisionCard(const QCombat_CollisionCard& card) {
  if (!card.colSource || !card.colTarget || !card.dataSkill || !card.dataTarget || !statsCombat) return;
  QComp_Collision &source = *card.colSource, &target = *card.colTarget;
  Comp_Heros* hero = target.compHero.get();
  Comp_Warrior* enemy = hero ? nullptr : target.compWarrior.get();
  if (!hero && !enemy) return;
  Hit hit{card, source, target, *card.dataSkill, hero ? static_cast<QComp_Character&>(*hero) : *enemy};

  if (card.dataTarget->hitCancel() >= 1 && !hit.skill.skillHeal) {
    hit.parade = true;
    if (auto* impact = GetCollisionVfx(+source.collisionMaterial, +target.collisionMaterial, {.isDefense = true}))
      PlayFX(impact->Vfx, card.contactPoint);
  } else if (source.compMagic && hit.skill.avecHitLimite) {
    if (source.compMagic->inDestroy) return;
    if (--source.compMagic->hitLimit <= 0) {
      source.compMagic->UpdateTriggerInt(2);
      source.compMagic->DestroyMagic(0);
    }
  }

  auto* impact = hero ? strikeHero(hit, *hero) : strikeEnemy(hit, *enemy);
  Ref<QComp_Character> attacker = enemy ? Ref<QComp_Character>(compHero) : Ref<QComp_Character>(source.compWarrior);
  if (hero && source.compMagic) attacker = source.compMagic;
  HitStop(attacker, hit.struck, source.hitStopDuration, source.hitStopShakeForce, hit.superArmor || hit.breaks(),
          hit.parade);
  hit.struck.SetSortingGroupPosition(hit.struck.DefaultCharacterSortingOrder());
  if (hit.skill.skillHeal) return;
  PlayDamageFX(impact, enemy ? enemy->NumberPlace(card.contactPoint, hit.type() == HitType::Break) : card.contactPoint,
               hit.type(), hit.damage, hit.size());
}

void ElementalEffect(QComp_Character& receiver, int element, float seconds) {
  int rank = element == +Elemental::Feu ? 1 : element == +Elemental::Foudre ? 2 : element == +Elemental::Glace ? 3 : 0;
  if (!rank || !receiver.animator || receiver.ElementalAlterationPriority >= rank) return;
  receiver.ElementalAlterationPriority = rank;
  auto step = [&receiver, rank](float share) {
    switch (rank) {
      case 1: receiver.ElementalTint = {4.98f, 1.24f, 1.53f, 1}; break;
      case 2: {
        SetAnimatorTimeScale(receiver.animator, share <= 0.75f ? 0 : CombatTimeScale);
        float light = 1 - std::abs(std::sin(share * 62.831853f));
        receiver.ElementalTint = {3 * light, 3 * light, 1.8f * light, light};
        break;
      }
      case 3:
        SetAnimatorTimeScale(receiver.animator, 0);
        receiver.ElementalTint = {2.49f, 7.23f, 9.97f, 1};
        break;
    }
  };
  tween(receiver, 0, 1, rank == 2 ? seconds / 2 : seconds, step).then([&receiver, rank] {
    receiver.ElementalTint = QComp_Character::noTint;
    if (rank > 1) SetAnimatorTimeScale(receiver.animator, CombatTimeScale);
    if (receiver.ElementalAlterationPriority == rank) receiver.ElementalAlterationPriority = -1;
  });
}

}  // namespace QCombat_Manager
