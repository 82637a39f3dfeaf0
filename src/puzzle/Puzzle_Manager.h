// The only door to the board. The fight builds it, steps it and reads its match card; screens, enemies and scripted
// scenes ask and command. Without a board nothing happens, and answers are those of an idle one.
#pragma once

#include "core/QData_Enum_Puzzle.h"
#include "core/records/Int4.h"
#include "engine/Event.h"
#include "engine/object/Template.h"
#include "engine/sound/Clip.h"
#include "engine/task/Task.h"
#include "engine/type/Plane.h"

class Camera;
class Puzzle_Gem;
struct Data_Glyphe;
struct Data_Heros;
struct Data_MaladieGem;
struct Data_PatternPuzzle;
struct Data_RegionCombat;
struct Data_Skill;
struct Puzzle_MatchCard;

namespace Puzzle_Manager {

// --- What the finger has hold of ---

inline Ref<Puzzle_Gem> TouchStartGem, TouchGem;  // where it came down; the neighbour that it points to
inline Ref<Puzzle_Gem> TouchEndGem;              // where it was lifted, for one frame
inline Ref<Puzzle_Gem> TouchStartGemCache;       // what a tap would break: none once the finger has moved away
inline bool HaveSwapped;                         // since it came down

// --- State ---

inline bool AllowInputs;   // the fight lets the player play, frame by frame
inline bool FreezeInputs;  // until "Go!"
inline bool PuzzlePaused, PuzzleInit, BonusDestroyDone;
inline bool CombosMax;  // the gauge of the Round is full
inline bool GemsWatch;  // The hero plays a Round: in the dark all eyes are on him.
inline int ComboCount;
inline bool PuzzleDebug;
inline Ptr<Puzzle_MatchCard> PuzzleMatchCard;
constexpr float EndGameTimeScale = 1.3f;
Ptr<Data_Heros> HeroActuel();

inline Event<int> OnGemSwap;                               // the player's moves
inline Event<Vec3, int, QData_Enum::GemColor> OnGemBreak;  // where, its level and colour
inline Event<Ptr<Data_Glyphe>> OnGlypheConsume;

// --- Life ---

bool Initialize(const Ptr<Data_RegionCombat>& region, const Ref<Camera>& camera);
bool Initialize(const List<QData_Enum::GemColor>& colors, const Ref<Camera>& camera);
void UpdatePuzzleGame(float delta);
void PausePuzzle(bool v);
void EndGame();
void Dispose();
void ResetInputs();
// Everything as before the first fight.
void Reset();

// --- Told by the board ---

void OnGemSwapFunction(int count);
void OnGemSingleDestroy(Vec3 position, int gemLv, QData_Enum::GemColor color);
void OnGemDestroy(Int2 cell, int gemLv, const Ptr<Data_Glyphe>& glyphe, const Ptr<Data_Skill>& emblem, int combo,
                  float multiplier);

// --- Questions ---

bool CheckStatisEffect(QData_Enum::TypeEtatStaticPuzzle effect);
bool CheckGridBonus(QData_Enum::BonusGridType bonus);
int GetBlasonInGrid(int id);
int GetMaladieInGrid(int id);
int GetGlypheInGrid(int id);
bool BlasonPresentInGrid();
// A gem to point at, and the camera that shows it.
bool TryGetGemWithSkill(Box& box, Ref<Camera>& camera, const Ptr<Data_Skill>& skill);
bool TryGetGemWithGlyphe(Box& box, Ref<Camera>& camera, const Ptr<Data_Glyphe>& glyphe);
bool TryGetGemWithMaladie(Box& box, Ref<Camera>& camera, const Ptr<Data_MaladieGem>& disease);
bool TryGetGemWithLevel(Box& box, Ref<Camera>& camera, int level);

// --- Commands ---

// Where the emblem went; x is minus infinity when no gem could take it.
Vec3 CreateBlason(const Ptr<Data_Skill>& skill);
void CreateMaladie(const Ptr<Data_MaladieGem>& disease, const Ptr<Data_PatternPuzzle>& pattern, int count,
                   bool attackGem4, bool attackGem5, bool destroyBlason, bool destroyGlyphe, float delay);
inline void CreateGlyphe(const Ptr<Data_Glyphe>&) {}
void OnGemBroken(int count);
void OnEnemyDied(int count);
void OnAttackJaugeUp(int count);

// --- Effects: Puzzle_Manager_Effects.cpp ---

void ApplyGlypheEffect(const Ptr<Data_Glyphe>& glyphe);
// The list itself counts from now on, not a copy.
void ApplyStatisEffects(const List<QData_Enum::TypeEtatStaticPuzzle>& effects);
void AddPassiveEffect(QData_Enum::TypeEtatStaticPuzzle effect);
void RemovePassiveEffect(QData_Enum::TypeEtatStaticPuzzle effect);
Task<> HitGridWithSkill(Ptr<Data_Skill> skill);
void VFXGridWithSkill(const Ptr<Data_Skill>& skill);
void PlayGridVFx(const Template& effect, float delay);
void playSfxOnGrid(const Clip& clip, int priority, float pitch);
Task<> DeleteSkillGemsFromGrid(Cancel cancel);
Task<> DeleteSpecialGemsFromGrid(Cancel cancel);
void SlowDownPuzzle(float duration, float speed, float transition);
void ShakePuzzle(float amplitude, float duration);
void SetGridBGColor(Color color);
void SetGridCellColor(Color color);
void TintGems(Color color);

}  // namespace Puzzle_Manager
