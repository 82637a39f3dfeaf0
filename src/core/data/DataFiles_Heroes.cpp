#include "core/data/DataFiles.h"
#include "core/data/QAssets.h"
#include "core/records/Data_Heros.h"
#include "engine/Numbers.h"
#include "engine/type/Plane.h"

using QData_Enum::StatsValName;

namespace {

// What launches a skill. The colours stand in the order of QData_Enum::GemColor.
ENUM(Gem, attack, gem4, gem5, solo, green, red, yellow, blue, purple, white)
ENUM(Cells, none, row, column, cross, around, x)

// What skills.json says of a hero's skill. Two numbers are those of level 1 and of level 5.
struct SkillSource {
  DESCRIBED(SkillSource)
  std::string name;
  Gem gem = Gem::attack;
  std::string plays;  // the hero's movement
  Template scene;     // what a solo shows in between
  int hits = 1;
  bool all = false;            // every foe, not the first one
  std::array<int, 2> force{};  // percent of the hero's own
  std::map<QData_Enum::Elemental, int> elements;
  float stagger = 1;
  std::array<int, 2> guard{};
  int aptitude = 0;
  std::array<float, 2> pause{};  // percent, seconds
  float reset = 0;               // percent
  Cells board = Cells::none;
  int level = 0, stars = 0;
  int icon = 0;  // another skill's, by its id
  RecordFields fields;
};
FIELDS(SkillSource, name, gem, plays, scene, hits, all, force, elements, stagger, guard, aptitude, pause, reset, board,
       level, stars, icon, fields)

struct SkillsSource {
  DESCRIBED(SkillsSource)
  int version = 0;          // higher than an old game's: it gets these numbers in place of its own
  std::vector<int> prices;  // AP of each level
  int throughDefense = 0;   // percent of the foe's Defense that softens a blow
  int gemsToCharge = 0, gemsToChargeSolo = 0;
  std::map<int, SkillSource> skills;
};
FIELDS(SkillsSource, version, prices, throughDefense, gemsToCharge, gemsToChargeSolo, skills)

struct HeroSource {
  DESCRIBED(HeroSource)
  std::string name, body;
  Clip tune;  // of his fights; without it the common one
  std::array<QData_Enum::GemColor, 3> slots{};
  int attack = 0, gem4 = 0, gem5 = 0;
  Cells gem4Board = Cells::none;
  List<int> skills;
  // Level 0 and level 55; a straight line leads through them.
  std::array<float, 2> life{}, force{}, defense{};
  float armour = 0;
  // Levels bought, and how many players read on top of them: who joins late has learnt much before.
  int level = 0, joinsAt = 0, attacks = 3, stars = 0;
  std::vector<std::array<float, 2>> prices;  // [level, AP]; without them the common ones
  RecordFields fields;
};
FIELDS(HeroSource, name, body, tune, slots, attack, gem4, gem5, gem4Board, skills, life, force, defense, armour, level,
       joinsAt, attacks, stars, prices, fields)

struct HeroesSource {
  DESCRIBED(HeroesSource)
  int version = 0;  // as the skills'
  std::vector<std::array<float, 2>> prices;
  List<int> attackPrices, gaugePoints;
  float guardDividesBy = 1, armourRecovers = 0, stunLasts = 0;
  std::map<int, HeroSource> heroes;
};
FIELDS(HeroesSource, version, prices, attackPrices, gaugePoints, guardDividesBy, armourRecovers, stunLasts, heroes)

Ptr<Data_PatternPuzzle> patternOf(Cells cells) {
  switch (cells) {
    case Cells::row: return Data_PatternPuzzle::AllLine();
    case Cells::column: return Data_PatternPuzzle::AllColumn();
    case Cells::cross: return Data_PatternPuzzle::PlussCrozz();
    case Cells::around: return Data_PatternPuzzle::AllAround();
    case Cells::x: return Data_PatternPuzzle::XCross();
    default: return nullptr;
  }
}

constexpr int levels = 6;  // 0 to 5

// What a skill is worth at a level; not learnt yet, it is worth what level 1 is.
int atLevel(int level, const std::array<int, 2>& ends) {
  return toInt(roundEven(ends[0] + (ends[1] - ends[0]) * (std::max(level, 1) - 1) / 4.0));
}

Ptr<Data_Skill> skillOf(int id, const SkillSource& source, const SkillsSource& common) {
  auto skill = make<Data_Skill>();
  bool solo = source.gem == Gem::solo, colour = source.gem >= Gem::green;
  skill->id = id;
  skill->textData = DataFiles::texts(QData_Enum::TypeQData::skills, id, source.name);
  skill->iconFace = skill->image = Picture("skills/" + std::to_string(source.icon ? source.icon : id));
  skill->lastPatchVersion = common.version;
  skill->level = source.level;
  skill->prixVostra = skill->visiblehudVostra = source.stars;
  skill->isUnlock = source.stars == 0;
  for (int price : common.prices) skill->expNext.add(price);

  if (solo)
    skill->intensity = +QData_Enum::SkillIntensity::Technique_Ultra;
  else if (colour)
    skill->intensity =
        +(source.stars ? QData_Enum::SkillIntensity::Technique_Medium : QData_Enum::SkillIntensity::Technique_Simple);
  else if (source.gem != Gem::attack)
    skill->intensity = +QData_Enum::SkillIntensity::AttaqueCharge;
  if (colour) skill->chargeGemColor = +source.gem - +Gem::green + 1;
  int gems = solo ? common.gemsToChargeSolo : common.gemsToCharge;
  skill->chargedGemPallier = {gems, 2 * gems, 3 * gems};
  skill->effectPuzzle = patternOf(source.board);

  skill->statsval = List<int>(valuesOf<StatsValName>().size());
  skill->elemental = List<int>(valuesOf<QData_Enum::Elemental>().size());
  for (auto& [element, strength] : source.elements) skill->elemental[+element] = strength;
  skill->reach = {true, source.all, source.all};
  skill->skillParade = source.guard[0] > 0;
  if (source.aptitude) skill->aptitudeGiven.add(source.aptitude);
  skill->atbCiblePause = source.pause[0] > 0;
  std::tie(skill->atbCiblePauseProba, skill->atbCiblePauseDuree) = std::pair(source.pause[0], source.pause[1]);
  skill->atbCibleReset = source.reset > 0;
  skill->atbCibleResetProba = source.reset;

  if (solo || colour) {
    skill->gridAnimation = "board/sign";  // as soon as its emblem breaks
    skill->attakGridDelai = 1;
  }
  skill->animationState = source.plays;
  skill->animationStateLv = List<std::string>(levels, source.plays);
  skill->ultraVfxAnimator = source.scene;
  skill->hitLimitePerLv = List<int>(levels, source.hits);
  skill->StaggerBarDamagePerLv = List<float>(levels, source.stagger);
  skill->hitCancelPerLv = {};
  for (int level = 0; level < levels; ++level) {
    auto row = make<QData_SubList>();
    row->listeInt = skill->statsval.copy();
    row->listeInt[+StatsValName::Force] = atLevel(level, source.force);
    row->listeInt[+StatsValName::Defense] = common.throughDefense;
    skill->statsEvo.add(row);
    skill->hitCancelPerLv.add(atLevel(level, source.guard));
  }
  source.fields.into(*skill, "skills", id);
  return skill;
}

Ptr<Data_Heros> heroOf(int id, const HeroSource& source, const HeroesSource& common) {
  auto hero = make<Data_Heros>();
  hero->id = id;
  hero->textData = DataFiles::texts(QData_Enum::TypeQData::heros, id, source.name);
  hero->iconFace = hero->uiVisage = hero->imageDefaite = hero->Poster_selection_heros =
      Picture("heroes/" + std::to_string(id) + "-face");
  hero->image = hero->imageStats = hero->imageWiki = hero->img_finSoin = hero->imageExploration =
      hero->img_finExploration = Picture("fighters/" + source.body);
  hero->Poster = Picture("fighters/" + source.body);
  hero->Poster_BG = Picture("heroes/poster");
  hero->Poster_Anime_prefab = Template("heroes/" + source.body);
  hero->lastPatchVersion = common.version;
  hero->playerCombat = Template("fighters/" + source.body);
  hero->sonCombat = source.tune;
  hero->isUnlock = source.stars == 0;
  hero->prixVostra = hero->visiblehudVostra = source.stars;
  hero->scoreMultiplier = 1;

  for (int i = 0; i < 3; ++i) hero->skillSlotColor[i] = +source.slots[i];
  hero->skillAttakID = source.attack;
  hero->SkillGem4ID = source.gem4;
  hero->SkillGem5ID = source.gem5;
  hero->gem4explosionPattern = patternOf(source.gem4Board);
  hero->skillEvoParam = source.skills.copy();
  hero->comboLv = source.attacks;
  hero->comboExpNext = common.attackPrices.copy();
  hero->comboPallier = common.gaugePoints.copy();

  hero->superArmorMax = hero->baseStatSuperArmor = source.armour;
  hero->superArmorHitRecoveryTime = common.armourRecovers;
  hero->superArmorStunRecoveryTime = common.stunLasts;
  hero->hitCancelDiviseur = common.guardDividesBy;
  hero->HitBlockState = "Guard";

  int stats = static_cast<int>(valuesOf<StatsValName>().size());
  hero->statsval = List<int>(stats);
  hero->statsExp = List<int>(stats);
  hero->statsLevel = List<int>(stats, source.level);
  hero->statsPercent = List<bool>(stats);
  for (int i = 0; i < stats; ++i) {
    hero->statsEvoParam.add(make<QData_SubList>());
    hero->statsExpNextParam.add(make<QData_SubList>());
  }
  std::pair<StatsValName, const std::array<float, 2>*> bought[] = {{StatsValName::HPMax, &source.life},
                                                                   {StatsValName::Force, &source.force},
                                                                   {StatsValName::Defense, &source.defense}};
  for (auto& [stat, ends] : bought) {
    hero->statsEvoParam[+stat]->listeVectN = DataFiles::curve({{0, (*ends)[0]}, {55, (*ends)[1]}});
    hero->statsExpNextParam[+stat]->listeVectN =
        DataFiles::curve(source.prices.empty() ? common.prices : source.prices);
  }
  hero->level = source.level;
  hero->levelUnlock = source.joinsAt;
  hero->CreateStatsEvo();
  hero->CreateStatsExpNext();
  hero->PatchDataAvecStatsEvo(true);
  hero->SoigneTout(true);
  source.fields.into(*hero, "heroes", id);
  return hero;
}

}  // namespace

std::set<int> DataFiles::heroSkills() {
  std::set<int> ids;
  for (auto& [id, skill] : read<SkillsSource>("skills").skills) ids.insert(id);
  return ids;
}

Ptr<QAsset_ListSkill> QAsset_ListSkill::read(const std::string& key) {
  if (key != "bd_skills") return nullptr;
  auto source = DataFiles::read<SkillsSource>("skills");
  auto asset = make<QAsset_ListSkill>();
  asset->bdSkills =
      DataFiles::byPlace<Data_Skill>(source.skills, [&](int id, auto& skill) { return skillOf(id, skill, source); });
  DataFiles::addEnemySkills(asset->bdSkills);
  return asset;
}

Ptr<QAsset_ListHero> QAsset_ListHero::read(const std::string& key) {
  if (key != "bd_heros") return nullptr;
  auto source = DataFiles::read<HeroesSource>("heroes");
  auto asset = make<QAsset_ListHero>();
  for (auto& [id, hero] : source.heroes) asset->bdHeros.add(heroOf(id, hero, source));
  return asset;
}
