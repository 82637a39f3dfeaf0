// What a save keeps of one hero or one skill; the rest comes from the game's data.
#pragma once

#include "engine/type/Record.h"

struct QData_StatsGame;

struct QData_StatsEvo {
  DESCRIBED(QData_StatsEvo)

  int id = 0, level = 0, levelUnlock = 0;
  bool isUnlock = false;
  bool isSkillAlreadySee = false;  // skills: the player has looked at it
  int exp = 0;
  List<int> statsval;
  List<bool> statsPercent;
  int chance = 0;
  bool resurect = false;
  List<int> statsExp, statsLevel;
  float duree = 0, chrono = 0, frequence = 0, chronoFreq = 0;
  bool fini = false;
  std::int64_t lastDatePatched = 0, lastPatchVersion = 0;
  int parentID = -1;  // skills: whose it is

  // Heroes only.
  List<int> objectsEquipes;  // skill of each slot, -1 for none
  int comboLv = 0;
  bool enMission = false;
  std::int64_t returnMissionDate = 0;
  bool enRegen = false;
  std::int64_t regenTime = 0;
  int hpRegen = 0;
  int pubResurrectJour = 0, pubExploAccelJour = 0;  // adverts left today
  std::string ofLaterVersions;

  // Takes over what this has in common with a stat record, or gives it back. Lists are shared, not copied.
  void FillStats(const QData_StatsGame& stats, const std::function<void(QData_StatsEvo&)>& additionnalAction = {});
  void RestoreStats(QData_StatsGame& stats, const std::function<void(QData_StatsEvo&)>& additionnalAction = {});
};

// The same as older saves wrote it.
struct QData_SaveDataEvo {
  DESCRIBED(QData_SaveDataEvo)

  int id = 0, level = 0, levelUnlock = 0;
  bool isUnlock = false;
  int exp = 0;
  List<int> statsval;
  List<bool> statsPercent;
  int chance = 0;
  bool resurect = false;
  List<int> statsExp, statsLevel;
  float duree = 0, chrono = 0, frequence = 0, chronoFreq = 0;
  bool fini = false;
  std::int64_t lastDatePatched = 0, lastPatchVersion = 0;
  int parentID = -1;
  List<int> objectsEquipes;
  int comboLv = 0;
  bool enMission = false;
  std::int64_t returnMissionDate = 0;
  bool enRegen = false;
  std::int64_t regenTime = 0;
  int hpRegen = 0;

  void ImportStats(const QData_StatsGame& stats);
  void RestoreStats(QData_StatsGame& stats);
};
