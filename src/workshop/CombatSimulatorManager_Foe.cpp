#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombatSystem_HudEnemy.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QCombat_Manager_Setup.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_Warrior.h"
#include "engine/ui/Parts.h"
#include "workshop/CombatSimulatorManager.h"

void CombatSimulatorManager::buildEnemy() {
  heading("Foe");
  Choices names;
  for (auto& foe : DiveZiz::GetAllWarriors(true).result()) names.emplace_back(foe->id, foe->textData->nameTitle);
  fill(&picker([this](int id) { SelectEnemy(id); }), names);
  _img_EnemyIcon = &picture();
  _btn_basic_stance_Enemy = &button("Stand", [this] { _currentEnemy->PlayAnimation("Stance"); });
  _btn_basic_Die_Enemy = &button("Wake up", quarter, [this] { _currentEnemy->PlayAnimation("Die"); });
  _btn_basic_attack_Enemy = &button("Attack", quarter, [this] { EnemyAttack(); });
  _btn_basic_defense_Enemy = &button("Guard", quarter, [this] { EnemyBlock(); });
  button("Outline", quarter, [this] {
    if (_currentEnemy) _currentEnemy->OutlineCharacter({1, 0.9f, 0.3f, 1}, 0.05f);
  });
  for (int place = 0; place < 3; ++place)
    _btn_waypoints.push_back(&button("To place " + std::to_string(place + 1), [this, place] { EnemyMove(place); }));
  nextRow();
  _skillSelector_Enemy = &picker([this](int id) { _selectedSkillId_Enemy = id; });
  _inp_skill_filter_Enemy = &field("filter", "", small);
  _inp_skill_filter_Enemy->ended.add([this](const std::string& text) { HydrateSkillsEnemy(text); });
  _btn_launchSkill_Enemy = &button("Skill", [this] { LaunchSkillEnemy(_selectedSkillId_Enemy); });
  HydrateSkillsEnemy("");
}

// There, and neither on his way nor stunned.
bool CombatSimulatorManager::enemyReady() const {
  return _currentEnemy && _currentEnemy->canReachHero && !_currentEnemy->isPersoMoving &&
         !_currentEnemy->IsSuperArmorBroken;
}

void CombatSimulatorManager::SelectEnemy(int id) {
  using namespace QCombat_Manager;
  _selectedId_Enemy = id;
  if (_currentEnemy && (!_currentEnemy->canReachHero || _currentEnemy->isPersoMoving)) return;
  auto data = DiveZiz::GetWarrior(id, false).result();
  if (!data) return;
  if (_currentEnemy) {
    if (_currentEnemy->hudStat) _currentEnemy->hudStat->object().destroy();
    if (_currentEnemy->shadowPerso) _currentEnemy->shadowPerso->destroy();
    _currentEnemy->object().destroy();
  }
  for (auto& place : wpList) place->ChangeWaypointState(QData_Enum::StateWaypoint::Free, nullptr);
  ennemiesCollisions.clear();
  ennemiesMagicsCollisions.clear();
  currentWarriors.clear();
  compWarrios.clear();
  data->SoigneTout(true);
  // A brain without rules: it does nothing by itself.
  auto made = MakeWarrior(data, make<Data_IA>());
  if (!made.body) return;
  for (auto& part : {Ref<Object>(made.body->object()), made.shadow, Ref<Object>(made.hud->object())}) show(part, true);
  if (!RegisterEnemy(made.body, data, made.brain, made.hud, made.shadow, 0)) return;
  WarriorCache = {made};
  currentWarriors.add(data);
  compWarrios.push_back(made.body);
  _currentEnemy = made.body;
  _currentEnemy_data = data;
  setPicture(_img_EnemyIcon, data->iconFace);
  _currentEnemy->MoveToWaypoint(0, true, 0);
}

void CombatSimulatorManager::HydrateSkillsEnemy(const std::string& filter) {
  _selectedSkillId_Enemy = -1;
  Choices names;
  for (auto& skill : DiveZiz::GetAllSkills(true).result())
    if (skill && skill->id && UI_Dropdown::CanShow(skill->textData->nameTitle, filter))
      names.emplace_back(skill->id, skill->textData->nameTitle);
  if (!names.empty()) _selectedSkillId_Enemy = names[0].first;
  fill(_skillSelector_Enemy, names);
}

// --- What he does ---

void CombatSimulatorManager::EnemyMove(int waypoint) {
  if (enemyReady()) _currentEnemy->MoveToWaypoint(waypoint, true, 0);
}

void CombatSimulatorManager::EnemyAttack() {
  if (_currentEnemy_data) LaunchSkillEnemy(_currentEnemy_data->skillAttakID);
}

void CombatSimulatorManager::EnemyBlock() {
  if (enemyReady() && standing(*_currentEnemy)) _currentEnemy->PlayAnimation(_currentEnemy_data->HitBlockState);
}

void CombatSimulatorManager::LaunchSkillEnemy(int id) {
  if (!enemyReady() || !standing(*_currentEnemy)) return;
  auto skill = prepared(id, 1);
  if (!skill) return;
  auto& plays = skill->animationStateLv;
  if (!plays.has(1) || !_currentEnemy->GetAnimation(plays[1])) plays = List<std::string>(6, "Coup");
  _currentEnemy_data->LaunchSkill(skill);
  _currentEnemy->LaunchSkill(skill, 0);
  _currentEnemy->isAttackWaiting = false;  // Once at rest again, the skill is over.
}

void CombatSimulatorManager::UpdateEnemyControls() {
  // He has woken up: here comes the next one.
  if (!_currentEnemy && _selectedId_Enemy >= 0) SelectEnemy(_selectedId_Enemy);
  if (!_currentEnemy || !_currentEnemy->canReachHero) return;
  auto now = _currentEnemy->PlayingAnimation();
  bool stands = now.is("Stance"), ready = enemyReady();
  enable(_btn_basic_defense_Enemy, stands && ready && !_currentEnemy_data->HitBlockState.empty());
  enable(_btn_basic_attack_Enemy, stands && ready);
  for (auto& one : _btn_waypoints) enable(one, stands && ready);
  enable(_btn_launchSkill_Enemy, stands && ready && _selectedSkillId_Enemy >= 0 && !_inp_skill_filter_Enemy->typing());
  enable(_btn_basic_stance_Enemy, !stands && ready);
  enable(_btn_basic_Die_Enemy, !now.is("Die") && !now.is("Die_Pause") && !_currentEnemy->isPersoMoving);
}
