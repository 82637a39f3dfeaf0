// What the player earns: it waits in the save until the player collects it.
#pragma once

#include "core/QVectorN.h"
#include "engine/task/Task.h"

namespace QLootingSystem_RewardManager {

// Shows the rewards that wait, all or those that pass the filter, and ends when their window is closed. False when
// there were none, or when it was cancelled.
Task<bool> ShowRewards(std::function<bool(const Ptr<QVectorN>&)> filter = nullptr, Cancel ct = {});

// Gives the player all rewards that wait, or those named like one of the selection, and saves the game. What can't be
// given stays. Tells how many were.
int CollectAllPendingRewards(const List<Ptr<QVectorN>>& selection = nullptr);

}  // namespace QLootingSystem_RewardManager
