#include "core/records/QData_ExplorationEvo.h"

FIELDS(QData_ExplorationEvo, evoExploratioon)
