// What the game remembers from run to run to know how it is played. Dates are packed local ones, 0 for none.
#pragma once

#include "core/QData_Enum_Analytics.h"
#include "engine/type/Record.h"

struct QAnalyticData {
  DESCRIBED(QAnalyticData)
  std::int64_t dateDebutSession = 0, playerLifeDateSave = 0;
  int playerLifeTime_Day = 0;  // days on which the game was played
  std::int64_t dateFinSession = 0;
  int nbreCombatBegin = 0;
  int dureeSession = 0;  // whole minutes of this session
  int nbreCombatJoue = 0, nbreSessionToday = 0;
  int maxClickCount_Total = 0, PlayerGlyphe_Total = 0;
  int storyVarActuel = 0, actualContinent = 0, nbrPubRegarder = 0;
  List<int> continentComplete;
  List<QData_Enum::AnalyticEvent> noRepeatEvent;  // told once for each save
  bool patchedAlreadyDo = false, patchDataChange = false;
  float analytic_LastPatchedVersion = 0;
  int LastPachNbreCombatJouer = 0;
};
