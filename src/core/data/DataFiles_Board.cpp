#include "core/data/DataFiles.h"
#include "core/data/QAssets.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_MaladieGem.h"
#include "core/records/QData_StatsGame.h"
#include "engine/type/Plane.h"

using QData_Enum::GlypheType;
using QData_Enum::TypeQData;

// --- Patterns ---

namespace {

// The 24 neighbours within two cells, the near ones first.
Ptr<Data_PatternPuzzle> square() {
  auto pattern = make<Data_PatternPuzzle>();
  for (int ring = 1; ring <= 2; ++ring)
    for (int x = -ring; x <= ring; ++x)
      for (int y = -ring; y <= ring; ++y)
        if (std::max(std::abs(x), std::abs(y)) == ring) pattern->affectedCases.add({x, y});
  return pattern;
}

}  // namespace

Ptr<Data_PatternPuzzle> DataFiles::patternOf(Cells cells) {
  switch (cells) {
    case Cells::none: break;
    case Cells::row: return copyOf(Data_PatternPuzzle::AllLine());
    case Cells::column: return copyOf(Data_PatternPuzzle::AllColumn());
    case Cells::cross: return copyOf(Data_PatternPuzzle::PlussCrozz());
    case Cells::around: return copyOf(Data_PatternPuzzle::AllAround());
    case Cells::x: return copyOf(Data_PatternPuzzle::XCross());
    case Cells::slash: return copyOf(Data_PatternPuzzle::Slash());
    case Cells::backslash: return copyOf(Data_PatternPuzzle::AntiSlash());
    case Cells::square: return square();
    case Cells::color: return copyOf(Data_PatternPuzzle::SameColor());
  }
  return nullptr;
}

