#include "combat/QComp_ShootMagic.h"

#include "engine/object/Call.h"

FIELDS(QComp_ShootMagic, prefabAnimFx, isMagic, isFixed, target, autoTargetWhenTargetVide, offset, destination,
       absoluteDestination, rotateToDestination, flip, scaleSortie, absoluteScale, canShoot, canShakeCamera,
       cameraShakeParams)
ACTIONS(QComp_ShootMagic, Shoot)

bool QComp_ShootMagic::due() {
  if (!live()) return false;
  bool now = canShoot && !(std::exchange(couldShoot, canShoot) && alreadyShoot);
  couldShoot = canShoot;
  if (asked > 0) --asked, now = true;
  alreadyShoot |= now;
  return now;
}
