#include "heroes/QHeroesManagement_HeroPrefabsComp.h"

#include "engine/anim/Animator.h"
#include "engine/object/Call.h"

FIELDS(QHeroesManagement_HeroPrefabsComp, illustrationContent)
ACTIONS(QHeroesManagement_HeroPrefabsComp, Gesture)

void QHeroesManagement_HeroPrefabsComp::Gesture(std::string state) {
  if (asleep || !illustrationContent) return;
  if (auto* fighter = illustrationContent->get<Animator>()) fighter->play(state, 0);
}

void QHeroesManagement_HeroPrefabsComp::Asleep(bool asleep) {
  this->asleep = asleep;
  if (!illustrationContent) return;
  if (auto* fighter = illustrationContent->get<Animator>()) fighter->play(asleep ? "Die_Pause" : "Stance");
  if (auto* snore = illustrationContent->parent()->child("snore")) snore->active(asleep);
}
