#include "worldmap/QExploration_Manager.h"

#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "heroes/Data_Heros.h"
#include "worldmap/QExploration_Data.h"

bool QExploration_Manager::SendHeroExploration(const Ptr<Data_Heros>& hero, int idContinent) {
  if (!hero || !GameManager::data) return false;
  auto& running = GameManager::data->GameSavedEvo->gameEvo->explorationsEnCours;
  if (running.find([&](auto& one) { return one && one->IdHero == hero->id; })) return false;
  auto exploration = make<QExploration_HeroExplorationData>();
  exploration->IdHero = hero->id;
  exploration->IdContinent = idContinent;
  exploration->dateDeDebutExploration = theClock().unixSeconds();
  exploration->dureeDexplorationEnSec = GameManager::Exploration_GetDuree(hero);
  running.add(exploration);
  return true;
}
