// What happened in the fight that is going on, counted by the board and the fighters.
#pragma once

#include "engine/type/Record.h"

struct Data_StatsCombat {
  DESCRIBED(Data_StatsCombat)
  int totalGemBreak = 0;
  std::array<int, 10> totalGemColorBreak{};  // by colour
  int totalEnnemiVaincus = 0, hitComboMax = 0, totalDegatRecu = 0;
  int totalGem4 = 0, totalGem5 = 0, totalSkillUsed = 0, totalUltraUsed = 0, totalGlyphe = 0;
};
