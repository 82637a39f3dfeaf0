#include "core/records/Data_StatsCombat.h"

FIELDS(Data_StatsCombat, totalGemBreak, totalGemColorBreak, totalEnnemiVaincus, hitComboMax, totalDegatRecu, totalGem4,
       totalGem5, totalSkillUsed, totalUltraUsed, totalGlyphe)
