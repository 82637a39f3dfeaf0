// Rewards, as they are made and put aside for the player. A reward is a QVectorN: `code` its kind, `k` why it is given,
// x, y and z up to three ids, `t` how much. `Libelle` names it: the same skill, glyph or stage has the same name.
#pragma once

#include "core/QData_Enum_Game.h"
#include "core/QData_Enum_Services.h"
#include "core/records/QVectorN.h"

struct QData_SavedPayment;

namespace QLootingSystem_RewardManager {

using QData_Enum::RewardSource;

// Where rewards wait and are remembered; none without a game.
Ptr<QData_SavedPayment> payments();

// None where there is no source. A negative amount of energy makes room for more.
Ptr<QVectorN> MakeCurrencyReward(RewardSource source, QData_Enum::CurrencyTypes currency, int amount);
Ptr<QVectorN> MakeConsummableReward(RewardSource source, int glyphe, int quantity);
Ptr<QVectorN> MakeCollectableReward(RewardSource source, int id, int quantity);
Ptr<QVectorN> MakeEnnemyCardReward(RewardSource source, int warrior, int level, int quantity);
Ptr<QVectorN> MakeSelvaneiteReward(RewardSource source, int hero, int item, int variant, int quantity);
Ptr<QVectorN> MakeLegacyReward(RewardSource source, int hero, int skill, int quantity);
Ptr<QVectorN> MakeStageReward(RewardSource source, int continent, int stage);

// Puts it in the save, where it waits for the player, and saves the game. Whoever gives something only once asks
// IsRewardAlreadyGiven first. `onRewardGaven` hears whether it could be done, before this call ends.
// With `forceSpecialRewardWin` a window of its own tells of it at the next calm moment; the texts of the dialogue line
// `dialogID` are its title then.
void AddReward(const Ptr<QVectorN>& reward, bool forceSpecialRewardWin = false,
               const std::function<void(bool)>& onRewardGaven = nullptr, int dialogID = -1);

// Registers the windows of skills and stages that were given but never seen: the phone closed the game before.
void AnnounceAgain();

// Whether one of this name waits or was collected.
bool IsRewardAlreadyGiven(const std::string& uid);

}  // namespace QLootingSystem_RewardManager
