// Sends heroes out exploring.
#pragma once

#include "engine/type/Ptr.h"

struct Data_Heros;

namespace QExploration_Manager {

// False when the hero is out already.
bool SendHeroExploration(const Ptr<Data_Heros>& hero, int idContinent);

}  // namespace QExploration_Manager
