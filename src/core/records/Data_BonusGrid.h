// A bonus of the whole board that a skill or a glyph names. The board has its own rules for it.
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
