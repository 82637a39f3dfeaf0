// A question to the state of the game, written as data: it holds when one of its groups holds, and a group when all of
// its tests do.
#pragma once

#include "core/records/QData_SubList.h"
#include "engine/task/Task.h"
#include "engine/type/Value.h"

struct QCore_Condition {
  DESCRIBED(QCore_Condition)
  std::string libelle;                       // for those who write the data
  List<Ptr<QData_SubList>> listeConditions;  // codes of QData_Enum::TipeCondition
  float tempval = 0;

  // Is there anything to test?
  static bool IsSet(const Ptr<QCore_Condition>& condition);

  // One without tests holds, unless `videFaux` is set. The arguments, if any: the key of the tutorial page that asks,
  // and whether open windows don't matter. Some tests wait for the game's data.
  Task<bool> TestAllConditions(bool videFaux, Args parameters = {}) const;
  static Task<bool> TestAllEtConditions(Ptr<QData_SubList> ouCondition);
  static Task<bool> EvaluateCondition(Ptr<QVectorN> cond, Args parameters = {});
};
