// What fighters throw.
#include "combat/Comp_Heros.h"
#include "combat/Comp_Magic.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QComp_ShootMagic.h"
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"

using QData_Enum::ShootMagicTarget;

namespace {

// None when nobody stands there.
std::optional<Vec2> placeOf(const QComp_ShootMagic& from) {
  auto at = [](const Ref<Comp_Waypoint>& place) -> std::optional<Vec2> {
    return place ? std::optional<Vec2>(place->object().worldPosition()) : std::nullopt;
  };
  switch (from.target) {
    case ShootMagicTarget::Hero:
      if (auto& hero = QCombat_Manager::compHero) return hero->object().worldPosition();
      return std::nullopt;
    case ShootMagicTarget::Position0:
    case ShootMagicTarget::Position1:
    case ShootMagicTarget::Position2: {
      int place = +from.target - +ShootMagicTarget::Position0;
      auto found = QCombat_Manager::GetWaypointTarget(place);
      return found && (from.autoTargetWhenTargetVide || found->index == place) ? at(found) : std::nullopt;
    }
    case ShootMagicTarget::EnemyPlusADroite: return at(QCombat_Manager::MostRightOccupiedPoint());
    default: return std::nullopt;
  }
}

// The skill that it carries: the hero's may change before it lands.
Ptr<Data_Skill> skillOf(const QComp_Character& thrower) {
  if (auto* enemy = dynamic_cast<const Comp_Warrior*>(&thrower)) return enemy->dataWarrior->skillEnCours;
  auto& hero = GameManager::data->heroActuelData;
  return hero && hero->skillEnCours ? DiveZiz::Clone(hero->skillEnCours) : nullptr;
}

constexpr float degrees = 57.29578f;

// In the world. Whether a body is mirrored changes nothing.
float turnOf(const Object& hand) { return std::atan2(-hand.matrix().c, hand.matrix().d) * degrees; }

void shoot(QComp_Character& thrower, QComp_ShootMagic& from) {
  Vec2 start = placeOf(from).value_or(from.object().worldPosition()) + Vec2(from.offset);
  auto made = QCombat_Manager::PlayFX(QCombat_Manager::EffectOf(from.prefabAnimFx), start);
  if (!made) return;
  if (from.flip) from.destination.x = -from.destination.x;
  Vec2 grown = from.absoluteScale ? Vec2(from.scaleSortie) : Vec2{1, 1} + Vec2(from.scaleSortie);
  bool mirrored = from.flip && !from.rotateToDestination;  // What points at its goal is turned there already.
  made->scale(made->scale() * grown * Vec2{mirrored ? -1.f : 1, 1});
  Vec2 goal = Vec2(from.destination) + (from.absoluteDestination ? Vec2() : Vec2(thrower.object().worldPosition()));
  made->turn(from.rotateToDestination ? std::atan2(goal.y - start.y, goal.x - start.x) * degrees
                                      : made->turn() + (mirrored ? -1.f : 1) * turnOf(from.object()));
  made->eachInChildren<Comp_Magic>(
      [&](Comp_Magic& one) { one.begin(from.isMagic ? skillOf(thrower) : nullptr, from.isFixed, goal); }, false);
}

}  // namespace

void QComp_Character::UpdateShootMagic() {
  for (auto& one : allShootMagic) {
    if (!one || !one->live()) continue;
    if (one->due()) shoot(*this, *one);
    if (one->canShakeCamera) QCombat_Manager::CameraShake(one->cameraShakeParams.x, one->cameraShakeParams.y);
  }
}
