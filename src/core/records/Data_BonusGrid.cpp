#include "core/records/Data_BonusGrid.h"

FIELDS(Data_BonusGrid, bonusGridType, bonusName, isFinish, multiplicator, bonusGridCondition, delai, chrono)
