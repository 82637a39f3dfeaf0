#include "combat/Comp_Warrior.h"

#include "combat/Comp_IA.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombatSystem_HudEnemy.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat/QCombat_Manager_Waves.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_Warrior.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/sound/Mixer.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Manager.h"

FIELDS(Comp_Warrior, ptHudStat, ptShadow, ptBulleNormale, ptBulleUltra)

using QData_Enum::StatsValName;
using QData_Enum::TypeEtatStaticCombat;

void Comp_Warrior::InitialiseCharacter(const Ptr<Data_Warrior>& data, const Ptr<Data_IA>& ia, const Ref<Object>& shadow,
                                       const Ref<QCombatSystem_HudEnemy>& stat) {
  if (!data || !ia) return;
  breakable(data->superArmorMax, data->superArmorHitRecoveryTime);
  if (!animChar) {
    takeBody(data->playerCombat);
    if (!animChar) return;
    animChar->scale(animChar->scale() * Vec2{data->ScaleVisuel.x, data->ScaleVisuel.y});
    auto own = [this](const char* name, Ref<Object>& part) {
      if (auto* child = animChar->child(name)) part = child;
    };
    own("ANM_Bulle_Contenu", ptBulleNormale);
    own("ANM_BulleUltra_Contenu", ptBulleUltra);
    if (ptHudStat) ptHudStat->worldPosition(Vec2{object().worldPosition().x, topOfBody()});
  }
  hideBubbles();
  dataWarrior = data;
  data->skillEnCours = nullptr;
  compIA = object().get<Comp_IA>();
  if (!compIA) return;
  compIA->InitialiseIA(this, ia);
  if (shadow && ptShadow) {
    shadow->worldPosition(ptShadow->worldPosition());
    shadowPerso = shadow;
  }
  hudStat = stat;
  if (hudStat && ptHudStat) hudStat->object().worldPosition(ptHudStat->worldPosition());
}

// Above the cap, however tall its wearer; or where the body says.
float Comp_Warrior::topOfBody() const {
  if (auto* top = animChar->child("PtSortieHud")) return top->worldPosition().y;
  float top = object().worldPosition().y;
  animChar->eachInChildren<SpriteRenderer>([&](SpriteRenderer& one) { top = std::max(top, one.bounds().max.y); });
  return top + 0.25f;
}

// Never in front of the player's own. What is ready shows above them. Where a boss is too tall for that they lie at his
// feet: his crown and face are to be seen.
void Comp_Warrior::placeGauges() {
  if (!hudStat || !ptHudStat) return;
  Vec2 place = ptHudStat->worldPosition();
  bool tooTall = place.y > highest() && compIA && compIA->dataIA && compIA->dataIA->isBossIA;
  place.y = std::min(place.y, highest());
  hudStat->Place(tooTall ? Vec2(object().worldPosition()) + Vec2(0, 0.2f) : place, place - Vec2(0, 0.45f));
  for (auto& bubble : {ptBulleNormale, ptBulleUltra})
    if (bubble) bubble->worldPosition(place + Vec2{-0.44f, 0.42f});
}

// Above this lie the player's gauges, and on the right the hits that are counted.
float Comp_Warrior::highest() const {
  float ofThePlayer = currentWaypoint && currentWaypoint->index > 0 ? 1.9f : 1.6f;
  auto& camera = QCombat_Manager::compSystem->combatCamera;
  return (camera ? camera->view().max.y : 100) - ofThePlayer;
}

Vec2 Comp_Warrior::NumberPlace(Vec2 contact, bool broken) const {
  constexpr float rise = 1.14f, room = 0.5f;  // animations/fight/number
  if (!hudStat) return contact;
  Vec2 start = broken ? Vec2(object().worldPosition()) : contact;
  float gauges = hudStat->object().worldPosition().y;
  int index = currentWaypoint ? currentWaypoint->index : 0;
  // At the last place the hits are counted.
  if (index < 2 && gauges + room <= highest() + 0.2f) start.y = std::max(start.y, gauges + room - rise);
  // A blow on all shows three at once: the middle one stands higher.
  if (index == 1) start.y += 0.34f;
  return start;
}

