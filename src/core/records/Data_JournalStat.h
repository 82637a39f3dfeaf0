// What the player's journal counts.
#pragma once

#include "engine/type/Record.h"

struct Data_JournalStat {
  DESCRIBED(Data_JournalStat)
  int etapeMainWin = 0, etapeVisible = 0;  // stages won for the first time, stages in sight
  List<int> skillsUnlock;
};
