// How players read numbers, times and prices, on all screens.
#pragma once

#include <string>

namespace GameManager {

// As one says it: 50 s, 1 min 15, 2 h 05.
std::string SpokenTime(int seconds);
// With its thousands apart, as the player's language writes them.
std::string SpokenNumber(int value);
// What stands on a button that takes AP: the coin and the price, in red while the player has less.
std::string SpokenPrice(int price);

}  // namespace GameManager