void Comp_Warrior::KillWarrior() {
  KillPerso();
  if (hudStat) hudStat->Destroy();
  if (shadowPerso) shadowPerso->destroy();
}

int Comp_Warrior::DefaultCharacterSortingOrder() const { return currentWaypoint ? currentWaypoint->index - 1 : 1; }

// --- Frames ---

void Comp_Warrior::onFrame() {
  updateCharacter();
  if (IsPersoDead || !compIA || !dataWarrior) return;
  UpdateWaypoint();
  placeGauges();
  if (!canReachHero) return;
  UpdateAnimation();
  UpdateShootMagic();
  UpdateHP();
  UpdateATB();
  if (canWait && (chronoWait -= theClock().delta()) <= 0) canWait = isWaiting = false;
}

void Comp_Warrior::onLateFrame() {
  if (!dataWarrior) return;
  Playing now = PlayingAnimation();
  if (now.is("Stance") && canReachHero && !IsPersoDead && !isAttackWaiting) {
    isAttackWaiting = true;  // Back at rest: the brain decides again.
    dataWarrior->skillEnCours = nullptr;
    alreadyAttack = true;
  }
  if (IsPersoDead && !isDying && now.is("Die")) die();
  if (isDying && now.is("Die") && now.progress >= 0.9f) object().destroy();
}

// It wakes up: its place is free, and one fewer is left to beat.
void Comp_Warrior::die() {
  isDying = true;
  if (QCombat_Manager::terrainBg) object().parent(*QCombat_Manager::terrainBg);
  hideBubbles();
  Puzzle_Manager::OnEnemyDied(1);
  for (auto& place : QCombat_Manager::wpList)
    if (place && place->occupant == this) place->ChangeWaypointState(QData_Enum::StateWaypoint::Free, nullptr);
  std::erase(QCombat_Manager::compWarrios, this);
  QCombat_Manager::currentWarriors.remove(dataWarrior);
  canReachHero = false;
  ++QCombat_Manager::statsCombat->totalEnnemiVaincus;
}

void Comp_Warrior::UpdateHP() {
  auto& stats = dataWarrior->statsval;
  float ratio =
      static_cast<float>(stats[+StatsValName::HP]) / static_cast<float>(std::max(stats[+StatsValName::HPMax], 1));
  if (hudStat && ratio != oldHpValue) hudStat->ShowHealth(oldHpValue, ratio);
  oldHpValue = ratio;
  if (ratio <= 0 && !IsPersoDead) KillWarrior();
  IsPersoDead = dataWarrior->mort;
}

void Comp_Warrior::UpdateATB() {
  if (hudStat) hudStat->ShowArmour(GetSuperArmorBar(), IsSuperArmorBroken);
  auto& skill = dataWarrior->skillEnCours;
  bool ready = skill && skill->atbValue >= 100 && !compIA->Rests() && compIA->ToursMax > 0 &&
               compIA->ToursGamePlay >= compIA->ToursMax - 1;
  show(ptBulleUltra, ready && skill->IsUltra());
  show(ptBulleNormale, ready && !skill->IsUltra());
}

void Comp_Warrior::hideBubbles() {
  show(ptBulleNormale, false);
  show(ptBulleUltra, false);
}

// --- Skills ---

void Comp_Warrior::LaunchSkill(const Ptr<Data_Skill>& skill, float animationOffset) {
  auto& hero = GameManager::data->heroActuelData;
  bool held = QCombat_Manager::CheckStatisEffect(TypeEtatStaticCombat::Enemy_No_Attack) ||
              (QCombat_Manager::CheckStatisEffect(TypeEtatStaticCombat::Enemy_No_Attack_onlyPlayerBlock) && hero &&
               hero->hitCancel() <= 0);
  std::string plays = skill->animationStateLv.has(skill->level) ? skill->animationStateLv[skill->level] : "";
  if (!held && PlayAnimation(plays, animationOffset)) etatCombo = 1;
  if (skill->skillDeplacement) {
    Vec3 command = skill->ordreDeplacement;
    int way = toInt(command.x);
    if (way == 0) MoveToNextWaypoint(true, command.z);
    if (way == 1) MoveToPrevWaypoint(true, command.z);
    if (way == 2) MoveToWaypoint(toInt(command.y), true, command.z);
  } else if (skill->skillInvocation) {
    InvoquerWarrior(toInt(skill->ordreInvocation.x), toInt(skill->ordreInvocation.y), GetAnimation(plays).value_or(2));
  }
  dataWarrior->atbValue = 0;
}

