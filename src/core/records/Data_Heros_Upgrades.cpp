#include "core/GameManager.h"
#include "core/GameManager_Levels.h"
#include "core/GameManager_Score.h"
#include "core/records/Data_Heros.h"

using QData_Enum::StatsValName;

bool Data_Heros::UpgradeLevelPossible() const {
  for (auto stat : {StatsValName::HPMax, StatsValName::Force, StatsValName::Defense, StatsValName::Vitesse})
    if (EvaluerUpgradeStat(+stat)) return true;
  return false;
}

bool Data_Heros::EvaluerUpgradeStat(int stat) const {
  if (!statsExpNext.has(stat)) return false;
  int ap = GameManager::GetFullAp();
  if (stat == +StatsValName::Vitesse)
    return comboLv < comboLvMax && comboExpNext.has(comboLv) && ap >= comboExpNext[comboLv];
  if (!statsLevel.has(stat)) return false;
  int now = statsLevel[stat];
  auto& prices = statsExpNext[stat]->listeInt;
  return prices != nullptr && prices.has(now) && now < GameManager::levelCapStats && ap >= prices[now];
}

bool Data_Heros::UpgradeSkillPossible() const {
  return skillEvo.find([](auto& skill) { return skill && skill->UpgradePosible(); });
}

bool Data_Heros::UpgradeSkillEquipeePossible() const {
  return skillEquipe.find([](auto& skill) { return skill && skill->UpgradePosible(); });
}

bool Data_Heros::EquipSkillPossible(bool ultra) const {
  for (int slot = 0; slot < skillEquipe.size(); ++slot) {
    if (skillEquipe[slot] && skillEquipe[slot]->id > 0) continue;
    for (auto& skill : skillEvo) {
      bool isUltra = skill && skill->IsUltra();
      if (isUltra == ultra && SkillCanBeEquiped(skill, slot)) return true;
    }
  }
  return false;
}

bool Data_Heros::SkillCanBeEquiped(const Ptr<Data_Skill>& skill, int indexSlot) const {
  return skill && skill->isUnlock && (skill->level > 0 || skill->UpgradePosible()) && fits(*skill, indexSlot);
}

void Data_Heros::PubResurrectDiminue() {
  if (pubResurrectJour > 0) pubResurrectJour = std::min(pubResurrectJour - 1, GameManager::pubResurrectHerosJourMax);
}

void Data_Heros::PubExploDiminue() {
  if (pubExploAccelJour > 0) pubExploAccelJour = std::min(pubExploAccelJour - 1, GameManager::pubExploAccelJourMax);
}

bool Data_Skill::CanGrow() const {
  if (level >= GameManager::levelCapSkill || !expNext.has(level)) return false;
  if (level < 1 || statsEvo == nullptr || !statsEvo.has(level)) return true;
  auto same = [this](auto& list, int later) {
    return list == nullptr || !list.has(level) || !list.has(later) || list[level] == list[later];
  };
  for (int later = level + 1; later <= GameManager::levelCapSkill; ++later)
    if (!statsEvo.has(later) || statsEvo[level]->listeInt.items() != statsEvo[later]->listeInt.items() ||
        !same(hitCancelPerLv, later) || !same(hitLimitePerLv, later) || !same(StaggerBarDamagePerLv, later))
      return true;
  return false;
}

bool Data_Skill::UpgradePosible() const {
  return GameManager::data && id > 0 && CanGrow() && expNext.has(level) && GameManager::GetFullAp() >= expNext[level];
}
