// Who fights, whether a stage can be played, and the progress on stages.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/List.h"
#include "engine/type/Ptr.h"

struct Data_EvoMission;
struct Data_Glyphe;
struct Data_Heros;
struct Data_RegionCombat;
struct Data_ScenarioCombat;
struct Data_Skill;
struct QData_Continent;

namespace GameManager {

// The ids of all heroes whom this run of the game has sent into a fight, in order.
inline List<int> regenHerosEnCombat;

// Makes a hero the present one; the first hero when there is none of this id. False without heroes.
bool SwapHeros(int idHero);

// Whether all four exist and please the caller (an empty test does), and there is energy.
Task<bool> CanLauchThisCombat(int idHero, int idScenario, int idContinent, int idRegion,
                              std::function<bool(const Ptr<Data_Heros>&)> heroCondition,
                              std::function<bool(const Ptr<Data_ScenarioCombat>&)> scenarioCondition,
                              std::function<bool(const Ptr<QData_Continent>&)> continentCondition,
                              std::function<bool(const Ptr<Data_RegionCombat>&)> regionCondition, bool skipEnergy);

// Earlier ways to another scene. The first call gets the loading scene ready, the next one shows it.
void LanceCombat(int stage);
void LanceCarteContinent(const std::string& tag);
void LancerLoading();
void LanceTitreLogo(bool skipLogo);

// Whether the player has reached the glyphs.
Task<bool> CanShowHudGlyphes();

// --- Progress; none where there is none ---

Ptr<Data_EvoMission> GetEvoMission(int idContinent, int idScenario);
// The very list of the live game.
List<Ptr<Data_EvoMission>> GetEvoMissionByContinent(int idContinent);
Ptr<Data_Skill> GetSkillEvoById(int idSkill);

}  // namespace GameManager
