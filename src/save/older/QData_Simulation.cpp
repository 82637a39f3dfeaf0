#include "save/older/QData_Simulation.h"

FIELDS(QData_Simulation, launchGameWithSimulateSave, kData_GameManager)
FIELDS(QAsset_DataSimulation, bdSimulation)
