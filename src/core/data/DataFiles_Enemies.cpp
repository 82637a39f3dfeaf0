#include "core/data/DataFiles.h"
#include "core/data/DiveZiz_Assets.h"
#include "core/data/QAssets.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_Skill.h"
#include "core/records/Data_Warrior.h"
#include "engine/Text.h"
#include "engine/type/Plane.h"

using QData_Enum::IACondition;
using QData_Enum::StatsValName;

namespace {

// A plain blow: the turns before it, and its share of the enemy's Force in percent.
struct BlowSource {
  DESCRIBED(BlowSource)
  int turns = 5, force = 100;
};
FIELDS(BlowSource, turns, force)

// What an enemy does besides, and when. All that is said must hold.
struct TrickSource {
  DESCRIBED(TrickSource)
  // When.
  int every = 0;                         // after every so many decisions
  int beat = 0;                          // 3: the third one, the sixth, the ninth
  int after = 0;                         // once, after so many
  bool first = false;                    // before anything else, or never
  int lifeBelow = 0, heroLifeBelow = 0;  // percent
  int foesBelow = 0;                     // fewer than this many enemies are up
  bool noSickGem = false, skillOnBoard = false;
  std::vector<std::string> when;  // any other IACondition by its name and fields: "RemainingTime x 20 y LessThan"
  // What.
  int call = 0;   // an enemy, by id
  int guard = 0;  // hits softened
  int heal = 0;   // percent of its Force
  std::optional<QData_Enum::MaladieGemmes> ailment;
  int gems = 1;
  bool skillGems = false;          // gems with a skill fall ill first
  DataFiles::Cells spreads{};      // which others catch it from each of them
  std::optional<BlowSource> blow;  // another blow than usual
  RecordFields fields, rule;       // of its skill, and of the brain's rule that launches it
};
FIELDS(TrickSource, every, beat, after, first, lifeBelow, heroLifeBelow, foesBelow, noSickGem, skillOnBoard, when, call,
       guard, heal, ailment, gems, skillGems, spreads, blow, fields, rule)

struct EnemySource {
  DESCRIBED(EnemySource)
  std::string name, body;
  bool boss = false;
  int life = 0, force = 0, defense = 0;
  float armour = 0, stagger = 1;
  int skills = 0;        // its skills are numbered from here on: near, far, then the tricks
  BlowSource near, far;  // on the first place, and behind
  std::vector<TrickSource> tricks;
  RecordFields fields;
};
FIELDS(EnemySource, name, body, boss, life, force, defense, armour, stagger, skills, near, far, tricks, fields)

struct EnemiesSource {
  DESCRIBED(EnemiesSource)
  int throughDefense = 0;
  float guardDividesBy = 1, armourRecovers = 0, stunLasts = 0;
  std::map<int, EnemySource> enemies;
};
FIELDS(EnemiesSource, throughDefense, guardDividesBy, armourRecovers, stunLasts, enemies)

EnemiesSource source() { return DataFiles::read<EnemiesSource>("enemies"); }

// --- Skills ---

Ptr<Data_Skill> trickSkill(const EnemySource& enemy, int id, const char* plays, BlowSource blow, int throughDefense) {
  auto skill = make<Data_Skill>();
  skill->id = id;
  skill->textData->nameTitle = enemy.name;  // players never see a foe's skills
  skill->level = 1;
  skill->isUnlock = true;
  skill->toursSkill = blow.turns;
  skill->animationState = plays;
  skill->animationStateLv = List<std::string>(6, plays);
  skill->StaggerBarDamagePerLv = List<float>(6, enemy.stagger);
  skill->avecHitLimite = true;  // what it throws is gone once it has struck
  skill->hitLimitePerLv = List<int>(6, 1);
  skill->statsval = List<int>(valuesOf<StatsValName>().size());
  skill->elemental = List<int>(valuesOf<QData_Enum::Elemental>().size());
  skill->statsval[+StatsValName::Force] = blow.force;
  skill->statsval[+StatsValName::Defense] = throughDefense;
  for (int level = 0; level < 6; ++level) {
    auto row = make<QData_SubList>();
    row->listeInt = skill->statsval.copy();
    skill->statsEvo.add(row);
  }
  return skill;
}

Ptr<Data_Skill> trickSkill(const EnemySource& enemy, int id, const TrickSource& trick, int throughDefense) {
  BlowSource blow = trick.blow.value_or(BlowSource{enemy.near.turns, trick.heal});
  auto* plays = trick.blow    ? "Jet"
                : trick.guard ? "Tour_Guard"
                : trick.heal  ? "Tour_Heal"
                : trick.call  ? "Tour_Call"
                              : "Tour";
  auto skill = trickSkill(enemy, id, plays, blow, trick.heal ? 0 : throughDefense);
  skill->skillHeal = trick.heal > 0;
  skill->skillParade = trick.guard > 0;
  skill->hitCancelPerLv = List<int>(6, trick.guard);
  if (trick.ailment) {
    skill->attakGrid = true;
    skill->IdMaladieGemme = +*trick.ailment;
    skill->attakGridNbre = trick.gems;
    skill->attakGridBlason = trick.skillGems;
    skill->effectPuzzle = DataFiles::patternOf(trick.spreads);
    skill->gridAnimation = "board/sign";
    skill->iconFace = Picture("gems/ailment-" + std::to_string(+*trick.ailment));
  }
  trick.fields.into(*skill, "enemies", filled("{0}'s trick {1}", enemy.name, id));
  return skill;
}

// --- Brains ---

Ptr<QVectorN> condition(IACondition code, int x, QData_Enum::ComparaisonOperator compares = {}) {
  return make<QVectorN>(+code, static_cast<float>(x), static_cast<float>(+compares));
}

Ptr<QIA_Neurone> rule(QData_Enum::IAAction action, int x, List<Ptr<QVectorN>> conditions) {
  auto rule = make<QIA_Neurone>();
  rule->actionNeurone = make<QVectorN>(+action, static_cast<float>(x), 0.f);
  rule->nbContition = conditions.size();
  rule->conditions = std::move(conditions);
  return rule;
}

Ptr<QIA_Neurone> ruleOf(const TrickSource& trick, int skill, int turns) {
  auto below = QData_Enum::ComparaisonOperator::LessThan;
  List<Ptr<QVectorN>> when;
  if (trick.lifeBelow) when.add(condition(IACondition::PercentHPWarrior, trick.lifeBelow, below));
  if (trick.heroLifeBelow) when.add(condition(IACondition::PercentHPHero, trick.heroLifeBelow, below));
  if (trick.foesBelow) when.add(condition(IACondition::NumberOfWarrior, trick.foesBelow, below));
  if (trick.noSickGem) when.add(condition(IACondition::GemmeMaladeSurGrille, 0));
  if (trick.skillOnBoard) when.add(condition(IACondition::SkillPresent, 0));
  for (auto& asked : trick.when)
    when.add(DataFiles::coded<IACondition>(asked, filled("enemies.json: skill {0}: when", skill)));
  if (trick.first) when.add(condition(IACondition::AvantXDecision, 0));
  if (trick.every) when.add(condition(IACondition::ApresChaqueXDecision, trick.every));
  if (trick.beat) {
    auto each = condition(IACondition::ApresChaqueXDecision, trick.beat);
    each->y = 1;
    when.add(each);
  }
  // This one is used up when it holds, so it is asked last.
  if (trick.after) when.add(condition(IACondition::ApresXDecision, trick.after));

  using QData_Enum::IAAction;
  auto does = trick.call ? rule(IAAction::InvokerEnnemi, trick.call, when) : rule(IAAction::LaunchSkill, skill, when);
  does->tourForced = trick.blow ? -1 : turns;
  if (trick.call) {
    does->actionNeurone->y = static_cast<float>(trick.call);  // a brain has its enemy's id
    does->actionNeurone->z = static_cast<float>(skill);
  }
  trick.rule.into(*does, "enemies", filled("rule for skill {0}", skill));
  return does;
}

Ptr<Data_IA> brainOf(int id, const EnemySource& enemy) {
  auto brain = make<Data_IA>();
  brain->id = id;
  brain->textData = DataFiles::texts(QData_Enum::TypeQData::ia, id, enemy.name);
  brain->isBossIA = enemy.boss;
  for (int place = 0; place < brain->nbSynapse; ++place) {
    auto rules = make<QIA_Synapse>();
    for (int i = 0; i < static_cast<int>(enemy.tricks.size()); ++i)
      rules->neuroneList.add(ruleOf(enemy.tricks[i], enemy.skills + 2 + i, (place ? enemy.far : enemy.near).turns));
    // The plain blow comes last: its condition always holds.
    rules->neuroneList.add(rule(QData_Enum::IAAction::LaunchSkill, enemy.skills + (place ? 1 : 0),
                                {condition(IACondition::TimePassSinceStartSession, 0)}));
    rules->nbNeurone = rules->neuroneList.size();
    brain->synapseList.add(rules);
  }
  return brain;
}

// --- Enemies ---

Ptr<Data_Warrior> enemyOf(int id, const EnemySource& enemy, const EnemiesSource& common) {
  auto warrior = make<Data_Warrior>();
  warrior->id = id;
  warrior->textData = DataFiles::texts(QData_Enum::TypeQData::warrior, id, enemy.name);
  warrior->iconFace = warrior->image = warrior->imageStats = warrior->imageWiki = Picture("fighters/" + enemy.body);
  warrior->playerCombat = Template("fighters/" + enemy.body);
  warrior->isUnlock = true;
  warrior->skillAttakID = enemy.skills;
  warrior->superArmorMax = enemy.armour;
  warrior->superArmorHitRecoveryTime = common.armourRecovers;
  warrior->superArmorStunRecoveryTime = common.stunLasts;
  warrior->hitCancelDiviseur = common.guardDividesBy;
  warrior->HitBlockState = "Guard";
  warrior->statsval = List<int>(valuesOf<StatsValName>().size());
  warrior->statsval[+StatsValName::HP] = warrior->statsval[+StatsValName::HPMax] = enemy.life;
  warrior->statsval[+StatsValName::Force] = enemy.force;
  warrior->statsval[+StatsValName::Defense] = enemy.defense;
  enemy.fields.into(*warrior, "enemies", id);
  return warrior;
}

}  // namespace

