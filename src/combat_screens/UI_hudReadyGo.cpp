#include "combat_screens/UI_hudReadyGo.h"

#include "engine/Clock.h"
#include "engine/anim/Animator.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Manager.h"

FIELDS(UI_hudReadyGo, animHud, delayAfter)

void UI_hudReadyGo::onCreated() {
  auto* animator = animHud ? animHud->get<Animator>() : nullptr;
  chronoDelayAfter = (animator ? animator->length() : 0) + delayAfter;
}

void UI_hudReadyGo::onFrame() {
  if (isFinish || (chronoDelayAfter -= theClock().delta()) >= 0) return;
  isFinish = true;
  show(animHud, false);
  Puzzle_Manager::FreezeInputs = false;
}
