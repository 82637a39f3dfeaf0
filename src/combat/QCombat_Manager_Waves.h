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
inline std::vector<CachedWarrior> WarriorCache;  // in the stage's order
constexpr int MaxInvocationPerWarrior = 5;

inline List<int> checkpointVaguesWarrior;       // how many have come by the end of each wave
inline int nextVague, currentVague, lastVague;  // the next wave; the end and the start of the present one
inline bool triggerEndWaveButNoNewWave;

// Whether the next wave may come: everybody is gone, and no lesson holds it back.
bool CanCreateVague();
void CreateVague(int wave);
// False as long as the hero isn't ready to walk.
bool StartTravelling();
void OnTravelFinnished();

inline Ref<Object> terrainBg;
inline bool terrainIsMoving, decorIsFaded;
inline float moveUnit;       // the screen's width, in the world
inline Vec3 HeroMoveVector;  // how far the land went in the last frame
void KeepTerrainInBounds();
// Great attacks leave the land behind.
void AlphaDecor(float alpha);
inline std::vector<std::pair<Ref<SpriteRenderer>, float>> _decorRenderers;  // and how opaque each is

}  // namespace QCombat_Manager
