#include "heroes/Data_Heros.h"

FIELDS(Data_Heros, skillSlotColor, prixVostra, SkillGem4ID, SkillGem4, illustrationWinEnergie, SkillGem5ID, SkillGem5,
       gem4explosionPattern, Poster_Anime_prefab, baseStatSuperArmor)
