#include "core/records/Data_Heros.h"

#include "core/Extensions.h"
#include "core/data/DiveZiz_Data.h"

FIELDS(Data_Heros, skillSlotColor, prixVostra, SkillGem4ID, SkillGem4, illustrationWinEnergie, SkillGem5ID, SkillGem5,
       gem4explosionPattern, Poster, Poster_BG, Poster_Anime_prefab, Poster_selection_heros, img_finExploration,
       img_finSoin, sonCombat, baseStatSuperArmor)

bool Data_Heros::IsAsleep() const {
  constexpr int health = +QData_Enum::StatsValName::HP;
  return isUnlock && (mort || (statsval.has(health) && statsval[health] <= 0));
}

Task<> Data_Heros::Initialize(bool soin, bool NouvellePartie) {
  QData_Warrior::Initialize(soin);
  if (!NouvellePartie) co_return;
  skillEvo = {};
  skillEquipe = List<Ptr<Data_Skill>>(4);
  for (int id : skillEvoParam) {
    auto skill = co_await DiveZiz::GetSkill(id, false);
    skillEvo.add(skill);
    skill->InitializeStats();
  }
  SkillGem4 = co_await DiveZiz::GetSkill(SkillGem4ID, false);
  if (SkillGem4) SkillGem4->InitializeStats();
  SkillGem5 = co_await DiveZiz::GetSkill(SkillGem5ID, false);
  if (SkillGem5) SkillGem5->InitializeStats();
  CreateStatsEvo();
  CreateStatsExpNext();
}

bool Data_Heros::LevelUp(bool basedOnStatsLevel) {
  bool rose = QData_Warrior::LevelUp(basedOnStatsLevel);
  fitArmour();
  return rose;
}
void Data_Heros::fitArmour() { superArmorMax = baseStatSuperArmor * static_cast<float>(std::max(level, 1)); }

// --- Skills in a fight ---

Vec2 Data_Heros::ChargeSkillGem(int codeColor, int nbreGem) {
  if (codeColor <= 0 || nbreGem <= 0) return {};
  for (int slot = 0; slot < static_cast<int>(skillSlotColor.size()); ++slot)
    if (skillSlotColor[slot] == codeColor && skillEquipe.has(slot) && skillEquipe[slot])
      return {static_cast<float>(skillEquipe[slot]->ChargeSkillGem(nbreGem)), static_cast<float>(slot)};
  return {};
}

int Data_Heros::SkillUsable(const Ptr<Data_Skill>& skill) const { return SkillQUsable(skill); }

Task<int> Data_Heros::SkillUsable(int idskill) const {
  co_return SkillQUsable(co_await DiveZiz::GetSkill(idskill, false));
}

Task<> Data_Heros::LaunchSkill(int idSkill) {
  if (auto skill = co_await DiveZiz::GetSkill(idSkill, false)) LaunchSkill(skill);
}

// --- The four slots ---

bool Data_Heros::fits(const Data_Skill& skill, int slot) const {
  int solo = static_cast<int>(skillSlotColor.size());
  if (skill.IsUltra()) return slot == solo;
  return slot >= 0 && slot < solo && skillSlotColor[slot] == skill.chargeGemColor;
}

bool Data_Heros::EquipSkill(const Ptr<Data_Skill>& skill, bool force) {
  if (!skill || (!skill->isUnlock && !force)) return false;
  for (int slot = 0; slot < skillEquipe.size(); ++slot)
    if (fits(*skill, slot)) {
      skillEquipe[slot] = skill;
      return true;
    }
  return false;
}

bool Data_Heros::UnEquipedSkill(const Ptr<Data_Skill>& skill) {
  if (!skill) return false;
  for (int slot = 0; slot < skillEquipe.size(); ++slot)
    if (fits(*skill, slot) && skillEquipe[slot] && skillEquipe[slot]->id == skill->id) return UnEquipedSlot(slot);
  return false;
}

bool Data_Heros::UnEquipedSlot(int slot) {
  if (skillEquipe == nullptr || !skillEquipe.has(slot) || !skillEquipe[slot]) return false;
  skillEquipe[slot] = nullptr;
  return true;
}

bool Data_Heros::IsSkillEquiped(int skillID) const {
  return skillEquipe.find([&](auto& skill) { return skill && skill->id == skillID; });
}

Ptr<Data_Skill> Data_Heros::GetSkillFromEquipe(int idSkill) const {
  return Extensions::Find(skillEvo, [&](auto& skill) { return skill.id == idSkill; });
}

void Data_Heros::ReEquipedHero() {
  for (auto& skill : skillEquipe)
    if (skill) skill = GetSkillFromEquipe(skill->id);
}

bool Data_Heros::ChangeSlotColor(int slot, int color) {
  int colors = static_cast<int>(valuesOf<QData_Enum::GemColor>().size());
  if (slot < 0 || slot >= static_cast<int>(skillSlotColor.size()) || color < 0 || color >= colors) return false;
  skillSlotColor[slot] = color;
  return true;
}
