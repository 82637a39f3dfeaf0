// What the player earns: it waits in the save until the player collects it.
#pragma once

#include "core/QVectorN.h"
#include "engine/task/Task.h"

namespace QLootingSystem_RewardManager {

// Shows the rewards that wait, all or those that pass the filter, and ends when their window is closed. False when
// there were none, or when it was cancelled.
Task<bool> ShowRewards(std::function<bool(const Ptr<QVectorN>&)> filter = nullptr, Cancel ct = {});

}  // namespace QLootingSystem_RewardManager
