#include "shell/UI_Comp_LoadingWheel.h"

#include "engine/Clock.h"

FIELDS(UI_Comp_LoadingWheel, rotationSpeed, img_loadingWheel)

void UI_Comp_LoadingWheel::onFrame() {
  if (!img_loadingWheel) return;
  Object& wheel = img_loadingWheel->object();
  wheel.turn(wheel.turn() + rotationSpeed * theClock().realDelta());
}
