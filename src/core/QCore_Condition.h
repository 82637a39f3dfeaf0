// A question to the state of the game, written as data: it holds when one of its groups holds, and a group when all of
// its tests do.
#pragma once

#include "save/QData_SubList.h"

struct QCore_Condition {
  DESCRIBED(QCore_Condition)
  std::string libelle;                       // for those who write the data
  List<Ptr<QData_SubList>> listeConditions;  // codes of QData_Enum::TipeCondition
  float tempval = 0;
};
