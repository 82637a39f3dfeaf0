// What the player sees and hears of a hit: all stands still, the struck one flashes and shakes, something bursts, a
// number rises. None of it changes what the hit does.
#pragma once

#include "combat/QCombat_Manager.h"
#include "engine/object/Template.h"

class QComp_Character;
class QCore_CameraShake;
struct QAsset_CollisionMatrice;
struct QCombat_CollisionCard;
struct QCombatCollisionImpactParams;

namespace QCombat_Manager {

// --- Time and camera ---

inline Ref<QCore_CameraShake> camShaker;
// The object whose tweens end a standstill: one that lives as long as the fight.
void SetHitStopTweener(const Ref<Object>& go);

// From a colour back to what the fighter looks like.
void Flash(QComp_Character& one, Color color, float seconds);
// `superArmor`: the struck one held its armour, or lost it by this hit. `parade`: it was guarded.
void HitStop(const Ref<QComp_Character>& attacker, const Ref<QComp_Character>& receiver, float seconds, float force,
             bool superArmor, bool parade);
void CameraShake(float force, float seconds);
void CameraShake(const Data_Skill& skill);

// --- Effects, by number: assets/data/effects.json ---

// None for a number below 0.
Template EffectOf(int id);
// Reads what an effect shows before the moment in which it shows it.
void Preload(const Template& effect);
// At a place in the world, where the land takes it along. None without an effect.
Ref<Object> PlayFX(const Template& effect, Vec2 place, float scale = 1);
void PlayFX(const QCombat_CollisionCard& card, const QCombatCollisionImpactParams* impact, bool forceStdEffect);

// --- Numbers ---

enum class HitType { Normal, Armoured, Stunned, Break, None };
void PlayDamageFX(const QCombatCollisionImpactParams* impact, Vec2 place, HitType type, int damage, float larger = 1);
void SpawnDamageFX(const QCombatCollisionImpactParams* impact, Vec2 place, Color color, float scale,
                   const std::string& text);
// In green.
void SpawnHealFX(Vec2 place, int amount);

// --- How a hit looks: assets/data/impacts.json ---

void SetCollisionMatrice(const Ptr<QAsset_CollisionMatrice>& matrice);

struct Impact {
  bool isDefense = false, isSuperArmor = false, superArmorBreak = false;
};
// By what strikes and what is struck (QData_Enum::CollisionMaterial); by element. None without a table.
const QCombatCollisionImpactParams* GetCollisionVfx(int striking, int struck, Impact how = {});
const QCombatCollisionImpactParams* GetMagicCollisionVfx(int element, int struck, Impact how = {});

}  // namespace QCombat_Manager
