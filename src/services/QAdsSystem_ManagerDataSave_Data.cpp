#include "services/QAdsSystem_ManagerDataSave_Data.h"

FIELDS(QAdsSystem_ManagerDataSave_Data, save, glyphesEventCount, glyphesEventStartDate, boostEventPercent,
       boostEventCount, boostEventStartDate, bigRewardEventCount, bigRewardEventStartDate, bigRewardEventStartGlobal,
       bigRewardEventCoolDownStartDate, packIndexNow, bigRewardEventDurationLeft, listDataHeroPub, listDataHeroSoinPub,
       energieEventCount, energieEventStartDate)
