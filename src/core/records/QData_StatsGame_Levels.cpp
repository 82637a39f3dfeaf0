#include "core/DiveZiz_Curve.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager_Levels.h"
#include "core/records/Data_Skill.h"
#include "engine/Numbers.h"

using QData_Enum::StatsValName;

namespace {

using Table = List<Ptr<QData_SubList>>;

// A row for each stat. Only these three can be bought, so only they have a curve.
std::optional<Table> tableOf(const Table& curves, int stats) {
  if (curves == nullptr || curves.size() <= 10 || curves.size() < stats) return std::nullopt;
  Table table;
  for (int stat = 0; stat < stats; ++stat) {
    auto row = make<QData_SubList>();
    if (stat == +StatsValName::HPMax || stat == +StatsValName::Force || stat == +StatsValName::Defense)
      row->listeInt = DiveZiz::ConvertListVectQToListint(DiveZiz::Interpolation(0, 1, 100, curves[stat]->listeVectN));
    table.add(row);
  }
  return table;
}

// The entry of a table; none where a row or a place is missing.
const int* entry(const Table& table, int row, int place) {
  if (table == nullptr || !table.has(row) || !table[row]->listeInt.has(place)) return nullptr;
  return &table[row]->listeInt[place];
}

}  // namespace

void QData_StatsGame::CreateStatsEvo() {
  if (auto table = tableOf(statsEvoParam, statsval.size()))
    statsEvo = *table;
  else
    DiveZiz::Log("statsEvoParam du héros mal paramétrée pas de création possible");
}

void QData_StatsGame::CreateStatsExpNext() {
  if (auto table = tableOf(statsExpNextParam, statsval.size()))
    statsExpNext = *table;
  else
    DiveZiz::Log("statsExpNextParam du héros mal paramétrée pas de création possible");
}

void QData_StatsGame::PatchDataAvecStatsEvo(bool basedOnStatsLevel) {
  for (int stat = 0; stat < statsval.size(); ++stat) {
    const int* value = nullptr;
    if (!basedOnStatsLevel)
      value = entry(statsEvo, level, stat);
    else if (stat != +StatsValName::HP && stat != +StatsValName::MP && stat != +StatsValName::Stamina &&
             statsLevel.has(stat))
      value = entry(statsEvo, stat, statsLevel[stat]);
    if (value) statsval[stat] = *value;
  }
}

int QData_StatsGame::StatsLevelUpGetExpNextActuel(int stat) const {
  const int* price = statsLevel.has(stat) ? entry(statsExpNext, stat, statsLevel[stat]) : nullptr;
  return price ? std::max(0, *price) : 0;
}

bool QData_StatsGame::StatsLevelUpisPossiblebyCurrencies(int stat, int apJoueur) const {
  int price = StatsLevelUpGetExpNextActuel(stat);
  return price != 0 && statsLevel[stat] < GameManager::levelCapStats && apJoueur >= price;
}

int QData_StatsGame::StatsLevelUpSetLevel(int stat, int nouvoLevel, bool breakLevelCap) {
  int wanted = std::abs(nouvoLevel);
  if (!breakLevelCap) wanted = std::min(wanted, GameManager::levelCapStats);
  const int* value = statsLevel.has(stat) ? entry(statsEvo, stat, wanted) : nullptr;
  if (!value) return 2;
  statsLevel[stat] = wanted;
  statsval[stat] = *value;
  if (stat == +StatsValName::HPMax) statsval[+StatsValName::HP] = *value;
  LevelUp(true);
  return 0;
}

int QData_StatsGame::StatsLevelUpAddLevel(int stat, int nbreLevelToAdd) {
  return statsLevel.has(stat) ? StatsLevelUpSetLevel(stat, statsLevel[stat] + nbreLevelToAdd, false) : 2;
}

bool QData_StatsGame::LevelUp(bool basedOnStatsLevel) {
  if (basedOnStatsLevel) {
    if (!statsLevel.has(+StatsValName::Defense)) return false;
    int mean = divide(statsLevel[+StatsValName::Force] + statsLevel[+StatsValName::Defense], 2);
    if (mean <= level) return false;
    level = mean;
    return true;
  }
  if (typeid(*this) == typeid(Data_Skill) && level >= GameManager::levelCapSkill) return false;
  if (expNext == nullptr || expNext.size() < level) return false;
  int next = reached(expNext, exp);
  if (next <= level) return false;
  // The difference between the two levels is added, so that what was given on top stays.
  for (int stat = 0; stat < statsval.size(); ++stat) {
    const int *before = entry(statsEvo, level, stat), *after = entry(statsEvo, next, stat);
    if (before && after) statsval[stat] += *after - *before;
  }
  level = next;
  return true;
}

bool QData_StatsGame::AddExp(int expToAdd, float totalExpMultiplier) {
  exp += toInt(static_cast<float>(std::abs(expToAdd)) * totalExpMultiplier);
  return LevelUp(false);
}

bool QData_StatsGame::AddExpStats(int expToAdd, int optionStat, bool, float totalExpMultiplier) {
  if (!statsExp.has(optionStat)) return false;
  statsExp[optionStat] += toInt(static_cast<float>(std::abs(expToAdd)) * totalExpMultiplier);
  return LevelStats(optionStat);
}

bool QData_StatsGame::LevelStats(int optionStat) {
  if (!statsExp.has(optionStat) || !statsExpNext.has(optionStat) || !statsLevel.has(optionStat)) return false;
  int& now = statsLevel[optionStat];
  auto& prices = statsExpNext[optionStat]->listeInt;
  if (prices.size() < now || now >= GameManager::levelCapStats) return false;
  int next = reached(prices, statsExp[optionStat], -1);
  if (next <= now) return false;
  const int* value = entry(statsEvo, optionStat, next);
  if (!value) return false;
  statsval[optionStat] = *value;
  now = next;
  return true;
}
