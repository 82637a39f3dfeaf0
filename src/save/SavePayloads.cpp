#include "save/SavePayloads.h"

#include "liveops/QDailyRewards_Datas.h"
#include "save/QData_StatsEvo.h"

FIELDS(CoreGameSavedata, gameEvo, system, StatsEvoHeros, StatsEvoSkills)
FIELDS(MiscSavedata, payments, calendarDays)

Ptr<CoreGameSavedata> CoreGameSavedata::FromSaveEvo(const Ptr<QData_SaveEvo>& source) {
  if (!source) return nullptr;
  auto part = make<CoreGameSavedata>();
  part->gameEvo = source->gameEvo;
  part->system = source->system;
  part->StatsEvoHeros = source->StatsEvoHeros;
  part->StatsEvoSkills = source->StatsEvoSkills;
  return part;
}

void CoreGameSavedata::ToSaveEvo(const Ptr<QData_SaveEvo>& source) const {
  if (!source) return;
  source->gameEvo = gameEvo;
  source->system = system;
  source->StatsEvoHeros = StatsEvoHeros;
  source->StatsEvoSkills = StatsEvoSkills;
}

Ptr<MiscSavedata> MiscSavedata::FromSaveEvo(const Ptr<QData_SaveEvo>& source) {
  if (!source) return nullptr;
  auto part = make<MiscSavedata>();
  part->payments = source->payments;
  if (source->_calendarPartie) part->calendarDays = source->_calendarPartie->takenDays.copy();
  return part;
}

void MiscSavedata::ToSaveEvo(const Ptr<QData_SaveEvo>& source) const {
  if (!source) return;
  source->payments = payments;
  if (calendarDays == nullptr || calendarDays.empty()) return;
  if (!source->_calendarPartie) source->_calendarPartie = make<QDailyRewards_CalendarDatas>();
  source->_calendarPartie->takenDays = calendarDays;
}
