// A game made by hand, for developers to begin with. The workshop's copy of a real one has taken its place.
#pragma once

#include "core/QData_GameManager.h"

struct QData_Simulation {
  DESCRIBED(QData_Simulation)
  bool launchGameWithSimulateSave = false;
  Ptr<QData_GameManager> kData_GameManager;
};

struct QAsset_DataSimulation {
  DESCRIBED(QAsset_DataSimulation)
  Ptr<QData_Simulation> bdSimulation;
};
