// How a fight begins.
#pragma once

#include "combat/QCombat_Manager_Waves.h"
#include "engine/object/Template.h"

class Camera;
class QCombatSystem_HudEnemy;
struct Data_Heros;
struct Data_ScenarioCombat;

namespace QCombat_Manager {

// Sets a stage up and lets it begin; the player goes back to the map where that can't be.
Task<> NewGame(Ptr<Data_ScenarioCombat> stage, Ptr<Data_RegionCombat> region, Ref<Camera> camera);
// Everything as before a fight.
void Clear();
// Gives up: a fight that can't be set up.
void Abandon(const std::string& reason);

void SpawnHero(const Ptr<Data_Heros>& hero);
Ref<Object> SpawnTerrain(const Template& land, const Ref<Camera>& camera, int sections, Object& parent);
// An enemy's body, hidden, where enemies come from.
CachedWarrior MakeWarrior(const Ptr<Data_Warrior>& data, const Ptr<Data_IA>& brain);
// Brings an enemy's body to life. False when a piece is missing.
bool RegisterEnemy(const Ref<Comp_Warrior>& warrior, const Ptr<Data_Warrior>& data, const Ptr<Data_IA>& ia,
                   const Ref<QCombatSystem_HudEnemy>& hud, const Ref<Object>& shadow, int number);
// Where a stage is fought: in a land of its own, else in one of its region's. The fight draws it, windows show the
// same.
Template LandOf(const Data_ScenarioCombat& stage, const Data_RegionCombat& region);
// The hero is below the level that the stage itself asks for.
bool LevelScenarioCombatPrioritaire(int heroLevel);

}  // namespace QCombat_Manager
