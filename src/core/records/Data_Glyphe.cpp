#include "core/records/Data_Glyphe.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_BonusGrid.h"
#include "core/records/Data_Heros.h"
#include "engine/Random.h"
#include "engine/type/Plane.h"
#include "puzzle/Puzzle_Manager.h"

FIELDS(Data_GlypheCond, idCond, probability, paramCond, ennemiDieActu, gemBrokActu, jaugeActu, timeActu, NbreMatchActu,
       NbreCombosActu, isJaugeMaxOnce, dejaJaugeMax, alreadyEvalJaugeMax, isHPEva)
FIELDS(Data_Glyphe, id, level, tipe, icon, textData, paramGlyphe, effectGlyphe, effectGrid, effectPattern, condition,
       idAptitude, dataSystem, requiredStarNber, requiredStarNberPremium, equipeCost, consumeSfx, volumeSon, pitch,
       visiblehudVostra, quantiteEquipable, prefabFxClick, prefabFxClick_offset, prefabFxOnReady, prefabFxGrille,
       prefabFxHpBas, prefabFxHeros, prefabFxHerosPosition, glypheUsageCooldownTime)

bool Data_GlypheCond::EvalProba() const {
  return probability > 99 || (probability > 0 && theRandom().real(0, 100) <= probability);
}

bool Data_GlypheCond::reached(int& counter) const {
  if (counter < paramCond[0]) return false;
  counter = 0;
  return true;
}

bool Data_GlypheCond::UpdateCondition() {
  using Kind = QData_Enum::GlypheCond;
  switch (idCond) {
    case Kind::None: DiveZiz::Log("Condition Zero est invalide"); return false;
    case Kind::nbreEnnemieMort: return reached(ennemiDieActu);
    case Kind::JaugeCombos: return reached(jaugeActu);
    case Kind::NbreMatch: return reached(NbreMatchActu);
    case Kind::NbreGemme: return reached(gemBrokActu);
    case Kind::NbreCombos: return Puzzle_Manager::ComboCount >= paramCond[0];
    case Kind::isJaugeMax: {
      if (!Puzzle_Manager::CombosMax) return alreadyEvalJaugeMax = false;
      if (alreadyEvalJaugeMax || dejaJaugeMax) return false;
      dejaJaugeMax = isJaugeMaxOnce;
      return alreadyEvalJaugeMax = true;
    }
    case Kind::HPheros: {
      auto& stats = GameManager::data->heroActuelData->statsval;
      bool low = stats[1] * paramCond[0] / 100 >= stats[0], first = low && !isHPEva;
      isHPEva = low;
      return first;
    }
    default: return false;
  }
}
