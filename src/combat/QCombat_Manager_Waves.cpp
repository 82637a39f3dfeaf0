#include "combat/QCombat_Manager_Waves.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombatSystem_HudEnemy.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QCombat_Manager_Setup.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat/QCore_CameraFullScopeAdjust.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QStoryboarding_RoleTrigger.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "engine/Clock.h"
#include "engine/anim/Tween.h"
#include "engine/sound/Mixer.h"

using QData_Enum::TipePageDeclencheur;
using QStoryboarding_RoleTrigger::TriggerEvent;

namespace QCombat_Manager {

// --- Waves ---

bool CanCreateVague() {
  if (!checkpointVaguesWarrior.has(nextVague) || !currentWarriors.empty()) return false;
  if (!CheckStatisEffect(TypeEtatStaticCombat::No_NextWave)) return true;
  if (!std::exchange(triggerEndWaveButNoNewWave, true)) TriggerEvent(TipePageDeclencheur::OnEndWave);
  return false;
}

void CreateVague(int wave) {
  if (!checkpointVaguesWarrior.has(wave)) return;
  std::erase(wpList, nullptr);
  if (wpList.empty()) return DiveZiz::LogError("[Combat Manager] - No Waypoint");
  lastVague = currentVague;
  currentVague = checkpointVaguesWarrior[wave];
  for (int i = lastVague; i < currentVague; ++i) {
    if (i >= static_cast<int>(WarriorCache.size())) {
      DiveZiz::LogError("[Combat Manager] - Warrior at index {0} is out of bound. Cache count={1}", i,
                        WarriorCache.size());
      continue;
    }
    auto& [body, data, brain, shadow, hud] = WarriorCache[i];
    if (!body || !data) {
      auto is = [](bool there) { return there ? "there" : "missing"; };
      DiveZiz::LogError(
          "[Combat Manager] - Cannot spawn the warrior at index {0}: body {1}, data {2}, shadow {3}, gauges {4}", i,
          is(!!body), is(!!data), is(!!shadow), is(!!hud));
      continue;
    }
    body->object().active(true);
    data->SoigneTout(false);
    if (shadow) shadow->active(true);
    if (hud) hud->object().active(true);
    if (!RegisterEnemy(body, data, brain, hud, shadow, i)) {
      DiveZiz::LogError("[Combat Manager] - Unable to register warrior {0}", body->object().name);
      continue;
    }
    currentWarriors.add(data);
    compWarrios.push_back(body);
    body->MoveToWaypoint();
    auto& met = GameManager::data->enemisRencontres;
    if (!met.contains(data->id)) met.add(data->id);
  }
  if (nextVague == wave) nextVague = wave + 1;
}

// --- The way to the next one ---

namespace {

// Whoever comes next gets his body now: its pictures are read while the hero walks.
void dressNextWave() {
  if (!checkpointVaguesWarrior.has(nextVague)) return;
  int end = std::min(checkpointVaguesWarrior[nextVague], static_cast<int>(WarriorCache.size()));
  for (int i = currentVague; i < end; ++i) {
    auto& [body, data, brain, shadow, hud] = WarriorCache[i];
    if (!body || !data) continue;
    body->InitialiseCharacter(data, brain, shadow, hud);
    if (body->animChar) body->animChar->eachInChildren<Drawable>([](Drawable& one) { one.preload(); });
  }
}

}  // namespace

bool StartTravelling() {
  auto& hero = *compHero;
  if (!hero.PlayingAnimation().is("Stance")) {
    hero.EnableTriggerAttack("Return", true);
    return false;
  }
  triggerEndWaveButNoNewWave = false;
  hero.EnableTriggerAttack("Attack1", false);
  if (hero.indexCombo >= 0) hero.etatCombo = hero.indexCombo > 0 || hero.comboList.size() == 2 ? 2 : 0;
  SetAnimatorTimeScale(hero.animator, CombatTimeScale);
  hero.PlayAnimation("Hero_Move_Deb");
  dressNextWave();

  // Carried by the driver: the land's own tweens are stopped whenever the Round begins.
  float way = std::min(moveUnit, 5.f), seconds = way / compSystem->speedTerrainMove;
  if (auto& layer = compSystem->CombatLayer) {
    moveToPoint(*layer, layer->worldPosition() + Vec3{way, 0}, seconds).then(OnTravelFinnished);
  } else if (terrainBg) {
    Vec3 from = terrainBg->worldPosition(), to = from - Vec3{way, 0};
    tween(*compSystem, 0, 1, seconds, [from, to](float share) {
      if (!terrainBg) return;
      Vec3 before = terrainBg->worldPosition(), now = lerp(from, to, share);
      terrainBg->worldPosition(now);
      HeroMoveVector = now - before;
    }).then(OnTravelFinnished);
  }
  return true;
}

void OnTravelFinnished() {
  HeroMoveVector = {};
  if (!compHero) return;
  auto& hero = *compHero;
  terrainIsMoving = false;  // first: nobody walks while the land moves
  CreateVague(nextVague);
  theMixer().playOnce(Clip("fight/wave"));
  TriggerEvent(TipePageDeclencheur::OnNewWaveCame);
  hero.UpdateTriggerInt(0);
  bool goesOn = !CheckStatisEffect(TypeEtatStaticCombat::NoComboContinuation);
  if (!goesOn) {
    hero.ClearComboQueue(false);
    hero.ResetCombo();
  }
  hero.PlayAnimation("Hero_Move_Retour");
  if (hero.etatCombo == 2 && goesOn) {
    hero.etatCombo = 1;
    DiveZiz::Log("Continue combo {0}", hero.nextComboState);
    after(hero, 0.5f, [&hero] { hero.ContinueCombo(); });
  } else if (hero.etatCombo == 2 || hero.GreatAttackCount() == 0) {
    hero.etatCombo = 0;
    hero.ResetCombo();
  }
}

void KeepTerrainInBounds() {
  auto* frame = compSystem && compSystem->combatCamera
                    ? compSystem->combatCamera->object().get<QCore_CameraFullScopeAdjust>()
                    : nullptr;
  if (!terrainBg || !frame) return;
  if (float push = frame->CameraOffscrenDisplacement().x; push != 0)
    terrainBg->worldPosition(terrainBg->worldPosition() - Vec3{push, 0});
}

void AlphaDecor(float alpha) {
  for (auto& [sprite, opaque] : _decorRenderers)
    if (sprite) sprite->color.a = std::clamp(alpha, 0.f, 1.f) * opaque;
}

}  // namespace QCombat_Manager
