#include "core/DiveZiz_Number.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "engine/Numbers.h"
#include "engine/Random.h"

using QData_Enum::StatsValName;

namespace {

// A percentage of a stat: the product in whole numbers, the division not.
float share(int percent, int of) { return static_cast<float>(percent * of) / 100; }

}  // namespace

float QData_Warrior::DegatQPhysique(const Ptr<QData_Skill>& skill) const {
  constexpr int force = +StatsValName::Force, defense = +StatsValName::Defense;
  if (!skill || !statsval.has(defense) || !skill->statsval.has(defense) || !skill->statsOwner.has(force)) return 0;
  float damage = share(skill->statsval[force], skill->statsOwner[force]);
  if (!skill->skillHeal) damage -= share(skill->statsval[defense], StatsValTotal(defense));
  return std::max(damage, 0.f);
}

int QData_Warrior::SubitQSkill(const Ptr<QData_Skill>& skill, float multiAnim, bool clampToOne, bool immortalis) {
  int& health = statsval[+StatsValName::HP];
  bool heals = skill && skill->skillHeal, guards = skill && skill->skillParade;
  float damage = DegatQPhysique(skill);
  if (typeid(*this) == typeid(Data_Heros))
    damage *= degatMultiplyerHeros;
  else if (typeid(*this) == typeid(Data_Warrior))
    damage *= degatMultiplyerEnnemi;
  damage *= multiAnim;
  if (heals) health += toInt(std::abs(damage));

  float atLeast = damage;
  if (!heals && !guards) {
    float luck = theRandom().real(0, 8);
    damage += damage * (DiveZiz::Probabilite(50) ? -luck : luck) / 100;
    if (hitCancelDiviseur > 0 && hitCancel() > 0) {
      damage /= hitCancelDiviseur;
      if (hitCancel_bouffe >= 1)
        --hitCancel_bouffe;
      else
        hitCancel_skill = std::max(0, hitCancel_skill - 1);
    }
    atLeast = std::max(damage, 5.f);
    if (!immortalis) health -= toInt(clampToOne ? atLeast : damage);
    if (health < 1 && CannotDieFunc) {
      health = 0;  // so that bread brings all it is worth, however hard the blow
      if (CannotDieFunc() && health < 1) health = 1;
    }
  }
  if (health < 1) mort = true;
  StatsLimit();
  return toInt(clampToOne && !heals ? atLeast : damage);
}

int QData_Warrior::SubitSkill(const Ptr<Data_Skill>& skill, float multiAnim, bool clampToOne,
                              const std::function<void(float, float)>& pauseAtbEffect,
                              const std::function<void(float)>& resetAtbEffect, bool immortalis) {
  int damage = SubitQSkill(skill, multiAnim, clampToOne, immortalis);
  if (!skill) return damage;
  bool isHero = typeid(*this) == typeid(Data_Heros), isEnemy = typeid(*this) == typeid(Data_Warrior);

  if (skill->atbCiblePause && DiveZiz::Probabilite(skill->atbCiblePauseProba)) {
    if (isHero)
      atbPauseChrono += skill->atbCiblePauseDuree;
    else if (isEnemy && skillEnCours) {
      skillEnCours->atbPauseChrono += skill->atbCiblePauseDuree;
      if (pauseAtbEffect) pauseAtbEffect(static_cast<float>(damage), skill->atbCiblePauseDuree);
    }
  }
  if (skill->atbCibleReset && DiveZiz::Probabilite(skill->atbCibleResetProba)) {
    if (isHero)
      atbPauseChrono = 0;
    else if (isEnemy && skillEnCours) {
      skillEnCours->atbValue = 0;
      if (resetAtbEffect) resetAtbEffect(static_cast<float>(damage));
    }
  }
  if (!skill->skillParade) return damage;
  if (skill->hitCancelPerLv.has(skill->level)) hitCancel_skill = skill->hitCancelPerLv[skill->level];
  return hitCancel_skill;
}

void QData_Warrior::HitCancel_Remove(int value) {
  if (hitCancel_bouffe > 0) {
    int eaten = hitCancel_bouffe;
    hitCancel_bouffe = std::max(0, eaten - value);
    value -= eaten;
    if (value < 1) return;
  }
  hitCancel_skill = std::max(0, hitCancel_skill - value);
}