Task<> Comp_Warrior::LaunchSkill(int id) {
  int refused = co_await dataWarrior->SkillUsable(id);
  if (refused == 2) DiveZiz::Log("Ennemi mort ne peut pas lancer de skill");
  if (refused) co_return;
  Task<> launch = dataWarrior->LaunchSkill(id);
  co_await launch;
  auto& skill = *dataWarrior->skillEnCours;
  if (skill.animationStateLv.has(skill.level)) PlayAnimation(skill.animationStateLv[skill.level]);
}

void Comp_Warrior::MoveBySkill(Vec3 command, std::function<void()> then) {
  auto skill = make<Data_Skill>();
  skill->textData->nameTitle = "Skill de deplacement";
  skill->id = -1;
  skill->skillDeplacement = true;
  skill->ordreDeplacement = command;
  dataWarrior->PreLaunchSKill(skill, std::move(then));
}

void Comp_Warrior::WaitXTime(float seconds) {
  canWait = isWaiting = true;
  chronoWait = seconds;
}

// --- Being hit ---

Vec3 Comp_Warrior::SubirSkill(const Ptr<Data_Skill>& skill, float damageMultiplier, bool clampToOne, bool noDamage,
                              bool superArmor, float superArmorDamageMultiplier, float skillSuperArmorDamages) {
  if (!skill) return {};
  chronoDelayAttack = delayAttack;
  if (skill->skillParade || skill->skillHeal) return {};
  // Turns that are held or sent back leave the armour alone: only the blow's own stagger wears it down.
  auto take = [&](float multiplier) {
    return static_cast<float>(dataWarrior->SubitSkill(
        skill, multiplier, clampToOne,
        [this](float, float seconds) {
          PauseAtbVfx(0, seconds);
          theMixer().playOnce(Clip("fight/pause"));
        },
        [this](float) {
          ResetAtb(0);
          theMixer().playOnce(Clip("fight/reset"));
        },
        noDamage));
  };
  if (dataWarrior->hitCancel() > 0) return {take(damageMultiplier), -1, 0};
  UpdateTriggerInt(2);
  auto [element, strength] = strongestElement(*skill);
  float damage = take(damageMultiplier * (superArmor ? 0.5f : 1));
  float stagger = noDamage ? 0 : superArmorDamageMultiplier * skillSuperArmorDamages;
  bool broke = DamageSuperArmor(superArmor ? stagger : 0.3f * stagger);
  if (broke) ResetAtb(0);
  if (!superArmor || broke) PlayHurt(element);
  return {damage, static_cast<float>(element), static_cast<float>(strength)};
}

void Comp_Warrior::ResetAtb(float damage) {
  if (compIA) compIA->ResetTour();
  DamageSuperArmor(damage);
}

void Comp_Warrior::PauseAtbVfx(float damage, float seconds) {
  if (compIA) compIA->PauseTour(seconds);
  DamageSuperArmor(damage);
}

// A blow taken is a turn gained.
void Comp_Warrior::OnCharacterGotHit(float) {
  if (compIA) compIA->UpdateTour(false, 1);
}

void Comp_Warrior::OnSuperArmorBroken() {
  if (!dataWarrior) return QComp_Character::OnSuperArmorBroken();
  dataWarrior->skillEnCours = nullptr;
  _superArmorRecoveryChrono = _superArmorRecoveryDelay = dataWarrior->superArmorStunRecoveryTime;
}
