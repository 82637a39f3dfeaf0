#include "core/records/QData_Warrior.h"

#include "core/GameManager_Levels.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Skill.h"
#include "engine/Numbers.h"

FIELDS(QData_Warrior, hitCancelParam, aptitudes, skillAttakID, skillAttak, skillEnCours, mort, playerCombat,
       imageDefaite, imageExploration, imageStats, hitCancelDiviseur, regenChrono, regenBonus, superArmorMax,
       superArmorStunRecoveryTime, superArmorHitRecoveryTime, fxsUsed, HitBlockState)

using QData_Enum::StatsValName;

Task<> QData_Warrior::Initialize(bool soin) {
  skillAttak = co_await DiveZiz::GetSkill(skillAttakID, false);
  skillAttak->InitializeStats();
  skillEnCours = nullptr;
  if (soin) SoigneTout(false);
}

void QData_Warrior::Update() {
  if (mort) {
    skillEnCours = nullptr;
    return;
  }
  UpdateAptitude();
  UpdateAtb(1);
}

// --- Timed effects ---

void QData_Warrior::UpdateAptitude() {
  if (aptitudes == nullptr) return;
  if (mort) {
    if (!aptitudes.empty()) aptitudes = {};
    return;
  }
  aptitudes.removeIf([](auto& aptitude) {
    if (aptitude) aptitude->Update();
    return aptitude && aptitude->fini;
  });
}

bool QData_Warrior::AddAptitude(Ptr<QData_Aptitude> aptitude) {
  if (!aptitude) return false;
  if (aptitudes == nullptr) aptitudes = {};
  aptitude->Initialize();
  auto* same = aptitudes.find([&](auto& one) { return one && one->id == aptitude->id; });
  if (aptitude->noCumulable && same)
    (*same)->Initialize();
  else
    aptitudes.add(std::move(aptitude));
  return true;
}

Task<bool> QData_Warrior::AddAptitude(int idAptitude) {
  co_return AddAptitude(co_await DiveZiz::GetAptitude(idAptitude, false));
}

int QData_Warrior::StatsValTotal(int stat) const {
  if (!statsval.has(stat)) return 0;
  int total = statsval[stat];
  if (stat < +StatsValName::Force || aptitudes == nullptr) return total;
  for (auto& aptitude : aptitudes) {
    if (!aptitude || !aptitude->statsval.has(stat)) continue;
    int value = aptitude->statsval[stat];
    bool percent = aptitude->statsPercent.has(stat) && aptitude->statsPercent[stat];
    total += percent ? toInt(static_cast<float>(total) * static_cast<float>(value) / 100) : value;
  }
  return total;
}

int QData_Warrior::StatsPourcentTotal(int stat) const {
  int total = 0;
  if (aptitudes == nullptr) return total;
  for (auto& aptitude : aptitudes)
    if (aptitude && aptitude->statsval.has(stat)) total += aptitude->statsval[stat];
  return total;
}

// --- Skills ---

int QData_Warrior::SkillQUsable(const Ptr<QData_Skill>& skill) const {
  if (!skill) return 4;
  if (mort) return 2;
  for (int stat = 0; stat < skill->statsCost.size(); ++stat)
    if (StatsValTotal(stat) < skill->statsCost[stat]) return 1;
  return 0;
}

void QData_Warrior::LaunchQSkill(const Ptr<QData_Skill>& skill) {
  if (!skill) return;
  int level = skill->level;
  if (skill->statsEvo.has(level)) {
    auto& row = skill->statsEvo[level]->listeInt;
    for (int stat = 0; stat < std::min(row.size(), skill->statsval.size()); ++stat) skill->statsval[stat] = row[stat];
  }
  skill->statsOwner = {};
  for (int stat = 0; stat < statsval.size(); ++stat) skill->statsOwner.add(StatsValTotal(stat));
  skill->elementalOwner = elemental.copy();
  for (int aptitude : skill->aptitudeGiven) AddAptitude(aptitude);

  if (!GameManager::skillLevelUp) return;
  if (skill->hitLimitePerLv.has(level)) skill->hitLimite = std::max(skill->hitLimite, skill->hitLimitePerLv[level]);
  if (skill->hitCancelPerLv.has(level) && skill->hitCancel() < skill->hitCancelPerLv[level])
    skill->hitCancel_skill = skill->hitCancelPerLv[level];
}

void QData_Warrior::LaunchSkill(const Ptr<Data_Skill>& skill) {
  LaunchQSkill(skill);
  skillEnCours = skill;
}

// --- Healing ---

bool QData_Warrior::Soigne(int valSoin, int option, bool resurrect) {
  bool healable = option == +StatsValName::HP || option == +StatsValName::MP || option == +StatsValName::Stamina;
  if (!healable || !statsval.has(option) || (mort && !resurrect)) return false;
  statsval[option] += std::abs(valSoin);
  StatsLimit();
  mort = false;
  return true;
}

void QData_Warrior::SoigneTout(bool resurrect) {
  if (mort && !resurrect) return;
  for (auto stat : {StatsValName::HP, StatsValName::MP, StatsValName::Stamina}) statsval[+stat] = statsval[+stat + 1];
  mort = false;
}
