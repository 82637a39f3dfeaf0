// Foes come in waves; between two of them the hero walks on, and the land passes by.
#pragma once

#include "combat/QCombat_Manager.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/object/Template.h"

class QCombatSystem_HudEnemy;

namespace QCombat_Manager {

// An enemy of the stage, ready to come.
struct CachedWarrior {
  Ref<Comp_Warrior> body;
  Ptr<Data_Warrior> data;  // its own
  Ptr<Data_IA> brain;
  Ref<Object> shadow;
  Ref<QCombatSystem_HudEnemy> hud;
};
inline auto& WarriorCache = perFight<std::vector<CachedWarrior>>();  // in the stage's order
constexpr int MaxInvocationPerWarrior = 5;

inline auto& checkpointVaguesWarrior = perFight<List<int>>();  // how many have come by the end of each wave
inline auto& nextVague = perFight<int>();
inline auto& currentVague = perFight<int>();  // where the present one ends...
inline auto& lastVague = perFight<int>();     // ...and where it begins
inline auto& triggerEndWaveButNoNewWave = perFight<bool>();

// Whether the next wave may come: everybody is gone, and no lesson holds it back.
bool CanCreateVague();
void CreateVague(int wave);
// False as long as the hero isn't ready to walk.
bool StartTravelling();
void OnTravelFinnished();

inline Ref<Object> terrainBg;
inline auto& terrainIsMoving = perFight<bool>();
inline auto& decorIsFaded = perFight<bool>();
inline auto& moveUnit = perFight<float>();       // the screen's width, in the world
inline auto& HeroMoveVector = perFight<Vec3>();  // how far the land went in the last frame
void KeepTerrainInBounds();
// Great attacks leave the land behind.
void AlphaDecor(float alpha);
// The land's pictures, and how opaque each is.
inline auto& _decorRenderers = perFight<std::vector<std::pair<Ref<SpriteRenderer>, float>>>();

}  // namespace QCombat_Manager
