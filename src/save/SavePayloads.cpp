#include "save/SavePayloads.h"

#include "save/QData_StatsEvo.h"

FIELDS(CoreGameSavedata, gameEvo, system, StatsEvoHeros, StatsEvoSkills)
FIELDS(MiscSavedata, payments)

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
  return part;
}

void MiscSavedata::ToSaveEvo(const Ptr<QData_SaveEvo>& source) const {
  if (source) source->payments = payments;
}
