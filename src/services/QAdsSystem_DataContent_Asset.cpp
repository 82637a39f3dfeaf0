#include "services/QAdsSystem_DataContent_Asset.h"

#include "core/records/PublishedEntry.h"
#include "platform/Device.h"

FIELDS(QAdsSystem_ManagerDataRemoteContent_Data, maxGlyphesEventCount, glyphesEventDuration, maxBoostEventCount,
       boostEventDuration, maxBigRewardEventCount, bigRewardEventDuration, bigRewardEventCoolDownDuration,
       bigRewardAddDuration, bigRewardPackList, maxExploEventCount, exploEventDuration, maxSoinEventCount,
       soinEventDuration, maxEnergieEventCount, energieEventDuration, etapeBeguin, counterBeforeLoad)
FIELDS(QAdsSystem_DataContent_Asset, devellopementBuild, glyphesEventDurationTest, boostEventDurationTest,
       energieEventDurationTest, exploEventDurationTest, soinEventDurationTest, bigRewardEventDurationTest,
       bigRewardEventCoolDownDurationTest, bigRewardAddDurationTest, androidAdUnits, iosAdUnits,
       defaultTimeBeforeCancel)

std::string QAdsSystem_DataContent_Asset::adUnit(const std::string& kind) const {
  auto& units = device().platform == Platform::Android ? androidAdUnits : iosAdUnits;
  auto found = units.find(kind);
  if (devellopementBuild && found != units.end())
    found = units.find(kind == "finCombatSuivantInterstitial" ? "testInterstitial" : "test");
  return found == units.end() ? "" : found->second;
}

// They replace all built-in numbers at once, so a forgotten one would end a kind of advert.
static void checkAdverts(const QAdsSystem_ManagerDataRemoteContent_Data& numbers) {
  for (int most : {numbers.maxGlyphesEventCount, numbers.maxBoostEventCount, numbers.maxEnergieEventCount,
                   numbers.maxExploEventCount, numbers.maxSoinEventCount, numbers.maxBigRewardEventCount})
    if (most < 1) throw std::runtime_error("each kind of advert needs a number above 0");
  if (numbers.bigRewardEventDuration < 1 || numbers.bigRewardEventCoolDownDuration < 1 ||
      numbers.bigRewardAddDuration < 0)
    throw std::runtime_error("the special offer needs minutes");
  if (numbers.bigRewardPackList.empty()) throw std::runtime_error("the special offer needs packs");
  for (auto& pack : numbers.bigRewardPackList)
    if (!pack || pack->code < 1 || pack->code > 2 || pack->x < 1 || pack->Libelle.empty())
      throw std::runtime_error("a pack of the special offer has the code 1 (bolts) or 2 (AP), an x and a Libelle");
}
AT_START = PublishedEntry::add<QAdsSystem_ManagerDataRemoteContent_Data>(QData_Enum::TypeRemote::pubConfig, "adverts",
                                                                         checkAdverts);
