// A hero: the skills in the slots, what can be bought.
#pragma once

#include "core/records/Data_Skill.h"
#include "core/records/QData_Heros.h"
#include "engine/sound/Clip.h"

struct Data_Heros : QData_Heros {
  DESCRIBED(Data_Heros, QData_Heros)

  std::array<int, 3> skillSlotColor{};  // QData_Enum::GemColor
  int prixVostra = 0;                   // stars that unlock the hero
  int SkillGem4ID = 0;
  Ptr<Data_Skill> SkillGem4 = make<Data_Skill>();
  List<int> illustrationWinEnergie;
  int SkillGem5ID = 0;
  Ptr<Data_Skill> SkillGem5;
  Ptr<Data_PatternPuzzle> gem4explosionPattern;
  Picture Poster, Poster_BG;
  Template Poster_Anime_prefab;
  Picture Poster_selection_heros, img_finExploration, img_finSoin;
  Clip sonCombat;
  float baseStatSuperArmor = 0;

  bool LevelUp(bool basedOnStatsLevel) override;
  // The armour grows with the level.
  void fitArmour();

  // --- What the player can do with this hero now ---

  // NonPossede: locked, Exploration: away, Jouable: neither.
  QData_Enum::EtatDuHero State() const;
  // Unlocked and at home. Only then he fights and learns; pickers, stage window and fight all ask this.
  bool IsAvailable() const { return State() == QData_Enum::EtatDuHero::Jouable; }
  // After a lost fight; he gets better by himself.
  bool IsAsleep() const;

  // Loads the hero's skills: all of them for a new game, else the plain attack alone.
  Task<> Initialize(bool soin, bool NouvellePartie);

  // --- Skills in a fight ---

  // Charges the skill of this colour: x is its answer, y its slot.
  Vec2 ChargeSkillGem(int codeColor, int nbreGem);
  int SkillUsable(const Ptr<Data_Skill>& skill) const;
  Task<int> SkillUsable(int idskill) const;
  using QData_Warrior::LaunchSkill;
  Task<> LaunchSkill(int idSkill);

  // --- The four slots ---

  bool EquipSkill(const Ptr<Data_Skill>& skill, bool force);
  bool UnEquipedSkill(const Ptr<Data_Skill>& skill);
  bool UnEquipedSlot(int slot);
  bool IsSkillEquiped(int skillID) const;
  Ptr<Data_Skill> GetSkillFromEquipe(int idSkill) const;
  // Points the slots at the hero's own skills, after those were replaced.
  void ReEquipedHero();
  bool ChangeSlotColor(int slot, int color);

  // --- What can be bought or equipped with the player's AP ---

  bool UpgradeLevelPossible() const;
  bool EvaluerUpgradeStat(int stat) const;
  bool UpgradeSkillPossible() const;
  bool UpgradeSkillEquipeePossible() const;
  bool EquipSkillPossible(bool ultra) const;
  bool SkillCanBeEquiped(const Ptr<Data_Skill>& skill, int indexSlot) const;

  // One advert less today.
  void PubResurrectDiminue();
  void PubExploDiminue();

 private:
  // Solos go to the last slot, the others to one of their colour.
  bool fits(const Data_Skill& skill, int slot) const;
};
