#include "combat/QCombatSystem_TerrainFitter.h"

FIELDS(QCombatSystem_TerrainFitter, fitterLimit)
