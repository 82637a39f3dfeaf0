#include "save/QData_ExplorationEvo.h"

FIELDS(QData_ExplorationEvo, evoExploratioon)
