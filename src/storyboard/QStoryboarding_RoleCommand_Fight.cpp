// Commands that take part in the fight.
#include "storyboard/QStoryboarding_RoleCommand_Fight.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_IA.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QItemCollection_SacCombat.h"
#include "combat_screens/UI_hudHpScorePause.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "engine/Numbers.h"
#include "engine/object/World.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

using Director = QStoryboarding_RoleRealisateur;
using FightCommands::Run;
using GameManager::data;
using QCombat_Manager::compHero;

namespace {

// Whoever stands on that place, or next to it.
Ref<Comp_Warrior> enemyAt(float place) {
  auto waypoint = QCombat_Manager::GetWaypointTarget(toInt(place));
  return waypoint ? waypoint->occupant : nullptr;
}

bool wearSkill(const Ptr<Data_Skill>& skill, bool away) {
  if (!skill || !data || !data->heroActuelData) return false;
  skill->level = 1;
  skill->isUnlock = true;
  auto& hero = *data->heroActuelData;
  if (!(away ? hero.UnEquipedSkill(skill) : hero.EquipSkill(skill, true))) return false;
  if (auto* hud = theWorld().find<UI_hudHpScorePause>()) hud->RefreshSkillsIcons();
  return true;
}

}  // namespace

namespace FightCommands {

Task<bool> startRound(Run) {
  if (compHero) compHero->LaunchGreatAttack(compHero->GreatAttackCount());
  co_return true;
}

// x: take it off again
Task<bool> lessonBlow(Run run) { co_return wearSkill(co_await DiveZiz::GetSkill(114, false), run.with->x > 0); }
Task<bool> lessonGuard(Run run) { co_return wearSkill(co_await DiveZiz::GetSkill(115, false), run.with->x > 0); }
// y: which one
Task<bool> skill(Run run) {
  co_return wearSkill(co_await DiveZiz::GetSkill(toInt(run.with->y), false), run.with->x > 0);
}

// x: who
Task<bool> swapTo(Run run) {
  auto hero = co_await DiveZiz::GetHeros(toInt(run.with->x), false, true);
  co_return co_await Director::Swaphero(run.token, hero);
}
Task<bool> swapToLessonHero(Run run) { return Director::Swaphero(run.token, nullptr); }

// x: who, y: his brain, z: with a wave of his own
Task<bool> addEnemy(Run run) {
  auto enemy = co_await DiveZiz::GetWarrior(toInt(run.with->x), false);
  auto brain = co_await DiveZiz::GetIA(toInt(run.with->y), false);
  co_return co_await Director::AddEnemy(enemy, brain, run.with->z > 0);
}

// y: which glyph more
Task<bool> packGlyph(Run run) {
  if (!GameManager::scenCombatActuel) co_return false;
  auto region = co_await DiveZiz::GetRegionCombat(GameManager::scenCombatActuel->regionId, true);
  std::vector<int> more{toInt(run.with->y)};
  Task<> packed = QItemCollection_SacCombat::InitSacCombat(region, std::move(more));
  co_await packed;
  co_return run.goesOn();
}

// x: hold them
Task<bool> hold(Run run) {
  Director::SetCombatPause(run.with->x > 0);
  co_return run.goesOn();
}

// x: on which place
Task<bool> enemyActs(Run run) {
  if (auto enemy = enemyAt(run.with->x); enemy && enemy->compIA)
    enemy->compIA->UpdateTour(false, enemy->compIA->ToursMax);
  co_return run.goesOn();
}

// x: on which place, y: which skill, z: its level, w: from which part of its movement on
Task<bool> enemyPlays(Run run) {
  auto skill = co_await DiveZiz::GetSkill(toInt(run.with->y), false);
  auto enemy = enemyAt(run.with->x);
  if (!enemy) co_return run.goesOn();
  if (enemy->compIA) enemy->compIA->ResetTour();
  if (!skill) co_return run.goesOn();
  skill->CreateStatsEvo();
  skill->level = toInt(run.with->z);
  skill->PatchDataAvecStatsEvo(skill->level);
  if (enemy->dataWarrior) enemy->dataWarrior->LaunchSkill(skill);
  enemy->LaunchSkill(skill, run.with->w);
  co_return run.goesOn();
}

// x: on which place; the hero below 0
Task<bool> gatherPower(Run run) {
  QComp_Character* fighter = compHero.get();
  if (run.with->x >= 0) fighter = enemyAt(run.with->x).get();
  if (fighter) {
    fighter->ResetSkillList();
    fighter->PlayAnimation("Charge_Debut");
  }
  co_return run.goesOn();
}

Task<bool> clearBigGems(Run run) { return Director::StopSpecialGemGameplay(run.token); }
Task<bool> clearSkillGems(Run run) { return Director::StopSkillGemGameplay(run.token); }

}  // namespace FightCommands
