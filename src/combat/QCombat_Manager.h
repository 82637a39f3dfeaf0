// The one fight that is going on: hero, foes, clocks, how it ended. What is made by perFight() begins anew with each;
// scene parts read as none once their scene is gone. The rules stand in QCombat_Manager_*.h, by theme:
//
//   Setup, End        how a fight begins and ends
//   Waves, Line       who comes when, who stands where
//   Charge            what broken gems are worth: attacks, skills, the Round
//   Glyphs            breakfast
//   Hits, Feedback    who touches whom, what shows
//   Levels            how strong foes are; healing; pictures
//   StaticEffects     rules that a lesson suspends
#pragma once

#include "combat/PerFight.h"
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

inline auto& gameStart = perFight<bool>();       // Set up; from now on fighters act.
inline auto& combatEnd = perFight<bool>();       // Won or lost. A revival takes it back.
inline auto& outcome = perFight<Outcome>();      // Decided once, when it ends. Whatever follows reads this.
inline auto& canShowMenuEnd = perFight<bool>();  // The last window is still to come.
inline auto& attackMax = perFight<bool>();

inline Ref<Comp_Heros> compHero;
inline Ref<Comp_Systems> compSystem;  // the scene's driver

// What happened so far.
inline auto& statsCombat = perFight<Ptr<Data_StatsCombat>>([] { return make<Data_StatsCombat>(); });
inline auto& timeSession = perFight<float>();          // whole seconds since it began, without great attacks
inline auto& timeSessionChrono = perFight<float>();    // and the present one
inline auto& timeSinceStartSession = perFight<int>();  // the same, for brains
inline auto& hitComboNumber = perFight<int>();         // hits in a row...
inline auto& chronoHitCombo = perFight<float>();       // ...and the seconds left for the next one
constexpr float delayHitCombo = 5;
inline auto& deathTime = perFight<int>();  // times the hero fell asleep
inline int resurrection;                   // times he was woken up, in all fights

inline auto& listeDataWarrior = perFight<List<int>>();                  // the stage's foes in order...
inline auto& listeDataIA = perFight<List<int>>();                       // ...and their brains
inline auto& currentWarriors = perFight<List<Ptr<Data_Warrior>>>();     // on the field...
inline auto& compWarrios = perFight<std::vector<Ref<Comp_Warrior>>>();  // ...and their bodies
inline auto& _currentRegion = perFight<Ptr<Data_RegionCombat>>();

// It is set up, and nothing keeps it from beginning any more.
inline Event<> OnFightStands;
// A skill's emblem comes up on a gem, at that place; gems that the fight has heard of; the hero begins the Round.
inline Event<Ptr<Data_Skill>, Vec3> OnSkillAppearsOnGrid;
inline Event<int> OnPuzzleMatchedCard;
inline Event<int> OnPlayerLaunchedGreatAttack;

// --- One frame ---

void Update(float delta);

// --- Time: the speed of all fighters. 0 holds them, 1 is normal ---

inline auto& CombatTimeScale = perFight<float>([] { return 1.f; });
void SetCombatTimeScale(float timeScale);
void SetAnimatorTimeScale(const Ref<Animator>& one, float timeScale);
// From now on these go by the fight's time: all that are below.
void AddAnimator(const Object& body);

}  // namespace QCombat_Manager
