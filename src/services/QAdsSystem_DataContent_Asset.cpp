#include "services/QAdsSystem_DataContent_Asset.h"

FIELDS(QAdsSystem_ManagerDataRemoteContent_Data, maxGlyphesEventCount, glyphesEventDuration, maxBoostEventCount,
       boostEventDuration, maxBigRewardEventCount, bigRewardEventDuration, bigRewardEventCoolDownDuration,
       bigRewardAddDuration, bigRewardPackList, maxExploEventCount, exploEventDuration, maxSoinEventCount,
       soinEventDuration, maxEnergieEventCount, energieEventDuration, etapeBeguin, counterBeforeLoad)
FIELDS(QAdsSystem_DataContent_Asset, devellopementBuild, glyphesEventDurationTest, boostEventDurationTest,
       energieEventDurationTest, exploEventDurationTest, soinEventDurationTest, bigRewardEventDurationTest,
       bigRewardEventCoolDownDurationTest, bigRewardAddDurationTest, adUnits, testAdUnitId, defaultTimeBeforeCancel)

std::string QAdsSystem_DataContent_Asset::adUnit(const std::string& kind) const {
  auto found = adUnits.find(kind);
  return found == adUnits.end() ? "" : devellopementBuild ? testAdUnitId : found->second;
}
