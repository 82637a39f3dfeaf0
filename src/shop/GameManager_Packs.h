// What packs of the shop contain, and packs that the studio gives away.
#pragma once

#include "core/QData_Enum_Services.h"
#include "core/records/PackPaiement.h"
#include "engine/task/Task.h"

namespace GameManager {

// Gives the player what is in the pack: heroes at once, all else as rewards to be collected. What was bought is shown
// right away, gifts only on the map. The last two are for each reward: see AddReward.
void HandlePack(const Ptr<PackPaiement>& pack, QData_Enum::RewardSource packSource, bool dontShowRewardWin = false,
                bool forceSpecialRewardWin = false, int dialogID = -1);

// Asks the studio for packs given to this player, and confirms those of the last time. One request at a time.
Task<> HandlePackAsGifts();

// The pack of this tag, as the older shop sells it to this player; none when it doesn't.
Ptr<PackPaiementV2> PackOf(const std::string& tag);
// The heroes in these packs of the shop, by the packs' tags.
List<int> GetHerosInPacks(const List<std::string>& pack_tags);

}  // namespace GameManager
