#include "core/QCore_Condition.h"

FIELDS(QCore_Condition, libelle, listeConditions, tempval)
