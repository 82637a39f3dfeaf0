#include "combat/QComp_Collision.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Magic.h"
#include "combat/Comp_Warrior.h"
#include "engine/object/Call.h"

FIELDS(QComp_Collision, collisionType, collisionMaterial, collisionElement, paramMagicSide, damageMultiplier,
       damageEffect, damageEffectScale, damageEffectRotation, damageEffectFlip, soundTipe, damageSoundEffect, volume,
       pitch, playChance, hitStopDuration, hitStopShakeForce)
ACTIONS(QComp_Collision, Strike)

using QData_Enum::CollisionType;

void QComp_Collision::onCreated() {
  object().eachInChildren<BoxCollider>([&](BoxCollider& box) { boxColliders.push_back(&box); });
  if (collisionType == CollisionType::HitBox)
    for (auto& box : boxColliders) box->enabled(false);
  compMagic = object().inParents<Comp_Magic>();
  if (compMagic) return;
  compHero = object().inParents<Comp_Heros>();
  compWarrior = object().inParents<Comp_Warrior>();
}

// Two blows that fell into one frame come one after the other.
void QComp_Collision::ready() {
  if (std::exchange(striking, false) || strikes <= 0) return;
  --strikes;
  striking = true;
  met.clear();
}

bool QComp_Collision::strikesWith(const BoxCollider& box) const {
  return box.live() || (striking && box.object().activeInTree());
}

std::optional<Vec2> QComp_Collision::contact(const QComp_Collision& other) const {
  for (auto& mine : boxColliders) {
    if (!mine || !strikesWith(*mine)) continue;
    for (auto& theirs : other.boxColliders) {
      if (!theirs || !theirs->live() || !mine->IsColliding(*theirs)) continue;
      auto nearest = [](const Box& box, Vec2 to) {
        return Vec2{std::clamp(to.x, box.min.x, box.max.x), std::clamp(to.y, box.min.y, box.max.y)};
      };
      Box one = mine->bounds(), two = theirs->bounds();
      return (nearest(one, two.centre()) + nearest(two, one.centre())) * 0.5f;
    }
  }
  return std::nullopt;
}

std::optional<Vec2> QComp_Collision::newContact(const QComp_Collision& other) {
  auto point = contact(other);
  auto known = std::find(met.begin(), met.end(), &other);
  if (point && known != met.end()) return std::nullopt;
  if (point)
    met.push_back(&other);
  else if (known != met.end())
    met.erase(known);
  return point;
}
