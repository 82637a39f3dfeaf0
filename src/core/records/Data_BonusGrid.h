// A bonus of the whole board, as a skill or a glyph can name one. No rule reads it: which treat gives which bonus is
// said by Puzzle_Manager::ApplyGlypheEffect.
#pragma once

#include "core/QData_Enum_Puzzle.h"
#include "engine/type/Record.h"

struct Data_BonusGrid {
  DESCRIBED(Data_BonusGrid)
  QData_Enum::BonusGridType bonusGridType = QData_Enum::BonusGridType::aucun;
  std::string bonusName;
  bool isFinish = false;
  float multiplicator = 0;
  List<std::array<float, 4>> bonusGridCondition;
  float delai = 0, chrono = 0;
};
