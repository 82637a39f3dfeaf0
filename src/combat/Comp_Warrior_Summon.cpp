// Enemies that call others.
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/QCombatSystem_HudEnemy.h"
#include "combat/QCombat_Manager_Levels.h"
#include "combat/QCombat_Manager_Setup.h"
#include "combat/QCombat_Manager_Waves.h"
#include "core/GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "engine/Numbers.h"
#include "engine/sound/Mixer.h"

Task<> Comp_Warrior::PrelaunchInvocationWarrior(Vec3 command, std::function<void()> then) {
  auto skill = co_await DiveZiz::GetSkill(toInt(command.z), false);
  if (!skill) co_return;
  skill->skillInvocation = true;
  skill->ordreInvocation = command;
  dataWarrior->PreLaunchSKill(skill, then);
}

Task<> Comp_Warrior::InvoquerWarrior(int idWarrior, int idIA, float delay) {
  co_await seconds(delay);
  InvoquerUnWarriorTask(idWarrior, idIA);
}

Task<> Comp_Warrior::InvoquerUnWarriorTask(int idWarrior, int idIA) {
  auto data = co_await DiveZiz::GetWarrior(idWarrior, false);
  auto brain = co_await DiveZiz::GetIA(idIA, false);
  // Whoever comes when all is over would only stand there.
  if (!data || !brain || !data->playerCombat || !QCombat_Manager::compSystem || QCombat_Manager::combatEnd) co_return;
  if (auto stage = GameManager::scenCombatActuel) {
    auto region = co_await DiveZiz::GetRegionCombat(stage->regionId, true);
    QCombat_Manager::ChangeWarriorLevel(*data, region, false, true);
  }
  auto called = QCombat_Manager::MakeWarrior(data, brain);
  if (!called.body) co_return;
  called.body->object().active(true);
  if (called.hud) called.hud->object().active(true);
  if (!QCombat_Manager::RegisterEnemy(called.body, data, brain, called.hud, called.shadow, 0)) co_return;
  QCombat_Manager::currentWarriors.add(data);
  QCombat_Manager::compWarrios.push_back(called.body);
  QCombat_Manager::listeDataWarrior.add(idWarrior);
  called.body->MoveToWaypoint();
  theMixer().playOnce(Clip("foes/arrive"));
  ++invocationDone;
}
