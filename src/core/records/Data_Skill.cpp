#include "core/records/Data_Skill.h"

#include "core/records/Data_BonusGrid.h"

FIELDS(Data_Skill, prixVostra, effectPuzzle, bonusGrid, chargedGem, chargedGemPallier, chargeGemColor, atbCibleReset,
       atbCibleResetProba, atbCiblePause, atbCiblePauseDuree, atbCiblePauseProba, effetmalusComboHeros, malusComboHeros,
       attakGrid, attakGridNbre, IdMaladieGemme, attakGridTypeBlocage, attakGridBlason, attakGridGlyphe, attakGridGem4,
       attakGridGem5, attakGridDelai, gridAnimation, toursSkill, ultraAnimationStateLv, ultraVfxAnimator,
       StaggerBarDamagePerLv)

using QData_Enum::StatsValName;

int Data_Skill::ChargeSkillGem(int nbreGem) {
  chargedGem = std::clamp(chargedGem + nbreGem, 0, chargedGemPallier[0]);
  return chargedGem < chargedGemPallier[0] ? 1 : 2;
}

int Data_Skill::ChargeSkillGem(int nbreGem, int codeColor) {
  return codeColor == chargeGemColor ? ChargeSkillGem(nbreGem) : 0;
}

int Data_Skill::PallierActuel() const { return reached(chargedGemPallier, chargedGem); }

void Data_Skill::InitializeStats() {
  if (statsEvo == nullptr || statsEvo.empty()) return;
  auto& row = statsEvo[0]->listeInt;
  if (row.size() < statsval.size()) return;
  for (auto stat : {StatsValName::Force, StatsValName::Defense})
    if (statsval.has(+stat)) statsval[+stat] = row[+stat];
}

float Data_Skill::StaggerBarDamageValue() const {
  return StaggerBarDamagePerLv[std::clamp(level, 0, StaggerBarDamagePerLv.size() - 1)];
}
