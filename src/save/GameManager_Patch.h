// Brings the heroes and skills of an old save up to this version of the game.
#pragma once

namespace GameManager {

// Gives the live game's heroes and skills the pictures of the game's data, which saves don't hold, and its numbers
// where they are newer. The references are `heroesCache`, `skillCache` and `shopDATA`; what has none stays as it is.
void PatchGameResource();

}  // namespace GameManager
