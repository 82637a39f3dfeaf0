// A hand that throws, or a place where a skill's effect comes up. A movement says when: "events": [[0.25,
// "hand.Shoot"]], or a track on "hand.QComp_ShootMagic.canShoot".
#pragma once

#include "core/QData_Enum_Combat.h"
#include "engine/object/Component.h"
#include "engine/type/Plane.h"

class QComp_ShootMagic final : public Component {
 public:
  DESCRIBED(QComp_ShootMagic, Component)

  int prefabAnimFx = -1;  // what comes out: assets/data/effects.json
  bool isMagic = false;   // it strikes with the skill that is cast; else it only shows
  bool isFixed = false;   // it stays where it is
  // Where it begins: here, or where somebody stands; and a little off.
  QData_Enum::ShootMagicTarget target = QData_Enum::ShootMagicTarget::Aucun;
  bool autoTargetWhenTargetVide = true;  // if nobody stands there, where somebody does
  Vec3 offset;
  // Where it flies to: from the fighter, or in the world.
  Vec3 destination;
  bool absoluteDestination = false, rotateToDestination = false, flip = false;
  Vec3 scaleSortie;
  bool absoluteScale = false;

  bool canShoot = false;
  bool canShakeCamera = false;
  Vec3 cameraShakeParams;  // force, seconds

  void Shoot() { ++asked; }
  // Once for each time that it was asked.
  bool due();
  void onEnabled() override { alreadyShoot = false; }

 private:
  int asked = 0;
  bool couldShoot = false, alreadyShoot = false;
};
