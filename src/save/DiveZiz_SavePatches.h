// Brings a game that was just loaded, or just begun, up to what the game's data says now.
#pragma once

#include "engine/task/Task.h"

namespace DiveZiz {

// `fromMigration`: the save came from the very first format. Works on the live state, which is saved with the next
// save.
Task<> ApplySavePatches(bool fromLoadedGame, bool fromMigration);

// Completes the heroes: new ones join, and those who have no skills yet get them; with `lockedToo` all who wait to be
// unlocked are made anew.
Task<> PatchHeroData(bool lockedToo = true);

// Counts the stars of each continent anew. Stages that the story has not reached lose theirs.
Task<> PatchEtoiles();

// Puts skills into the slots of heroes who have none there. True when it ran; it does so once for each save.
bool ApplyAutoEquipe();

}  // namespace DiveZiz
