// What explorations cost and how long they last: for each continent's place a list by hero level, whose records hold
// the price of coming home early (x) and the seconds away (y).
#pragma once

#include "core/records/QData_SubList.h"

struct QData_ExplorationEvo {
  DESCRIBED(QData_ExplorationEvo)
  List<Ptr<QData_SubList>> evoExploratioon;
};
