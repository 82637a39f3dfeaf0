#include "worldmap/QExploration_Data.h"

FIELDS(QExploration_HeroExplorationData, dateDeDebutExploration, dureeDexplorationEnSec, IdHero, IdContinent)
FIELDS(QExploration_SacVoyageData, glyphesTrouvees, etapesTrouvees, IdHero, IdContinent)
