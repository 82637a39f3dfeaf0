// Sends heroes out exploring.
#pragma once

#include "engine/type/Ptr.h"

struct Data_Heros;

namespace QExploration_Manager {

// The hero is away, and neither fights nor learns.
inline bool IsHeroExploring(int /*idHero*/) { return false; }
// False when the hero is out already.
bool SendHeroExploration(const Ptr<Data_Heros>& hero, int idContinent);

}  // namespace QExploration_Manager
