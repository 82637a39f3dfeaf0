#include "core/records/Data_RegionCombat.h"

FIELDS(Data_RegionCombat, id, idContinent, textData, image, regionIllustration, lvHerosMin, lvHerosMax,
       toleranceStatHero, MultiEnnemiMin, MultiEnnemiMax, glypheRegion, terrainsCombat, coleurRegion,
       illustrationFinCombat, nombreDeTour, skyMaterial, skyRotation)
