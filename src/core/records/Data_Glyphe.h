// A glyph: breakfast that is packed before a fight and eaten during it, or found on the board.
#pragma once

#include "core/records/Data_PatternPuzzle.h"
#include "core/records/QData_TextGame.h"
#include "engine/draw/Picture.h"
#include "engine/object/Template.h"
#include "engine/sound/Clip.h"

struct Data_BonusGrid;

// What makes a glyph appear on the board. The board counts into it.
struct Data_GlypheCond {
  DESCRIBED(Data_GlypheCond)

  QData_Enum::GlypheCond idCond = QData_Enum::GlypheCond::None;
  int probability = 0;  // percent
  List<int> paramCond;  // the first is the threshold
  int ennemiDieActu = 0, gemBrokActu = 0, jaugeActu = 0, timeActu = 0, NbreMatchActu = 0, NbreCombosActu = 0;
  bool isJaugeMaxOnce = false, dejaJaugeMax = false, alreadyEvalJaugeMax = false, isHPEva = false;

  // Whether it is met now; what was counted is used up.
  bool UpdateCondition();
  // Draws by the probability.
  bool EvalProba() const;

 private:
  bool reached(int& counter) const;
};

struct Data_Glyphe {
  DESCRIBED(Data_Glyphe)

  int id = 0, level = 0;
  QData_Enum::GlypheType tipe = QData_Enum::GlypheType::HealthGlyphe;
  Picture icon;
  Ptr<QData_TextGame> textData;
  float paramGlyphe = 0;  // how much it does
  int effectGlyphe = 0;
  Ptr<Data_BonusGrid> effectGrid;
  Ptr<Data_PatternPuzzle> effectPattern;
  List<Ptr<Data_GlypheCond>> condition = nullptr;
  int idAptitude = 0;
  bool dataSystem = false;  // the game's own: players can't choose it
  int requiredStarNber = 0, requiredStarNberPremium = 0;
  float equipeCost = 0;  // AP
  Clip consumeSfx;
  float volumeSon = 0.5f, pitch = 1;
  int visiblehudVostra = 0;   // stars from which it is shown
  int quantiteEquipable = 0;  // how many fit in the bag
  Template prefabFxClick;
  Vec3 prefabFxClick_offset;
  Template prefabFxOnReady, prefabFxGrille, prefabFxHpBas, prefabFxHeros;
  Vec3 prefabFxHerosPosition;
  float glypheUsageCooldownTime = -1;

  bool operator==(const Data_Glyphe& other) const { return id == other.id; }
  static bool EvaluateGlypheCondition(const Data_GlypheCond& condition) { return condition.EvalProba(); }
};
