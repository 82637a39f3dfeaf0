// What progress opens: heroes, skills and glyphs by the player's stars, continents by the story. New ones are also
// listed for the pop-ups of the map.
#pragma once

#include "engine/task/Task.h"

struct Data_Heros;

namespace GameManager {

// Who joins comes with what he can do from the start, however he came.
void Welcome(Data_Heros& hero);
void CheckHeroUnlock();
void UnlockPerso(int idHero);
void CheckUnLockSkills();
void UnlockContinent(int idContinent);
// Glyphs must be found before stars can open them.
Task<> CheckUnlockGlyphe();

bool IsGlypheEquipable(int idGlyphe);
bool IsGlypheDecouvert(int idGlyphe);

}  // namespace GameManager
