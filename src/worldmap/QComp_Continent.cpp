#include "worldmap/QComp_Continent.h"

FIELDS(QComp_Continent, bound, btnEtapes)
