// The board: gems, their ailments, patterns, glyphs and bonuses.
#pragma once

#include "engine/type/Enum.h"

namespace QData_Enum {

ENUM(GemColor, NoColor, Green, Red, Yellow, Blue, Purple, White)

ENUM(GemStates, inactive, busy, idle, selected, falling1, falling2, swaping)

ENUM(MaladieGemmes, Aucune = -1, Chaines, Gemme_fissurée, Aveuglement, Petrification, Gemme_Noyée)

ENUM(EffetsMaladie, none, damage, contagion, colorChange)

ENUM(MaladieGemmeGuerisonType, none, onMatch, onSelect, onFall)

ENUM(PatternTypes, relative, absolute)

ENUM(PatternDestructionType, parralel, sequential)

ENUM(BonusGridType, aucun, BoostGlyphe, BoostSkill, BoostScore, BoostAttak, BoostDefense, BoostHelpMatch)

ENUM(GlypheType, HealthGlyphe, ObstacleGlyphe, PointGlyphe, DefenseGlyphe, TimeGlyphe, FocusGlyphe, PowerGlyphe,
     ATBGlyphe, ResetATBGlyphe, LiberationGlyphe, ExplosionGlyphe)

ENUM(GlypheCond, None, nbreEnnemieMort, JaugeCombos, isJaugeMax, NbreMatch, NbreGemme, NbreCombos, HPheros, nbreSeconde)

ENUM(TypeEtatStaticPuzzle, No_PlayerAtkPlus, No_Skill_Refill, No_Burst_Refill, No_gem4Formation, No_gem5Formation,
     No_SpecialGemCombine, No_AutoHelper, No_DestructionPattern, No_Match, No_gridBonus, No_maladieGem,
     Unlimited_Glyphes)

}  // namespace QData_Enum
