#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_Levels.h"
#include "combat/QCombat_Manager_Setup.h"
#include "combat/QCore_CameraFullScopeAdjust.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "engine/object/World.h"
#include "engine/ui/Parts.h"
#include "workshop/CombatSimulatorManager.h"

using QData_Enum::StatsValName;

void CombatSimulatorManager::buildHero() {
  heading("Hero");
  _currentHero = theWorld().find<Comp_Heros>();
  _heroPlace = _currentHero->object().at();
  Choices names;
  for (auto& hero : DiveZiz::GetAllHeroes(true).result()) names.emplace_back(hero->id, hero->textData->nameTitle);
  fill(&picker([this](int id) { SelectPlayer(id); }), names);
  _img_playerIcon = &picture();
  _img_playerHeathBar = &gauge();
  _img_playerHeathBar->value(0);

  _btn_basic_stance = &button("Stand", [this] {
    if (_currentHero->IsPersoDead)
      QCombat_Manager::HealPerso(true), _currentHero->IsPersoDead = false, _currentHero->PlayAnimation("Stance");
    else
      _currentHero->PlayAnimation("Stance");
  });
  _btn_basic_Die = &button("Fall asleep", [this] { _currentHero->PlayAnimation("Die"); });
  _btn_basic_defense = &button("Guard", [this] { PlayerBlock(); });
  _inp_basic_attackCount = &field("in a row");
  _btn_basic_attack = &button("Attack", [this] { PlayerAttack(); });
  _btn_burst_attack = &button("Round", [this] { PlayerBurstAttack(); });
  _inp_gem4_lv = &field("level", "", small);
  _btn_gem_4 =
      &button("Skill of 4 gems", [this] { LaunchSkill(_currentHero_data->SkillGem4ID, number(_inp_gem4_lv)); });
  _inp_gem5_lv = &field("level", "", small);
  _btn_gem_5 =
      &button("Skill of 5 gems", [this] { LaunchSkill(_currentHero_data->SkillGem5ID, number(_inp_gem5_lv)); });
  nextRow();
  _skillSelector = &picker([this](int id) { _selectedSkillId = id; });
  _inp_skill_lv = &field("level", "", small);
  _btn_launchSkill = &button("Skill", [this] { LaunchSkill(_selectedSkillId, number(_inp_skill_lv)); });
  _btn_solo = &button("Scene of the solo", half, [this] { previewSolo(); });
}

Task<> CombatSimulatorManager::SelectPlayer(int id, Action loaded) {
  if (_loadingHero || !_currentHero) co_return;
  _loadingHero = true;
  auto data = co_await DiveZiz::GetHeros(id, false);
  if (!data) {
    _loadingHero = false;
    co_return;
  }
  Task<> skills = data->Initialize(true, true);
  co_await skills;
  Object& body = _currentHero->object();
  co_await moveTo(body, _heroPlace - Vec3(10, 0), 0.5f);

  using namespace QCombat_Manager;
  herosMagicsCollisions.clear();
  _currentHero_data = data;
  auto& game = *GameManager::data;
  game.heroActuelData = data;
  game.heroActuelID = game.heroActuelIndex = data->id;
  data->SoigneTout(true);
  compHero = _currentHero;
  SpawnHero(data);
  HydrateSkills();
  if (loaded) loaded();
  _currentHero->PlayAnimation("Hero_Move_Deb");
  setPicture(_img_playerIcon, data->iconFace);
  co_await moveTo(body, _heroPlace, 0.5f);
  _currentHero->PlayAnimation("Hero_Move_Retour");
  _loadingHero = false;
}

void CombatSimulatorManager::HydrateSkills() {
  _selectedSkillId = -1;
  Choices names;
  for (int id : _currentHero_data->skillEvoParam)
    if (auto skill = DiveZiz::GetSkill(id, true).result()) names.emplace_back(id, skill->textData->nameTitle);
  if (!names.empty()) _selectedSkillId = names[0].first;
  fill(_skillSelector, names);
}

// --- What he does ---

void CombatSimulatorManager::PlayerAttack() {
  if (!_loadingHero && standing(*_currentHero)) _currentHero->SetComboCount(_currentHero_data->comboLv);
}

void CombatSimulatorManager::PlayerBurstAttack() {
  if (!_loadingHero && standing(*_currentHero)) _currentHero->LaunchGreatAttack(_currentHero_data->comboLv);
}

void CombatSimulatorManager::PlayerBlock() {
  if (!_loadingHero && standing(*_currentHero)) _currentHero->PlayAnimation(_currentHero_data->HitBlockState);
}

void CombatSimulatorManager::LaunchSkill(int id, std::optional<int> level) {
  if (_loadingHero || !standing(*_currentHero)) return;
  if (auto skill = prepared(id, level.value_or(1))) _currentHero->PushSkillsList(skill, false);
}

// The scene alone, without the skill.
void CombatSimulatorManager::previewSolo() {
  auto skill = prepared(_selectedSkillId, number(_inp_skill_lv).value_or(1));
  if (!skill || !skill->IsUltra()) return;
  std::string state = skill->ultraAnimationStateLv.has(skill->level) ? skill->ultraAnimationStateLv[skill->level] : "";
  _scene->ShowUltraVFX(skill->ultraVfxAnimator, state, 0, 0, [] { return false; });
}

void CombatSimulatorManager::UpdatePlayerControls() {
  if (_loadingHero || !_currentHero || !_currentHero_data) return;
  auto& hero = *_currentHero_data;
  auto now = _currentHero->PlayingAnimation();
  bool stands = now.is("Stance");
  enable(_btn_basic_defense, stands && !hero.HitBlockState.empty());
  for (auto* one : {&_btn_basic_attack, &_btn_burst_attack, &_btn_gem_4, &_btn_gem_5}) enable(*one, stands);
  enable(_btn_launchSkill, stands && _selectedSkillId >= 0);
  auto solo = _selectedSkillId >= 0 ? DiveZiz::GetSkill(_selectedSkillId, true).result() : nullptr;
  enable(_btn_solo, stands && solo && solo->IsUltra());
  enable(_btn_basic_stance, !stands);
  enable(_btn_basic_Die, !now.is("Die") && !now.is("Die_Pause"));
  if (auto count = number(_inp_basic_attackCount)) hero.comboLv = std::clamp(*count, 1, hero.comboLvMax);
  auto& stats = hero.statsval;
  _img_playerHeathBar->value(static_cast<float>(stats[+StatsValName::HP]) /
                             static_cast<float>(std::max(1, stats[+StatsValName::HPMax])));
  if (auto* frame = _scene->combatCamera->object().get<QCore_CameraFullScopeAdjust>())
    frame->isUltraZoomMode = _currentHero->IsGreatAttack;
}
