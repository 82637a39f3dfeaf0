#include "combat/QCombat_Manager_Feedback.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/EffectPool.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_Waves.h"
#include "combat/QComp_Collision.h"
#include "core/DiveZiz_Number.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/QAsset_CollisionMatrice.h"
#include "engine/anim/Tween.h"
#include "engine/sound/Mixer.h"
#include "shell/QCore_CameraShake.h"
#include "shell/SoundManager.h"

namespace QCombat_Manager {

// --- Time and camera ---

namespace {

Ref<Object> _hitStopTweenHolder;

void shake(QComp_Character& one, float force, float seconds) {
  auto* shaker = one.animChar->get<QCore_CameraShake>();
  if (!shaker) shaker = &one.animChar->add<QCore_CameraShake>();
  shaker->Shake(force, seconds);
}

}  // namespace

void SetHitStopTweener(const Ref<Object>& go) { _hitStopTweenHolder = go; }

void Flash(QComp_Character& one, Color color, float seconds) {
  tween(one, 0, 1, seconds, [&one, color](float share) {
    one.OnTimeTint = lerp(color, one.ConstantTint(), share);
  }).then([&one] { one.OnTimeTint = QComp_Character::noTint; });
}

void HitStop(const Ref<QComp_Character>& attacker, const Ref<QComp_Character>& receiver, float seconds, float force,
             bool superArmor, bool parade) {
  if (!attacker || !attacker->animator || !receiver || !receiver->animator || !_hitStopTweenHolder) return;
  after(*_hitStopTweenHolder, 0.05f, [=] {
    if (!receiver || !_hitStopTweenHolder) return;
    bool broken = receiver->IsSuperArmorBroken, breaks = superArmor && broken;
    SetCombatTimeScale(breaks ? 0.05f : 0);
    float stop = superArmor || parade ? 0.25f : broken ? std::clamp(seconds * 1.25f, 0.18f, 0.5f) : seconds;
    float held = parade && dynamic_cast<Comp_Heros*>(receiver.get()) ? 0.5f : breaks ? 1.2f : stop;
    if (parade) {
      Flash(*receiver, {0, 12.4f, 110, 1}, 0.3f);
    } else {
      shake(*receiver, force, stop * 0.75f);
      Flash(*receiver, superArmor && !broken ? Color{100, 100, 100, 1} : Color{2, 0, 0, 1}, 0.2f);
    }
    after(*_hitStopTweenHolder, held, [receiver, breaks] {
      SetCombatTimeScale(1);
      if (breaks && receiver && !receiver->IsDying()) theMixer().playOnce(Clip("fight/stun"));
    });
  });
}

void CameraShake(float force, float seconds) {
  if (force > 0 && camShaker) camShaker->Shake(force, seconds);
}

void CameraShake(const Data_Skill& skill) {
  constexpr float forces[] = {0.1f, 0.15f, 0.15f, 0.25f, 0.35f};  // by QData_Enum::SkillIntensity
  if (skill.intensity >= 0 && skill.intensity < static_cast<int>(std::size(forces)))
    CameraShake(forces[skill.intensity], skill.IsUltra() ? 0.85f : 0.5f);
}

// --- Effects ---

Template EffectOf(int id) {
  static std::map<int, Template> known;
  if (id < 0) return {};
  auto found = known.find(id);
  if (found == known.end()) found = known.emplace(id, DiveZiz::GetCombatFX(id).result()).first;
  return found->second;
}

void Preload(const Template& effect) {
  if (effect) effect.source().eachInChildren<Drawable>([](Drawable& one) { one.preload(); });
}

Ref<Object> PlayFX(const Template& effect, Vec2 place, float scale) {
  if (!effect || !compSystem) return nullptr;
  Object* parent = terrainBg ? terrainBg.get() : &compSystem->object();
  Object& made = EffectPool::take(effect, *parent);
  // Beside a hero who has grown in front of all else.
  if (auto* group = made.get<DrawGroup>())
    group->layer = compHero && compHero->IsGreatAttack ? "Front" : effect.source().get<DrawGroup>()->layer;
  made.worldPosition(place);
  if (scale > 0) made.scale(made.scale() * scale);
  return made;
}

void PlayFX(const QCombat_CollisionCard& card, const QCombatCollisionImpactParams* impact, bool forceStdEffect) {
  auto& source = *card.colSource;
  if (Template own = forceStdEffect ? Template() : EffectOf(source.damageEffect)) {
    if (auto made = PlayFX(own, card.contactPoint)) {
      made->turn(made->turn() + source.damageEffectRotation.z + (source.damageEffectFlip ? 180.f : 0));
      made->scale(made->scale() * (Vec2{1, 1} + Vec2(source.damageEffectScale)));
    }
  } else if (impact) {
    if (auto made = PlayFX(impact->VfxAfterMath, card.contactPoint)) {
      made->turn(made->turn() + impact->VfxRotationAfterMath.z);
      made->scale(made->scale() * (Vec2{1, 1} + Vec2(impact->VfxScaleAfterMath)));
    }
  }

  if (!SoundManager::instance) return;
  auto family = DiveZiz::bdSFX.find(source.soundTipe);
  if (!forceStdEffect && family != DiveZiz::bdSFX.end() && family->second.has(source.damageSoundEffect)) {
    if (DiveZiz::Probabilite(source.playChance))
      SoundManager::instance->PlayCombatSFX(family->second[source.damageSoundEffect], source.volume, source.pitch);
  } else if (impact && impact->Sfx) {
    auto& sound = impact->SecondSfx && hitComboNumber % 2 ? impact->SecondSfx : impact->Sfx;
    SoundManager::instance->PlayCombatSFX(sound, impact->VolumeSfx, impact->PitchSfx);
  }
}

// --- Numbers ---

void SpawnDamageFX(const QCombatCollisionImpactParams* impact, Vec2 place, Color color, float scale,
                   const std::string& text) {
  if (!impact || !impact->DamageText || !compSystem || !compSystem->canvasCombat) return;
  Object& number = EffectPool::take(impact->DamageText, *compSystem->canvasCombat);
  number.worldPosition(place);
  number.scale(number.scale() * scale);
  if (auto* label = number.inChildren<Label>()) {
    label->text = text;
    label->color = color;
  }
}

void PlayDamageFX(const QCombatCollisionImpactParams* impact, Vec2 place, HitType type, int damage, float larger) {
  if (impact)
    SpawnDamageFX(impact, place, impact->DamageFxColor, larger + impact->DamageFxScale.x,
                  type == HitType::Break ? Data_GameVocab::GetTexte("Fight_Break") : std::to_string(damage));
}

// A softened hit is green as well: the plus tells them apart.
void SpawnHealFX(Vec2 place, int amount) {
  SpawnDamageFX(GetCollisionVfx(-1, -1), place, {0.56f, 1, 0.32f, 1}, 1, "+" + std::to_string(amount));
}

// --- How a hit looks ---

namespace {

Ptr<QAsset_CollisionMatrice> _collisionMatrice;

const QCombatCollisionImpactParams* lookUp(const Ptr<QCombatCollisionMatrice>& table, int striking, int struck,
                                           Impact how) {
  auto entry = table ? table->GetItem({striking, struck}) : nullptr;
  if (!entry) entry = _collisionMatrice->FallbackCollisionParams;
  if (!entry) return nullptr;
  return (how.superArmorBreak ? entry->SuperArmorBreakImpact
          : how.isSuperArmor  ? entry->SuperArmorImpact
          : how.isDefense     ? entry->DefensiveImpact
                              : entry->NormalImpact)
      .get();
}

}  // namespace

void SetCollisionMatrice(const Ptr<QAsset_CollisionMatrice>& matrice) {
  if (matrice) _collisionMatrice = matrice;
}

const QCombatCollisionImpactParams* GetCollisionVfx(int striking, int struck, Impact how) {
  return _collisionMatrice ? lookUp(_collisionMatrice->CollisionMatrice, striking, struck, how) : nullptr;
}
const QCombatCollisionImpactParams* GetMagicCollisionVfx(int element, int struck, Impact how) {
  return _collisionMatrice ? lookUp(_collisionMatrice->MagicCollisionMatrice, element, struck, how) : nullptr;
}

}  // namespace QCombat_Manager
