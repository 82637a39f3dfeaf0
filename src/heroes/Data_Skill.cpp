#include "heroes/Data_Skill.h"

#include "core/Data_BonusGrid.h"

FIELDS(Data_Skill, prixVostra, effectPuzzle, bonusGrid, chargedGem, chargedGemPallier, chargeGemColor, atbCibleReset,
       atbCibleResetProba, atbCiblePause, atbCiblePauseDuree, atbCiblePauseProba, effetmalusComboHeros, malusComboHeros,
       attakGrid, attakGridNbre, IdMaladieGemme, attakGridTypeBlocage, attakGridBlason, attakGridGlyphe, attakGridGem4,
       attakGridGem5, attakGridDelai, gridAnimation, toursSkill, ultraAnimationStateLv, ultraVfxAnimator,
       StaggerBarDamagePerLv)
