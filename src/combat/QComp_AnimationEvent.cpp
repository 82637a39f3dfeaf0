#include "combat/QComp_AnimationEvent.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Magic.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/EffectPool.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QComp_Collision.h"
#include "combat/QComp_ShootMagic.h"
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/object/Call.h"
#include "shell/SoundManager.h"

FIELDS(QComp_AnimationEvent, from, weight, squeak)
ACTIONS(QComp_AnimationEvent, Here, Home, Foe, Foes, InstantiateObject, Sound, Shake, Step, Arrive, Squeak)

namespace {
constexpr float heavy = 1.3f;
}

void QComp_AnimationEvent::show(const std::string& effect, Vec2 place, const std::string& tint, float larger) {
  auto made = QCombat_Manager::PlayFX(Template(effect), place, larger);
  if (!made || tint.empty()) return;
  if (auto* group = made->get<DrawGroup>()) group->color = colorOf(tint);
}

void QComp_AnimationEvent::onStart() {
  using namespace QCombat_Manager;
  auto* animator = object().get<Animator>();
  auto* fighter = object().inParents<QComp_Character>();
  if (!animator || !animator->animation || !fighter) return;
  fighter->object().eachInChildren<SpriteRenderer>([](SpriteRenderer& one) { one.shines = true; });
  for (auto& clip : animator->animation->clips)
    for (auto& event : clip.events)
      if (auto name = event.with.empty() ? std::nullopt : event.with[0].as<std::string>();
          name && name->starts_with("effects/"))
        Preload(*name);
  object().eachInChildren<QComp_ShootMagic>([](QComp_ShootMagic& hand) { Preload(EffectOf(hand.prefabAnimFx)); });
  object().eachInChildren<QComp_Collision>([](QComp_Collision& blade) { Preload(EffectOf(blade.damageEffect)); });
  auto* foe = dynamic_cast<Comp_Warrior*>(fighter);
  Ptr<QData_Warrior> data = foe ? Ptr<QData_Warrior>(foe->dataWarrior) : GameManager::data->heroActuelData;
  if (data)
    for (int effect : data->fxsUsed) Preload(EffectOf(effect));
}

void QComp_AnimationEvent::Here(std::string effect, std::string tint, float larger) {
  show(effect, (from ? *from : object()).worldPosition(), tint, (larger > 0 ? larger : 1) * weight);
}

void QComp_AnimationEvent::Home(std::string effect, std::string tint, float larger) {
  show(effect, object().worldPosition(), tint, (larger > 0 ? larger : 1) * weight);
}

void QComp_AnimationEvent::Foe(std::string effect, std::string tint, float larger) {
  if (!object().inParents<Comp_Heros>()) {
    if (auto& hero = QCombat_Manager::compHero) show(effect, hero->object().worldPosition(), tint, larger);
  } else if (auto place = QCombat_Manager::GetWaypointTarget(0)) {
    show(effect, place->object().worldPosition(), tint, larger);
  }
}

void QComp_AnimationEvent::Foes(std::string effect, std::string tint, float larger) {
  if (!object().inParents<Comp_Heros>()) return Foe(effect, tint, larger);
  for (auto& place : QCombat_Manager::wpList)
    if (place && place->occupied()) show(effect, place->object().worldPosition(), tint, larger);
}

void QComp_AnimationEvent::InstantiateObject(std::string effect, int place) {
  auto& line = QCombat_Manager::wpList;
  if (effect.empty() || place < 0 || place >= static_cast<int>(line.size()) || !line[place]->occupant) return;
  auto made = QCombat_Manager::PlayFX(effect, (from ? *from : object()).worldPosition());
  if (!made) return;
  // Arrived or not, nobody waits longer for it.
  constexpr float longest = 2;
  auto* spell = made->inChildren<Comp_Magic>();
  if (!spell) return made->get<Comp_MagicHolder>()->endIn(longest);
  auto& hero = GameManager::data->heroActuelData;
  spell->speedPerso = {20, 0};
  spell->begin(hero && hero->skillEnCours ? DiveZiz::Clone(hero->skillEnCours) : nullptr, false,
               line[place]->occupant->object().worldPosition());
  spell->DestroyMagic(longest);
}

void QComp_AnimationEvent::Sound(std::string clip, float volume, float pitch) {
  if (SoundManager::instance)
    SoundManager::instance->PlayCombatSFX(Clip(clip), volume > 0 ? volume : 1, pitch > 0 ? pitch : 1);
}

void QComp_AnimationEvent::Shake(float force, float seconds) { QCombat_Manager::CameraShake(force, seconds); }

void QComp_AnimationEvent::Step() {
  if (weight <= heavy) return;
  Home("effects/dust", "", 1);
  Sound("foes/blow-large", 0.5f, 0.7f);
  Shake(0.08f * weight, 0.2f);
}

void QComp_AnimationEvent::Arrive() {
  if (weight <= heavy) return;
  Home("effects/sound", "#FFCF3D", 1);
  Sound("jingles/boss", 1, 1);
  Shake(0.2f, 0.7f);
}

void QComp_AnimationEvent::Squeak() {
  if (!squeak.empty()) Sound(squeak, 0.8f, 1);
}
