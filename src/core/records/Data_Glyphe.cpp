#include "core/records/Data_Glyphe.h"

#include "core/records/Data_BonusGrid.h"
#include "engine/Random.h"
#include "engine/type/Plane.h"

FIELDS(Data_GlypheCond, idCond, probability, paramCond, ennemiDieActu, gemBrokActu, jaugeActu, timeActu, NbreMatchActu,
       NbreCombosActu, isJaugeMaxOnce, dejaJaugeMax, alreadyEvalJaugeMax, isHPEva)
FIELDS(Data_Glyphe, id, level, tipe, icon, textData, paramGlyphe, effectGlyphe, effectGrid, effectPattern, condition,
       idAptitude, dataSystem, requiredStarNber, requiredStarNberPremium, equipeCost, consumeSfx, volumeSon, pitch,
       visiblehudVostra, quantiteEquipable, prefabFxClick, prefabFxClick_offset, prefabFxOnReady, prefabFxGrille,
       prefabFxHpBas, prefabFxHeros, prefabFxHerosPosition, glypheUsageCooldownTime)

bool Data_GlypheCond::EvalProba() const {
  return probability > 99 || (probability > 0 && theRandom().real(0, 100) <= probability);
}