void DataFiles::addEnemySkills(const List<Ptr<Data_Skill>>& skills) {
  auto common = source();
  int free = skills.size();  // from here on all numbers are
  for (auto& [id, enemy] : common.enemies)
    free = std::max(free, enemy.skills + 2 + static_cast<int>(enemy.tricks.size()));
  std::map<int, std::string> places;  // Where each number stands. Which of two is the new one nobody knows.
  for (auto& skill : skills)
    if (skill->id) places[skill->id] = filled("skills.json: skills.{0}", skill->id);
  for (auto& [id, enemy] : common.enemies) {
    int next = enemy.skills;
    auto add = [&](Ptr<Data_Skill> skill) {
      auto place = filled("enemies.json: enemies.{0}.skills", id);
      auto [holder, isNew] = places.emplace(skill->id, place);
      if (skill->id <= 0 || !isNew)
        throw std::runtime_error(
            filled("{0}: heroes and enemies share the numbers, and {1} isn't free; the next free one is {2}",
                   isNew ? place : holder->second + " and " + place, skill->id, free));
      while (skills.size() <= skill->id) skills.add(make<Data_Skill>());
      skills[skill->id] = skill;
    };
    add(trickSkill(enemy, next++, "Coup", enemy.near, common.throughDefense));
    add(trickSkill(enemy, next++, "Jet", enemy.far, common.throughDefense));
    for (auto& trick : enemy.tricks) add(trickSkill(enemy, next++, trick, common.throughDefense));
  }
}

Ptr<QAsset_ListWarriors> QAsset_ListWarriors::read(const std::string& key) {
  auto asset = make<QAsset_ListWarriors>();
  if (key == "bd_warriors") {
    auto common = source();
    for (auto& [id, enemy] : common.enemies) asset->bdWarriors.add(enemyOf(id, enemy, common));
    return asset;
  }
  if (!key.starts_with("Warriors/")) return nullptr;
  auto all = DiveZiz::LoadAssetSync<QAsset_ListWarriors>("bd_warriors").as<Ptr<QAsset_ListWarriors>>();
  for (auto& warrior : (*all)->bdWarriors)
    if (key == "Warriors/bd_warriors_" + std::to_string(warrior->id)) asset->bdWarriors.add(warrior);
  return asset->bdWarriors.empty() ? nullptr : asset;
}

Ptr<QAsset_ListIA> QAsset_ListIA::read(const std::string& key) {
  if (key != "bd_dataIA") return nullptr;
  auto asset = make<QAsset_ListIA>();
  auto common = source();
  for (auto& [id, enemy] : common.enemies) asset->bdIAs.add(brainOf(id, enemy));
  return asset;
}
