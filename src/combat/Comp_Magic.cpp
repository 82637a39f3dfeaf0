#include "combat/Comp_Magic.h"

#include "combat/Comp_Heros.h"
#include "combat/EffectPool.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QComp_Collision.h"
#include "core/records/QAsset_CollisionMatrice.h"
#include "engine/Clock.h"
#include "engine/object/World.h"

FIELDS(Comp_Magic, canDestroy, isGroundEffect, delaiDisparaition)

namespace {

constexpr float belowFeet = 0.1f;

}  // namespace

const char* Comp_Magic::lastMovement() const {
  for (auto* state : {"Magie_Proj_Fin", "Magie_Proj_Loop"})
    if (HasAnimation(state)) return state;
  return "";
}

void Comp_Magic::onEnabled() {
  ++lives;
  animator = object().get<Animator>();
  dataSkill = nullptr;
  inDestroy = canPersoMove = false;
  ResetTriggerAnim(true);  // Its last hit may have left one.
  OnTimeTint = ElementalTint = noTint;
  destroyChrono = delaiDisparaition > 0 ? delaiDisparaition : 5;
}

void Comp_Magic::begin(const Ptr<Data_Skill>& skill, bool fixed, Vec2 goal) {
  if (auto& hero = QCombat_Manager::compHero; isGroundEffect && hero) {
    Vec3 here = object().worldPosition();
    object().worldPosition(Vec3{here.x, hero->object().worldPosition().y - belowFeet});
  }
  startHeight = object().worldPosition().y;
  dataSkill = skill;
  isFixed = fixed;
  if (!fixed) MoveTo(goal, speedPerso, 0);
  if (!skill) return;
  if (skill->avecHitLimite && skill->hitLimitePerLv.has(skill->level)) hitLimit = skill->hitLimitePerLv[skill->level];
  if (fixed || canDestroy) destroyChrono = delaiDisparaition > 0 ? delaiDisparaition : PlayingAnimation().length;
  object().eachInChildren<QComp_Collision>([](QComp_Collision& one) {
    bool hero = one.paramMagicSide == QData_Enum::CollisionSide::Hero;
    (hero ? QCombat_Manager::herosMagicsCollisions : QCombat_Manager::ennemiesMagicsCollisions).push_back(&one);
  });
}

void Comp_Magic::onFrame() {
  UpdateAnimation();  // Its last hit ends it, and is to be seen all the same.
  if (inDestroy) return;
  updateCharacter();
  bool flies = dataSkill && !isFixed, ends = canDestroy && HasAnimation(lastMovement());
  bool arrived = (currentDest - Vec2(object().worldPosition())).length() <= 0.05f;
  if (flies && (arrived || (ends && PlayingAnimation().is(lastMovement())))) return void(DestroyMagic(0));
  bool hasTime = !flies || (canDestroy && !ends);
  if (hasTime && (destroyChrono -= theClock().delta() * QCombat_Manager::CombatTimeScale) <= 0) DestroyMagic(0);
}

void Comp_Magic::onPhysicsStep() {
  walk(speedPerso.x * World::stepLength * QCombat_Manager::CombatTimeScale);
  if (!QCombat_Manager::compHero || isGroundEffect || inDestroy) return;
  // What falls ends on the ground.
  float ground = QCombat_Manager::compHero->object().worldPosition().y - belowFeet;
  if (startHeight > ground && object().worldPosition().y <= ground) DestroyMagic(0);
}

Task<> Comp_Magic::DestroyMagic(float delay) {
  const int life = lives;
  if (delay > 0) co_await seconds(delay);
  if (inDestroy || life != lives) co_return;
  inDestroy = true;
  StopMove();
  if (dataSkill)
    if (int element = strongestElement(*dataSkill).first; element > 0)
      if (auto* impact = QCombat_Manager::GetMagicCollisionVfx(element, 0))
        QCombat_Manager::PlayFX(impact->VfxAfterMath, object().worldPosition());
  float left = GetAnimation(lastMovement()).value_or(0);
  if (left > 0) PlayAnimation(lastMovement());
  co_await endOfFrame();
  co_await seconds(left);
  if (life == lives) release();
}

void Comp_Magic::release() {
  if (auto* holder = object().inParents<Comp_MagicHolder>())
    holder->release();
  else
    object().destroy();
}
