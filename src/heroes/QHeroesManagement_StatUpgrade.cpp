#include "heroes/QHeroesManagement_StatUpgrade.h"

#include "core/GameManager_Spoken.h"
#include "core/records/Data_Heros.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"

FIELDS(QHeroesManagement_StatUpgrade, txtstatAdd, txtstatFinal, statIcon, animator, statIcone)

using QData_Enum::SlotStats;
using QData_Enum::StatsValName;

Picture QHeroesManagement_StatUpgrade::TakeSpriteIcone(SlotStats stat, bool isCombo) const {
  int place = +(isCombo ? SlotStats::ComboLv : stat) - +SlotStats::HP;
  return statIcone.has(place) ? statIcone[place] : Picture();
}

void QHeroesManagement_StatUpgrade::InitComposant(SlotStats slot, int prevVal, const Ptr<Data_Heros>& heroSelect,
                                                  bool isCombo) {
  object().active(false);
  int now = 0;
  if (isCombo)
    now = heroSelect->comboLv;
  else if (slot == SlotStats::HP)
    now = heroSelect->statsval[+StatsValName::HP];
  else if (slot == SlotStats::Force)
    now = heroSelect->statsval[+StatsValName::Force];
  else if (slot == SlotStats::Defense)
    now = heroSelect->statsval[+StatsValName::Defense];
  setPicture(statIcon, TakeSpriteIcone(slot, isCombo));
  setText(txtstatAdd, now > prevVal ? "+" + GameManager::SpokenNumber(now - prevVal) : "0");
  setText(txtstatFinal, now >= 1 ? GameManager::SpokenNumber(now) : "0");
  object().active(true);
  after(*this, 2.5f, [this, mine = ++told] {
    if (mine == told) object().active(false);
  }).realTime();
}
