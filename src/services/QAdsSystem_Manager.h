// Adverts that players choose to watch for a gift. A screen shows its button while there are some left, asks for one,
// and gives what it promised when it was watched to its end:
//
//   QAdsSystem_Manager::LookAds(eventType::enrgieChargeEvent, -1, [] { giveBolts(); });
//
// Each kind has a number of adverts in a window of time, which begins with the first one. The save counts them.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/Enum.h"
#include "engine/type/Value.h"
#include "engine/ui/Parts.h"
#include "services/QAdsSystem_DataContent_Asset.h"

ENUM(eventType, none, glyphesEvent, boostEvent, enrgieChargeEvent, bigRewardEvent, exploEvent, launchEvent,
     finCombatSuivRecEvent, defaiteResurectEvent, defaiteSwitchHeroEvent, soinEvent, finCombatSuivantInterstitial)

struct QAdsSystem_ManagerDataSave_Data;

namespace QAdsSystem_Manager {

// --- Start ---

// Reads the numbers and starts the phone's adverts; at the game's start.
void Initialisation();
bool IsInitialize();
// None while there are no adverts: their buttons aren't shown then.
Ptr<QAdsSystem_DataContent_Asset> GetDataContent();

// --- Watching one ---

// Looks for an advert and shows it, one at a time. `eventEnd` runs once, and only when it was watched to its end; it
// counts then too; `failed` runs when it came to nothing. `heroId` is for those that each hero has of his own. It goes
// on when its window closes.
void LookAds(eventType type, int heroId, Action eventEnd, int delay = 50, Action failed = nullptr);
// Adverts come over the internet: their button can be touched once there is some. Asked once.
Task<> FreeWhenOnline(Ref<Button> button);
// The player has left the last one before its end.
bool WasLeft();
// Ends the search for one. One that is on the screen goes on.
void CancelAdsLoading();
// What follows when one was watched to its end: it counts, and gives what was promised.
void OnRewardedCloseAds(eventType type, int heroId, const Action& eventEnd);

inline bool glyphePriceAtZero_;  // Breakfast for the next fight is free.
inline bool boostActivation_;    // This fight's AP have been raised.

// --- How many were watched ---

// What the save counts; none without a game. It may be another one at any time: each use asks anew.
Ptr<QAdsSystem_ManagerDataSave_Data> GetSaveData();
// Another game's counts in place of these: their values, or the very record.
void SetSaveData(const Ptr<QAdsSystem_ManagerDataSave_Data>& record);
void SetSaveDataAbsolute(const Ptr<QAdsSystem_ManagerDataSave_Data>& record);
// Adverts come back when their time is over: to be asked before they are counted.
void EvaluateThisEvent(eventType type, int id = -1);
// All give -1 while there are no adverts.
int GetFromDataGlyphesEventCount(std::int64_t& startDate);
int GetFromDataEnergieEventCount(std::int64_t& startDate);
// Percent that the next advert makes of a fight's AP.
int GetFromDataBootEventCount(int& count, std::int64_t& startDate, int minBoost);

// How many this hero has left today: to come home from an exploration (exploEvent), to be healed (soinEvent).
int HeroPubLeft(eventType type, int heroId);

// --- Between two fights ---

// Enough fights were played for one; and has it ready.
bool CanSeeInterRew();
void LoadInterRewarded(eventType type, Action failed = nullptr);
// Shows the one that is ready. `onPaid` runs when it was watched to its end, before `onClose`. No screen does so today.
void LaunchRewardedInterstitial(Action onShow, Action onClose, Action onFailShow, Action onPaid);

}  // namespace QAdsSystem_Manager
