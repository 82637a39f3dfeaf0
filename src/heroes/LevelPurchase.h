// How a hero's levels are bought: stats, attacks of the Round and skills alike.
#pragma once

#include "core/QData_Enum_Combat.h"
#include "engine/type/Ptr.h"
#include "engine/ui/Parts.h"

struct Data_Heros;
struct Data_Skill;

namespace LevelPurchase {

// Each takes the price of the next level, raises it, and saves. Nothing is paid where there is none, nor by a second tap
// right after the first, nor for a hero who isn't here to learn. Who has too little is told how to earn more.
bool buySkill(const Ptr<Data_Heros>& learner, Data_Skill& skill);
bool buyRound(const Ptr<Data_Heros>& learner);
bool buyStat(const Ptr<Data_Heros>& learner, QData_Enum::StatsValName stat);

// The next level of a skill and of the Round costs several times as much. Who taps twice on the key hasn't seen that
// price: also a slow double tap buys one level.
void priceJumps(const Ref<Button>& key);

}  // namespace LevelPurchase
