// What the player earns: it waits in the save until the player collects it.
#pragma once

#include "core/QData_Enum_Game.h"
#include "core/records/QVectorN.h"
#include "engine/draw/Picture.h"
#include "engine/task/Task.h"

struct QCoreUIPromise;

namespace QLootingSystem_RewardManager {

// Shows the rewards that wait, all or those that pass the filter, and ends when their window is closed. False when
// there were none, or when it was cancelled.
Task<bool> ShowRewards(std::function<bool(const Ptr<QVectorN>&)> filter = nullptr, Cancel ct = {});

// Gives the player one reward, whether it waits or was just made; the first of its name that waits is done with. False
// when it can't be given. The caller saves the game.
bool CollectReward(const Ptr<QVectorN>& reward);
// Gives the player all rewards that wait, or those named like one of the selection, each once, and saves the game. What
// can't be given stays.
void CollectAllPendingRewards(const List<Ptr<QVectorN>>& selection = nullptr);

// The window that tells of this reward alone; none for kinds without one.
Ptr<QCoreUIPromise> GetSingleRewardNotificationWindow(const Ptr<QVectorN>& reward);

// None for what isn't paid in action points or energy. More room for energy has a sign of its own.
Picture GetCurrencyIcon(QData_Enum::CurrencyTypes currency, bool isMaxCurrencyValue);

}  // namespace QLootingSystem_RewardManager
