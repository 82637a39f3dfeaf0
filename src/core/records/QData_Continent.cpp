#include "core/records/QData_Continent.h"

FIELDS(QData_Continent, id, textData, icon, illustration, coupVoyages, animVoyage, goContinent, idStorySwitchComingSoon,
       majMin, nbVostra)
