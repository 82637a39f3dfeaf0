#include "core/QData_Continent.h"

FIELDS(QData_Continent, id, textData, coupVoyages, animVoyage, goContinent, idStorySwitchComingSoon, majMin, nbVostra)
