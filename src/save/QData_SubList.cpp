#include "save/QData_SubList.h"

#include "core/Data_EvoMission.h"

FIELDS(QData_SubList, listeInt, listeVectN, listeVectNParams, listeDataEvoMission)
