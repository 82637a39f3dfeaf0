// The one fight that is going on: hero, foes, waves, clocks. Its rules stand in QCombat_Manager_*.h, by theme. All of it
// begins anew with each fight; scene parts read as none once their scene is gone.
#pragma once

#include "core/Data_StatsCombat.h"
#include "engine/Event.h"
#include "engine/Geometry.h"
#include "engine/object/Component.h"

struct Data_IA;
struct Data_RegionCombat;
struct Data_Skill;
struct Data_Warrior;
class Comp_Heros;
class Comp_Systems;
class Comp_Warrior;

namespace QCombat_Manager {

// --- What the rest of the game reads ---

inline bool gameStart;  // Set up; from now on fighters act.
inline bool combatEnd;  // Won or lost. A revival takes it back.

inline Ref<Comp_Heros> compHero;
inline Ref<Comp_Systems> compSystem;  // the scene's driver

inline Ptr<Data_StatsCombat> statsCombat;  // what happened so far
inline float timeSession;                  // seconds since it began, without great attacks
inline int hitComboNumber;                 // hits in a row
inline int deathTime, resurrection;        // times the hero fell asleep; times he was woken up

inline List<int> listeDataWarrior, listeDataIA;   // the stage's foes in order, and their brains
inline List<Ptr<Data_Warrior>> currentWarriors;   // on the field...
inline std::vector<Ref<Comp_Warrior>> compWarrios;  // ...and their bodies
inline Ptr<Data_RegionCombat> _currentRegion;

// A skill's emblem comes up on a gem, at that place; the hero begins the Round.
inline Event<Ptr<Data_Skill>, Vec3> OnSkillAppearsOnGrid;
inline Event<int> OnPlayerLaunchedGreatAttack;

// The speed of all fighters: 0 holds them, 1 is normal.
inline float CombatTimeScale = 1;
void SetCombatTimeScale(float timeScale);

}  // namespace QCombat_Manager
