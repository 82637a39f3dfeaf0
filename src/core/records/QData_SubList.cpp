#include "core/records/QData_SubList.h"

#include "core/records/Data_EvoMission.h"

FIELDS(QData_SubList, listeInt, listeVectN, listeVectNParams, listeDataEvoMission)
