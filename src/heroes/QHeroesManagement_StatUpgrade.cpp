#include "heroes/QHeroesManagement_StatUpgrade.h"

#include "core/records/Data_Heros.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "heroes/HeroFrame.h"

FIELDS(QHeroesManagement_StatUpgrade, txtstatAdd, txtstatFinal, statIcon, animator, statIcone)

void QHeroesManagement_StatUpgrade::InitComposant(QData_Enum::SlotStats slot, int prevVal,
                                                  const Ptr<Data_Heros>& heroSelect, bool isCombo) {
  using QData_Enum::SlotStats;
  using QData_Enum::StatsValName;
  object().active(false);
  int now = 0, icon = isCombo ? 3 : -1;
  if (isCombo) now = heroSelect->comboLv;
  else if (slot == SlotStats::HP) now = heroSelect->statsval[+StatsValName::HP], icon = 0;
  else if (slot == SlotStats::Force) now = heroSelect->statsval[+StatsValName::Force], icon = 1;
  else if (slot == SlotStats::Defense) now = heroSelect->statsval[+StatsValName::Defense], icon = 2;
  if (statIcone.has(icon)) setPicture(statIcon, statIcone[icon]);
  setText(txtstatAdd, now > prevVal ? "+" + HeroFrame::number(now - prevVal) : "0");
  setText(txtstatFinal, now >= 1 ? HeroFrame::number(now) : "0");
  object().active(true);
  after(*this, 2.5f, [this, mine = ++told] {
    if (mine == told) object().active(false);
  }).realTime();
}
