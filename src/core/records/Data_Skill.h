// A skill: of a hero, charged by gems of its colour, or of an enemy.
#pragma once

#include "core/records/Data_PatternPuzzle.h"
#include "core/records/QData_Skill.h"

struct Data_BonusGrid;

struct Data_Skill : QData_Skill {
  DESCRIBED(Data_Skill, QData_Skill)

  int prixVostra = 0;                    // stars that unlock it
  Ptr<Data_PatternPuzzle> effectPuzzle;  // what its gem breaks
  Ptr<Data_BonusGrid> bonusGrid;
  int chargedGem = 0;
  std::array<int, 3> chargedGemPallier{20, 35, 50};  // the first is enough to cast it
  int chargeGemColor = 0;                            // QData_Enum::GemColor
  bool atbCibleReset = false;
  float atbCibleResetProba = 40;  // percent
  bool atbCiblePause = false;
  float atbCiblePauseDuree = 10, atbCiblePauseProba = 40;
  bool effetmalusComboHeros = false;
  int malusComboHeros = 0;

  // Enemies that attack the board.
  bool attakGrid = false;
  int attakGridNbre = 1;
  int IdMaladieGemme = -1;
  int attakGridTypeBlocage = 0;
  bool attakGridBlason = false, attakGridGlyphe = false, attakGridGem4 = false, attakGridGem5 = false;
  float attakGridDelai = 2.5f;
  Template gridAnimation;

  int toursSkill = 5;  // turns before an enemy's goes off
  List<std::string> ultraAnimationStateLv = List<std::string>(5);
  Template ultraVfxAnimator;
  List<float> StaggerBarDamagePerLv = List<float>(5);

  // --- Charging ---

  // 1: more is needed, 2: ready; 0: another colour.
  int ChargeSkillGem(int nbreGem);
  int ChargeSkillGem(int nbreGem, int codeColor);
  int PallierActuel() const;

  // --- Levels ---

  // Takes the stats of level 0.
  void InitializeStats();
  // Whether any later level does more than this one. What never grows is learnt once, and sold no further.
  bool CanGrow() const;
  // The player has the AP for the next level.
  bool UpgradePosible() const;
  bool ReadyToBeEquiped() const { return isUnlock && level > 0; }
  bool HaveToBeActivated() const { return isUnlock && level < 1; }
  float StaggerBarDamageValue() const;
};
