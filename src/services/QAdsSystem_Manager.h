// Adverts that players choose to watch for a gift. None is on offer yet, so nothing is ever granted.
#pragma once

#include "engine/type/Enum.h"
#include "engine/type/Value.h"
#include "services/QAdsSystem_DataContent_Asset.h"

ENUM(eventType, none, glyphesEvent, boostEvent, enrgieChargeEvent, bigRewardEvent, exploEvent, launchEvent,
     finCombatSuivRecEvent, defaiteResurectEvent, defaiteSwitchHeroEvent, soinEvent, finCombatSuivantInterstitial)

namespace QAdsSystem_Manager {

// Shows one. `eventEnd` runs only when it was watched to its end. `heroId` counts for what each hero has of his own.
inline void LookAds(eventType, int /*heroId*/, Action /*eventEnd*/, int /*delay*/ = 50) {}

// Between two fights, when enough were played.
inline bool CanSeeInterRew() { return false; }
inline void LoadInterRewarded(eventType, Action /*failed*/ = nullptr) {}

inline bool glyphePriceAtZero_;  // Breakfast for the next fight is free.
inline bool boostActivation_;    // This fight's AP have been raised.

// None, and -1 for counts and dates, while there are no adverts.
inline Ptr<QAdsSystem_DataContent_Asset> GetDataContent() { return nullptr; }
// A gift's adverts come back after a while.
inline void EvaluateThisEvent(eventType, int /*id*/) {}
inline int GetFromDataGlyphesEventCount(std::int64_t& startDate) { return startDate = -1, -1; }
// Percent that the next advert makes of a fight's AP.
inline int GetFromDataBootEventCount(int& count, std::int64_t& startDate, int /*minBoost*/) {
  return count = -1, startDate = -1, -1;
}

// Ends the search for one.
inline void CancelAdsLoading() {}

}  // namespace QAdsSystem_Manager
