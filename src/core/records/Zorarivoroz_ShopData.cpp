#include "core/records/Zorarivoroz_ShopData.h"

#include "core/QCore_Condition.h"

FIELDS(Zorarivoroz_ShopData, conditionsLevelUp, level, packsUnlocks)
