// How a hero's levels are bought: stats, attacks of the Round and skills alike.
#pragma once

#include "engine/type/Ptr.h"
#include "engine/ui/Parts.h"

struct Data_Heros;

namespace LevelPurchase {

// What stands on the button: the coin and the price, in red while the player has less.
std::string priceTag(int price);

// Takes the price and raises the level, then saves. Nothing is paid when `raise` says no, nor by a second tap right
// after the first, nor for a hero who isn't here to learn. Who has too little is told how to earn more.
bool buy(const Ptr<Data_Heros>& learner, int price, const std::function<bool()>& raise);

// The next level of a skill and of the Round costs several times as much. Who taps twice on the key hasn't seen that
// price: also a slow double tap buys one level.
void priceJumps(const Ref<Button>& key);

}  // namespace LevelPurchase