namespace {

// --- Timed effects ---

struct AptitudeSource {
  DESCRIBED(AptitudeSource)
  std::string name;
  float seconds = 0;
  int force = 0, defense = 0;  // percent more
  float points = 0;            // times more AP
  RecordFields fields;
};
FIELDS(AptitudeSource, name, seconds, force, defense, points, fields)

Ptr<QData_Aptitude> aptitudeOf(int id, const AptitudeSource& source) {
  using QData_Enum::StatsValName;
  auto aptitude = make<QData_Aptitude>();
  aptitude->id = id;
  aptitude->textData = DataFiles::texts(TypeQData::aptitudes, id, source.name);
  aptitude->duree = source.seconds;
  aptitude->noCumulable = true;
  aptitude->scoreMultiplier = source.points;
  aptitude->statsval = List<int>(valuesOf<StatsValName>().size());
  aptitude->statsval[+StatsValName::Force] = source.force;
  aptitude->statsval[+StatsValName::Defense] = source.defense;
  aptitude->statsPercent = List<bool>(aptitude->statsval.size(), true);
  source.fields.into(*aptitude, "aptitudes", id);
  return aptitude;
}

// --- Glyphs ---

struct GlyphSource {
  DESCRIBED(GlyphSource)
  std::string name;
  GlypheType kind = GlypheType::HealthGlyphe;
  float amount = 0;  // life, hits or gems; for juice and tea, seconds
  int aptitude = 0;  // what chili and jam give: it says how much, and how long
  DataFiles::Cells blast{};
  int uses = 1, stars = 0;
  std::string sound;
  float price = 0, pause = 10;  // AP; seconds between two bites: as many as it works, if it does so for a while
  RecordFields fields;
};
FIELDS(GlyphSource, name, kind, amount, aptitude, blast, uses, stars, price, pause, sound, fields)

Ptr<Data_Glyphe> glyphOf(int id, const GlyphSource& source) {
  auto glyph = make<Data_Glyphe>();
  glyph->id = id;
  glyph->tipe = source.kind;
  glyph->icon = Picture("glyphs/" + std::to_string(id));
  glyph->textData = DataFiles::texts(TypeQData::glyphes, id, source.name);
  glyph->paramGlyphe = source.amount;
  glyph->idAptitude = source.aptitude;
  glyph->effectPattern = DataFiles::patternOf(source.blast);
  glyph->condition = {};
  glyph->consumeSfx = Clip("food/" + source.sound);
  glyph->quantiteEquipable = source.uses;
  glyph->equipeCost = source.price;
  glyph->requiredStarNber = source.stars;
  glyph->visiblehudVostra = std::max(1, source.stars - 5);  // seen a little before it can be had
  glyph->glypheUsageCooldownTime = source.pause;
  // What a bite looks like: in the bag, at the hero and over the board.
  glyph->prefabFxClick = "treats/eaten";
  glyph->prefabFxOnReady = "treats/ready";
  glyph->prefabFxHeros = "treats/" + nameOf(source.kind);
  glyph->prefabFxGrille = glyph->prefabFxHeros.name + "-board";
  if (source.kind == GlypheType::HealthGlyphe) glyph->prefabFxHpBas = "fight/eat-now";
  source.fields.into(*glyph, "glyphs", id);
  return glyph;
}

// --- Ailments ---

struct AilmentSource {
  DESCRIBED(AilmentSource)
  std::string name;
  QData_Enum::MaladieGemmeGuerisonType cure = QData_Enum::MaladieGemmeGuerisonType::none;
  int times = 1;
  QData_Enum::EffetsMaladie lands = QData_Enum::EffetsMaladie::none;  // what it does to the gem it lands on
  bool hidesColor = false, noFall = false, noSwap = false, noSpecialGem = false;
  DataFiles::Cells breaks{};  // what breaks with the gem
  std::string sound;
  float heals = 0;  // by itself, after so many seconds
  RecordFields fields;
};
FIELDS(AilmentSource, name, cure, times, lands, hidesColor, noFall, noSwap, noSpecialGem, breaks, sound, heals, fields)

Ptr<Data_MaladieGem> ailmentOf(int id, const AilmentSource& source) {
  auto ailment = make<Data_MaladieGem>();
  ailment->id = id;
  ailment->textData = DataFiles::texts(TypeQData::maladieGemme, id, source.name);
  ailment->HealAction = source.cure;
  ailment->ActionCountToHeal = source.times;
  ailment->OnFallOnGemEffectType = source.lands;
  ailment->MaskGemmeOnLifeTime = source.hidesColor;
  ailment->FreezeFall = source.noFall;
  ailment->FreezeSwap = source.noSwap;
  ailment->disturbSpecialGemFormation = source.noSpecialGem;
  if (auto pattern = DataFiles::patternOf(source.breaks)) ailment->EffectPattern = pattern;
  ailment->Visual = Template("ailments/" + std::to_string(id));
  ailment->appearSfx = Clip("ailments/" + source.sound);
  ailment->disappearSfx = Clip("ailments/" + source.sound + "-off");
  ailment->tryDestroySfx = Clip("ailments/" + source.sound + "-try");
  ailment->useAutoHeal = source.heals > 0;
  ailment->autoHealDelay = source.heals;
  source.fields.into(*ailment, "ailments", id);
  return ailment;
}

}  // namespace

Ptr<QAsset_ListAptitude> QAsset_ListAptitude::read(const std::string& key) {
  if (key != "bd_aptitudes") return nullptr;
  auto asset = make<QAsset_ListAptitude>();
  asset->bdAptitudes = DataFiles::readByPlace("aptitudes", aptitudeOf);
  return asset;
}

Ptr<QAsset_ListGlyphe> QAsset_ListGlyphe::read(const std::string& key) {
  if (key != "bd_glyphes") return nullptr;
  auto asset = make<QAsset_ListGlyphe>();
  asset->bdGlyphes = DataFiles::readByPlace("glyphs", glyphOf);
  return asset;
}

Ptr<QAsset_ListMaladiesGemme> QAsset_ListMaladiesGemme::read(const std::string& key) {
  if (key != "bd_maladies") return nullptr;
  auto asset = make<QAsset_ListMaladiesGemme>();
  asset->BdMaladies = DataFiles::readByPlace("ailments", ailmentOf);
  return asset;
}
