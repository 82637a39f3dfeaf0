#include "core/QData_SacDeVoyage.h"

#include "core/Data_Glyphe.h"
#include "core/Data_ScenarioCombat.h"

FIELDS(QData_SacDeVoyage, nouveauStageBonus, glypheTrouver)
