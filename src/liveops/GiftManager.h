// A gift for coming back the next day: 250 AP, and 250 more for each day in a row, up to 1,750. It counts from day to
// day on the player's own clock, and comes to him on the map, when nothing else is open or waits. The save keeps one
// that he hasn't seen yet.
#pragma once

#include <algorithm>
#include <utility>

#include "engine/Event.h"

namespace GiftManager {

constexpr int DayGiftApMultiplier = 250, MaxDayGiftAP = 1750;
constexpr int apOf(int dayInARow) { return std::clamp(dayInARow * DayGiftApMultiplier, 0, MaxDayGiftAP); }

// The studio knows this player, at least as a guest.
bool CheckUser(const std::string& msgComplement);

// Once a run, before the game is left for the map.
void Inits();
// No day of this run brings a gift any more; one that waits is kept for the next.
void StopManagerActivities();
// The player is here today: also when another game of his takes the place of this one.
void comeBack();
// The gift that waits, and takes it: the day in a row, and its AP. Zeros when there is none.
std::pair<int, int> CheckDailyGift();
bool giftWaits();

}  // namespace GiftManager
