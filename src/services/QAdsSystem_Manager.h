// Adverts that players choose to watch for a gift. None is on offer yet, so nothing is ever granted.
#pragma once

#include "engine/type/Enum.h"
#include "engine/type/Value.h"

ENUM(eventType, none, glyphesEvent, boostEvent, enrgieChargeEvent, bigRewardEvent, exploEvent, launchEvent,
     finCombatSuivRecEvent, defaiteResurectEvent, defaiteSwitchHeroEvent, soinEvent, finCombatSuivantInterstitial)

namespace QAdsSystem_Manager {

// Shows one. `eventEnd` runs only when it was watched to its end. `heroId` counts for what each hero has of his own.
inline void LookAds(eventType, int /*heroId*/, Action /*eventEnd*/, int /*delay*/ = 50) {}

// Between two fights, when enough were played.
inline bool CanSeeInterRew() { return false; }
inline void LoadInterRewarded(eventType, Action /*failed*/ = nullptr) {}

// Ends the search for one.
inline void CancelAdsLoading() {}

}  // namespace QAdsSystem_Manager
