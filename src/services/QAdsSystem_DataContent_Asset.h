// How many adverts players may watch for a gift, and how long until they come back: assets/data/adverts.json. A remote
// record replaces all numbers at once.
#pragma once

#include "core/records/QVectorN.h"

// Lengths of time are in minutes. Below 1: until the next day.
struct QAdsSystem_ManagerDataRemoteContent_Data {
  DESCRIBED(QAdsSystem_ManagerDataRemoteContent_Data)
  virtual ~QAdsSystem_ManagerDataRemoteContent_Data() = default;

  int maxGlyphesEventCount = 0, maxBoostEventCount = 0, maxEnergieEventCount = 0;
  int maxExploEventCount = 0, maxSoinEventCount = 0;  // for each hero
  std::int64_t glyphesEventDuration = 0, boostEventDuration = 0, energieEventDuration = 0, exploEventDuration = 0,
               soinEventDuration = 0;

  // The special offer: so many adverts for a pack, one pack after the other.
  int maxBigRewardEventCount = 0;
  std::int64_t bigRewardEventDuration = 0, bigRewardEventCoolDownDuration = 0, bigRewardAddDuration = 0;
  List<Ptr<QVectorN>> bigRewardPackList;  // code: energy 1, AP 2; x: how much; Libelle: what stands behind it

  // Between two fights: from this step of the story on, after so many fights.
  int etapeBeguin = 0, counterBeforeLoad = 0;

  Ptr<QVectorN> GetPackAt(int index) const { return bigRewardPackList.has(index) ? bigRewardPackList[index] : nullptr; }
};

struct QAdsSystem_DataContent_Asset final : QAdsSystem_ManagerDataRemoteContent_Data {
  DESCRIBED(QAdsSystem_DataContent_Asset, QAdsSystem_ManagerDataRemoteContent_Data)
  using Numbers = QAdsSystem_ManagerDataRemoteContent_Data;

  // While the game is being made: other lengths of time, and adverts that earn nobody money.
  bool devellopementBuild = false;
  std::int64_t glyphesEventDurationTest = 0, boostEventDurationTest = 0, energieEventDurationTest = 0,
               exploEventDurationTest = 0, soinEventDurationTest = 0, bigRewardEventDurationTest = 0,
               bigRewardEventCoolDownDurationTest = 0, bigRewardAddDurationTest = 0;
  // By kind of advert (eventType): how the phone's service calls the place where it is shown. "test" and
  // "testInterstitial" take their places while the game is being made.
  std::map<std::string, std::string> androidAdUnits, iosAdUnits;
  float defaultTimeBeforeCancel = 0;  // Seconds until the player can stop waiting for one.

  Ptr<Numbers> remoteDataConfig;

  int maxGlyphesEventCount_() const { return now().maxGlyphesEventCount; }
  int maxBoostEventCount_() const { return now().maxBoostEventCount; }
  int maxEnergieEventCount_() const { return now().maxEnergieEventCount; }
  int maxExploEventCount_() const { return now().maxExploEventCount; }
  int maxSoinEventCount_() const { return now().maxSoinEventCount; }
  int maxBigRewardEventCount_() const { return now().maxBigRewardEventCount; }
  List<Ptr<QVectorN>> bigRewardPackList_() const { return now().bigRewardPackList; }
  int etapeBeguin_() const { return now().etapeBeguin; }
  int counterBeforeLoad_() const { return now().counterBeforeLoad; }

  std::int64_t glyphesEventDuration_() const {
    return length(&Numbers::glyphesEventDuration, glyphesEventDurationTest);
  }
  std::int64_t boostEventDuration_() const { return length(&Numbers::boostEventDuration, boostEventDurationTest); }
  std::int64_t energieEventDuration_() const {
    return length(&Numbers::energieEventDuration, energieEventDurationTest);
  }
  std::int64_t exploEventDuration_() const { return length(&Numbers::exploEventDuration, exploEventDurationTest); }
  std::int64_t soinEventDuration_() const { return length(&Numbers::soinEventDuration, soinEventDurationTest); }

  std::int64_t bigRewardEventDuration_() const {
    return length(&Numbers::bigRewardEventDuration, bigRewardEventDurationTest);
  }
  std::int64_t bigRewardEventCoolDownDuration_() const {
    return length(&Numbers::bigRewardEventCoolDownDuration, bigRewardEventCoolDownDurationTest);
  }
  std::int64_t bigRewardAddDuration_() const {
    return length(&Numbers::bigRewardAddDuration, bigRewardAddDurationTest);
  }

  // Of the published packs; where they are fewer, of those that the game brings along.
  Ptr<QVectorN> GetPackAt(int index) const {
    auto pack = remoteDataConfig ? remoteDataConfig->GetPackAt(index) : nullptr;
    return pack ? pack : Numbers::GetPackAt(index);
  }

  // Empty for a kind that is never shown.
  std::string adUnit(const std::string& kind) const;

 private:
  const Numbers& now() const { return remoteDataConfig ? *remoteDataConfig : static_cast<const Numbers&>(*this); }
  std::int64_t length(std::int64_t Numbers::*minutes, std::int64_t test) const {
    return devellopementBuild ? test : now().*minutes;
  }
};
