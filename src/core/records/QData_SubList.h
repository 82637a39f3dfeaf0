// One row of a table by level, one group of a condition, or the progress on one continent's stages: whichever of its
// lists the user fills.
#pragma once

#include "core/records/QVectorN.h"

struct Data_EvoMission;

struct QData_SubList {
  DESCRIBED(QData_SubList)

  List<int> listeInt;
  List<Ptr<QVectorN>> listeVectN, listeVectNParams;
  List<Ptr<Data_EvoMission>> listeDataEvoMission;

  // Neither numbers nor records; the other two lists don't count.
  bool SublistVide() const { return listeInt.empty() && listeVectN.empty(); }
  auto begin() const { return listeVectN.begin(); }
  auto end() const { return listeVectN.end(); }
};
