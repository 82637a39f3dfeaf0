#include "combat/QCombat_Manager_Hits.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Magic.h"
#include "combat/Comp_Warrior.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat/QComp_Collision.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"

using QData_Enum::CollisionSide;
using QData_Enum::CollisionType;
using QData_Enum::TypeEtatStaticCombat;

namespace QCombat_Manager {

namespace {

bool strikes(const QComp_Collision& one) {
  return one.collisionType == CollisionType::HitBox || one.collisionType == CollisionType::MagicBox;
}
bool heals(const Ptr<Data_Skill>& skill) { return skill && skill->skillHeal; }

// The skill that strikes; none while the blade only moves.
Ptr<Data_Skill> skillOf(const QComp_Collision& source) {
  if (source.compMagic) return source.compMagic->dataSkill;
  if (source.compWarrior)
    return source.compWarrior->dataWarrior ? source.compWarrior->dataWarrior->skillEnCours : nullptr;
  if (!source.compHero) return nullptr;
  auto& hero = *GameManager::data->heroActuelData;
  if (!hero.skillEnCours && source.compHero->GetCurrentAttackIndex() > 0) hero.LaunchSkill(hero.skillAttak);
  return hero.skillEnCours;
}

// Whether one can do anything to the other: nobody hurts his own side, nor who is out. What is thrown to heal flies
// past all others.
bool concerns(const QComp_Collision& source, const QComp_Collision& target, const Ptr<Data_Skill>& skill) {
  auto side = source.paramMagicSide;
  auto meets = [&](bool own) { return own ? heals(skill) : !source.compMagic || !heals(skill); };
  if (target.compHero) {
    bool own = source.compHero || (source.compMagic && side == CollisionSide::Hero && skill);
    return !target.compHero->IsPersoDead && meets(own);
  }
  if (!target.compWarrior) return false;
  bool own = source.compWarrior || (source.compMagic && side == CollisionSide::Warrior && skill);
  return !target.compWarrior->IsPersoDead && meets(own);
}

void CheckForCollision(QComp_Collision& source, const QComp_Collision& target) {
  Ptr<Data_Skill> skill = skillOf(source);
  if ((!skill && !source.compMagic) || !concerns(source, target, skill)) return;
  auto point = source.newContact(target);
  if (!point) return;
  Ptr<QData_Warrior> hero = GameManager::data->heroActuelData, from, to = hero;
  if (source.compHero) from = hero;
  if (source.compWarrior) from = source.compWarrior->dataWarrior;
  if (target.compWarrior) to = target.compWarrior->dataWarrior;
  collisionsCards.push_back({&source, const_cast<QComp_Collision*>(&target), from, to, skill, *point});
}

// A blow that isn't meant for all strikes only the first enemy that it meets.
void keepNearest(std::size_t from) {
  if (collisionsCards.size() - from < 2) return;
  auto& first = collisionsCards[from];
  if (!first.colTarget->compWarrior || !first.dataSkill || first.dataSkill->reach[1]) return;
  auto place = [](auto& card) { return card.colTarget->compWarrior->object().worldPosition().x; };
  auto nearest = std::min_element(collisionsCards.begin() + from, collisionsCards.end(),
                                  [&](auto& a, auto& b) { return place(a) < place(b); });
  std::swap(first, *nearest);
  collisionsCards.erase(collisionsCards.begin() + from + 1, collisionsCards.end());
}

void UpdateCollisionCards() {
  for (std::size_t i = 0; i < collisionsCards.size(); ++i) {
    QCombat_CollisionCard card = collisionsCards[i];
    guarded("a hit", [&] { TraiterCollisionCard(card); });
  }
  collisionsCards.clear();
}

}  // namespace

void AddCollisions(const Object& body, Collisions& to) {
  body.eachInChildren<QComp_Collision>([&](QComp_Collision& one) { to.push_back(&one); });
}

void UpdateCheckCollision(const Collisions& sources, const Collisions& targets) {
  for (auto& source : sources) {
    if (!source || !source->live() || !strikes(*source)) continue;
    std::size_t first = collisionsCards.size();
    for (auto& target : targets)
      if (target && target->live() && !strikes(*target)) CheckForCollision(*source, *target);
    keepNearest(first);
  }
}

void UpdateCollisions() {
  for (auto* list : {&herosCollisions, &ennemiesCollisions, &herosMagicsCollisions, &ennemiesMagicsCollisions}) {
    std::erase(*list, nullptr);
    for (auto& one : *list) one->ready();
  }
  // What flew is used again, and then joins anew.
  for (auto* list : {&herosMagicsCollisions, &ennemiesMagicsCollisions})
    std::erase_if(*list, [](auto& one) { return !one->live(); });

  struct Pass {
    const Collisions &sources, &targets;
    std::optional<TypeEtatStaticCombat> unless;
  } passes[] = {
      {herosCollisions, ennemiesCollisions, TypeEtatStaticCombat::NoCollision_Player_Enemy_Melee},
      {ennemiesCollisions, herosCollisions, TypeEtatStaticCombat::NoCollision_Enemy_Player_Melee},
      {herosMagicsCollisions, ennemiesCollisions, TypeEtatStaticCombat::NoCollision_Player_Enemy_Magic},
      {ennemiesMagicsCollisions, herosCollisions, TypeEtatStaticCombat::NoCollision_Enemy_Player_Magic},
      {herosMagicsCollisions, herosCollisions, {}},  // what heals reaches its own side
      {ennemiesMagicsCollisions, ennemiesCollisions, {}},
  };
  for (auto& pass : passes)
    if (!pass.unless || !CheckStatisEffect(*pass.unless)) UpdateCheckCollision(pass.sources, pass.targets);
  UpdateCollisionCards();
}

}  // namespace QCombat_Manager
