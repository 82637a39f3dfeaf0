// Who touches whom, and what it does to them. Boxes are tried against boxes once a frame; each new contact is a hit,
// and is settled in the same frame.
#pragma once

#include "combat/QCombat_Manager.h"
#include "core/QData_Enum_Combat.h"

class QComp_Character;
class QComp_Collision;
struct QData_Warrior;

// One hit.
struct QCombat_CollisionCard {
  Ref<QComp_Collision> colSource, colTarget;  // strikes, is struck
  Ptr<QData_Warrior> dataSource, dataTarget;  // no source for a thing in the air
  Ptr<Data_Skill> dataSkill;
  Vec2 contactPoint;
};

namespace QCombat_Manager {

using Collisions = std::vector<Ref<QComp_Collision>>;
inline auto& herosCollisions = perFight<Collisions>();
inline auto& ennemiesCollisions = perFight<Collisions>();
inline auto& herosMagicsCollisions = perFight<Collisions>();
inline auto& ennemiesMagicsCollisions = perFight<Collisions>();
inline auto& collisionsCards = perFight<std::vector<QCombat_CollisionCard>>();  // of this frame

// All that strikes and is struck below a body.
void AddCollisions(const Object& body, Collisions& to);
void UpdateCheckCollision(const Collisions& sources, const Collisions& targets);
// All six passes, and what comes of them.
void UpdateCollisions();
void TraiterCollisionCard(const QCombat_CollisionCard& card);

// Fire tints, ice freezes, lightning makes stutter; a weaker one waits for its turn in vain.
void ElementalEffect(QComp_Character& receiver, int element, float seconds);

}  // namespace QCombat_Manager
