// What can strike or be struck: a blade, a fist, a body, a shield, a thing in the air. It owns the boxes below its
// object.
//
// A fighter's blade rests until a movement says when it strikes: "events": [[0.2, "blow.Strike"]] in its animation,
// once for each blow. A track on "blow.BoxCollider.on" lets it strike all that it meets meanwhile.
#pragma once

#include "combat/BoxCollider.h"
#include "core/QData_Enum_Combat.h"

class Comp_Heros;
class Comp_Magic;
class Comp_Warrior;

class QComp_Collision final : public Component {
 public:
  DESCRIBED(QComp_Collision, Component)

  QData_Enum::CollisionType collisionType = QData_Enum::CollisionType::HitBox;
  QData_Enum::CollisionMaterial collisionMaterial = QData_Enum::CollisionMaterial::Chair;  // decides how a hit looks
  QData_Enum::Elemental collisionElement = QData_Enum::Elemental::Aucun;                   // before that of the skill
  QData_Enum::CollisionSide paramMagicSide = QData_Enum::CollisionSide::Hero;              // of a thing in the air
  float damageMultiplier = 1;

  // What it adds to a hit: an effect and a sound (a list of QData_Enum::SoundTipe and a place in it), -1 for none.
  int damageEffect = -1;
  Vec3 damageEffectScale, damageEffectRotation;
  bool damageEffectFlip = false;
  int soundTipe = 0, damageSoundEffect = -1;
  float volume = 1, pitch = 1, playChance = 100;
  float hitStopDuration = 0.01f, hitStopShakeForce = 0.1f;  // how long all stands still, and how the struck one shakes

  Ref<Comp_Heros> compHero;  // whose it is: one of these three
  Ref<Comp_Warrior> compWarrior;
  Ref<Comp_Magic> compMagic;

  // Strikes once, whatever it touches in the next frame.
  void Strike() { ++strikes; }
  // Before each frame's search for hits.
  void ready();
  // Where it has just begun to touch the other one; nothing while it goes on touching.
  std::optional<Vec2> newContact(const QComp_Collision& other);
  // Whether this one of its boxes can touch somebody now.
  bool strikesWith(const BoxCollider& box) const;

  void onCreated() override;
  void onEnabled() override { met.clear(); }

 private:
  std::optional<Vec2> contact(const QComp_Collision& other) const;

  std::vector<Ref<BoxCollider>> boxColliders;
  std::vector<const QComp_Collision*> met;  // whom it touches by now
  int strikes = 0;
  bool striking = false;
};
