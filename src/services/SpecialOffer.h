// The special offer: so many adverts for a large pack. It begins by itself on the map, lasts while the game runs, and
// comes back some hours later. The adverts' manager owns it; the save remembers it.
#pragma once

#include "core/records/QVectorN.h"
#include "engine/type/Value.h"

namespace QAdsSystem_Manager {

// There is one just now.
bool IsBigRewardEventActive();
// What is left of it, in ticks; 0 or less while there is none.
std::int64_t GetFromDataBigRewardEventDurationLeft();
// Adverts watched in it; -1 while there are no adverts.
int GetFromDataBigRewardEventCount();
// It began less than so many minutes ago.
bool GetFromDataSaveBigRewardEventIsActive(std::int64_t minutes);
// The pack that it gives; none without an offer.
Ptr<QVectorN> bigRewardPack();
void AddTimeToSpecialOffer(std::int64_t ticks);

// Shows one advert after the other until the pack is earned; its time stands still meanwhile. `onFailed` runs once when
// one can't be shown or is left before its end. A new start, or CancelAdsLoading, ends what is under way.
void LoadSondageOrMultiPleAds(Action actionAfter, Action onFailed, Action onClose = nullptr);
// The adverts of the offer follow each other just now.
bool isDreaming();
void stopDreaming();

// Begins an offer when it is time, or ends it: at each arrival on the map.
void evaluateSpecialOffer();
// One of its adverts was watched to the end. With the last one comes the pack, in the same save.
void countSpecialOffer();

}  // namespace QAdsSystem_Manager
