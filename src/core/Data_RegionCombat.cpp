#include "core/Data_RegionCombat.h"

FIELDS(Data_RegionCombat, id, idContinent, textData, lvHerosMin, lvHerosMax, toleranceStatHero, MultiEnnemiMin,
       MultiEnnemiMax, glypheRegion, terrainsCombat, coleurRegion, nombreDeTour, skyRotation)
