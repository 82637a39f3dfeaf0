#include "core/records/QAdsSystem_ManagerDataSave_Data.h"

FIELDS(QAdsSystem_ManagerDataSave_Data, save, glyphesEventCount, glyphesEventStartDate, boostEventPercent,
       boostEventCount, boostEventStartDate, bigRewardEventCount, bigRewardEventStartDate, bigRewardEventStartGlobal,
       bigRewardEventCoolDownStartDate, packIndexNow, bigRewardEventDurationLeft, listDataHeroPub, listDataHeroSoinPub,
       energieEventCount, energieEventStartDate)

void QAdsSystem_ManagerDataSave_Data::SaveValue(const QAdsSystem_ManagerDataSave_Data& other) {
  auto heroes = other.listDataHeroPub.copy(), healed = other.listDataHeroSoinPub.copy();
  *this = other;
  save = true;
  listDataHeroPub = heroes;
  listDataHeroSoinPub = healed;
}
