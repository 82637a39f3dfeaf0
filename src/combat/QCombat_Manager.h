// The one fight that is going on: hero, foes, clocks, how it ended. All of it begins anew with each fight; scene parts
// read as none once their scene is gone. The rules stand in QCombat_Manager_*.h, by theme:
//
//   Setup, End        how a fight begins and ends
//   Waves, Line       who comes when, who stands where
//   Charge            what broken gems are worth: attacks, skills, the Round
//   Glyphs            breakfast
//   Hits, Feedback    who touches whom, what shows
//   Levels            how strong foes are; healing; pictures
//   StaticEffects     rules that a lesson suspends
#pragma once

#include "core/records/Data_StatsCombat.h"
#include "engine/Event.h"
#include "engine/Geometry.h"
#include "engine/object/Component.h"

class Animator;
class Comp_Heros;
class Comp_Systems;
class Comp_Warrior;
struct Data_IA;
struct Data_RegionCombat;
struct Data_Skill;
struct Data_Warrior;

namespace QCombat_Manager {

// --- State ---

enum class Outcome { Open, Won, Lost };

inline bool gameStart;       // Set up; from now on fighters act.
inline bool combatEnd;       // Won or lost. A revival takes it back.
inline Outcome outcome;      // Decided once, when it ends. Whatever follows reads this.
inline bool canShowMenuEnd;  // The last window is still to come.
inline bool attackMax;

inline Ref<Comp_Heros> compHero;
inline Ref<Comp_Systems> compSystem;  // the scene's driver

inline Ptr<Data_StatsCombat> statsCombat = make<Data_StatsCombat>();  // what happened so far
inline float timeSession;          // whole seconds since it began, without great attacks
inline float timeSessionChrono;    // and the present one
inline int timeSinceStartSession;  // the same, for brains
inline int hitComboNumber;         // hits in a row...
inline float chronoHitCombo;       // ...and the seconds left for the next one
constexpr float delayHitCombo = 5;
inline int deathTime, resurrection;  // times the hero fell asleep; times he was woken up

inline List<int> listeDataWarrior, listeDataIA;     // the stage's foes in order, and their brains
inline List<Ptr<Data_Warrior>> currentWarriors;     // on the field...
inline std::vector<Ref<Comp_Warrior>> compWarrios;  // ...and their bodies
inline Ptr<Data_RegionCombat> _currentRegion;

// It is set up, and nothing keeps it from beginning any more.
inline Event<> OnFightStands;
// A skill's emblem comes up on a gem, at that place; gems that the fight has heard of; the hero begins the Round.
inline Event<Ptr<Data_Skill>, Vec3> OnSkillAppearsOnGrid;
inline Event<int> OnPuzzleMatchedCard;
inline Event<int> OnPlayerLaunchedGreatAttack;

// --- One frame ---

void Update(float delta);

// --- Time: the speed of all fighters. 0 holds them, 1 is normal ---

inline float CombatTimeScale = 1;
void SetCombatTimeScale(float timeScale);
void SetAnimatorTimeScale(const Ref<Animator>& one, float timeScale);
// From now on these go by the fight's time: all that are below.
void AddAnimator(const Object& body);

}  // namespace QCombat_Manager
