#include "core/records/QData_SacDeVoyage.h"

#include "core/records/Data_Glyphe.h"
#include "core/records/Data_ScenarioCombat.h"

FIELDS(QData_SacDeVoyage, nouveauStageBonus, glypheTrouver)
