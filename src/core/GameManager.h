// The hub of the game: the player's game, what one feature leaves for the next, and the scenes. Numbers that tune the
// game stand in GameManager_Tuning.h, each group of rules in a header of its own: GameManager_Score.h, _Cost.h...
#pragma once

#include "core/QData_Enum_Game.h"
#include "engine/Event.h"
#include "engine/Geometry.h"
#include "engine/type/List.h"
#include "engine/type/Ptr.h"

struct Data_EvoMission;
struct Data_Glyphe;
struct Data_Heros;
struct Data_ScenarioCombat;
struct Data_Skill;
struct QData_ExplorationEvo;
struct QData_GameManager;
struct Zorarivoroz_ShopData;

namespace GameManager {

inline Ptr<QData_GameManager> data;

// The fight being launched or played: its stage, the progress on it, the glyphs taken along with their number.
inline Ptr<Data_ScenarioCombat> scenCombatActuel;
inline Ptr<Data_EvoMission> missionActuelle;
inline List<std::pair<Ptr<Data_Glyphe>, int>> listGlypheEquiper;

// Read once from the game's data.
inline Ptr<QData_ExplorationEvo> dataExplorationEvo;
inline List<Ptr<Data_Heros>> heroesCache;
inline List<Ptr<Data_Skill>> skillCache;
inline Ptr<Zorarivoroz_ShopData> shopDATA;

// What the map remembers while the player is elsewhere.
inline int previousModeGameplay;
inline int lastSatgePlayed_StoryVar;
inline Vec2 lastStagePlayed_Position;
inline int maxHeroStrengthLvl, maxHeroDefenseLvl;

inline float tempsAbsence;                  // seconds that the player was away before this start
inline std::int64_t EX_sessionDateLastEnd;  // when the run before ended
inline int synchro_NbreSyncAccount;
inline List<float> counterForAddOneHP;  // by hero, for old saves

inline bool nodisplayWinSystem;  // the player wants no more of these messages
// Developers' switches.
inline bool simulateSaveLaunched, debug_skillTjrsFull, testQuenbyForceRebootPub;

// The new country's code.
inline Event<std::string> OnCountryChanged;

// --- Pause ---

inline bool isGamePause;
// Stops the game's time or lets it go on.
void PauseGame();

// --- Language ---

// The player's language for servers: "fr".
std::string Locale();
std::string GetLangageCode(QData_Enum::Langue langue);

// --- Scenes ---

inline constexpr char nameSceneLogo[] = "Scene_Logo", nameSceneTitre[] = "Scene_Titre",
                      nameSceneContinent[] = "Scene_Continent", nameSceneLoading[] = "Scene_Loading",
                      nameSceneDiapo[] = "Scene_Diapo", nameScenePuzzle[] = "Scene_Puzzle";
// By QData_Enum::SceneLoad.
inline constexpr const char* nameScenes[] = {nameSceneLogo,    nameSceneTitre, nameSceneContinent,
                                             nameSceneLoading, nameSceneDiapo, nameScenePuzzle};
QData_Enum::SceneLoad CurrentScene();
inline std::string asyncScene;  // ready, and held back: LancerLoading shows it

// --- What stands in the save root ---

// Ids of the glyphs packed for the next fight: the save's own list, or an empty one.
List<int> listIdGlypheEquiper();

// Puts all of this where it is at the start, with a new game.
void Reset();

}  // namespace GameManager
