#include "core/records/QData_StatsEvo.h"

#include "core/records/QData_StatsGame.h"

FIELDS(QData_StatsEvo, id, level, levelUnlock, isUnlock, isSkillAlreadySee, exp, statsval, statsPercent, chance,
       resurect, statsExp, statsLevel, duree, chrono, frequence, chronoFreq, fini, lastDatePatched, lastPatchVersion,
       parentID, objectsEquipes, comboLv, enMission, returnMissionDate, enRegen, regenTime, hpRegen, pubResurrectJour,
       pubExploAccelJour, (ofLaterVersions, unknownKeys))
FIELDS(QData_SaveDataEvo, id, level, levelUnlock, isUnlock, exp, statsval, statsPercent, chance, resurect, statsExp,
       statsLevel, duree, chrono, frequence, chronoFreq, fini, lastDatePatched, lastPatchVersion, parentID,
       objectsEquipes, comboLv, enMission, returnMissionDate, enRegen, regenTime, hpRegen)

namespace {

// The members that saved progress and stat records have in common.
template <class To, class From>
void takeOver(To& to, const From& from) {
  to.id = from.id;
  to.level = from.level;
  to.levelUnlock = from.levelUnlock;
  to.isUnlock = from.isUnlock;
  to.exp = from.exp;
  to.statsval = from.statsval;
  to.statsPercent = from.statsPercent;
  to.chance = from.chance;
  to.resurect = from.resurect;
  to.statsExp = from.statsExp;
  to.statsLevel = from.statsLevel;
  to.duree = from.duree;
  to.chrono = from.chrono;
  to.frequence = from.frequence;
  to.chronoFreq = from.chronoFreq;
  to.fini = from.fini;
  to.lastDatePatched = from.lastDatePatched;
  to.lastPatchVersion = from.lastPatchVersion;
}

}  // namespace

void QData_StatsEvo::FillStats(const QData_StatsGame& stats, const std::function<void(QData_StatsEvo&)>& action) {
  takeOver(*this, stats);
  if (action) action(*this);
}
void QData_StatsEvo::RestoreStats(QData_StatsGame& stats, const std::function<void(QData_StatsEvo&)>& action) {
  takeOver(stats, *this);
  if (action) action(*this);
}

void QData_SaveDataEvo::ImportStats(const QData_StatsGame& stats) { takeOver(*this, stats); }
void QData_SaveDataEvo::RestoreStats(QData_StatsGame& stats) { takeOver(stats, *this); }
