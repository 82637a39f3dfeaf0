// The way into a fight.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/List.h"
#include "engine/type/Ptr.h"

struct Data_Glyphe;

namespace GameManager {

// Plays the slideshows between two stages, takes a bolt, saves and goes to the fight. `idPreviousStage` is the stage
// just played when one leads to the next, else -1. `pay` takes what else the fight costs, together with the bolt.
// Nothing happens while the game already changes scene.
Task<> LaunchCombat(int idHero, int idScenario, int idContinent, List<std::pair<Ptr<Data_Glyphe>, int>> glyphes,
                    int idPreviousStage = -1, std::function<void()> pay = {});
// The present stage again.
void NextCombat();

}  // namespace GameManager
