// What happens each time the player comes to the map, whatever the map shows.
#include "core/GameManager.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "heroes/Data_Heros.h"
#include "worldmap/UI_WinContinent.h"

using GameManager::data;

void UI_WinContinent::arrive() {
  HerosDataInit();
  ++data->nbTimeWorldMap;
}

// Everybody is rested.
void UI_WinContinent::HerosDataInit() {
  for (auto& hero : data->heroesData)
    if (hero) hero->SoigneTout(true);
  GameManager::CheckUnLockSkills();
}
