#include "core/GameManager_Cost.h"

#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Number.h"
#include "core/DiveZiz_Time.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QIdle_Manager.h"
#include "core/records/Data_Heros.h"
#include "core/records/QData_ExplorationEvo.h"
#include "engine/Clock.h"

namespace GameManager {

namespace {

using QData_Enum::StatsValName;

int statOf(const Data_Heros& hero, StatsValName stat) { return hero.statsval[+stat]; }

// Price and duration at the hero's level on the present continent; none where the table has no such place.
Ptr<QVectorN> exploration(const Ptr<Data_Heros>& hero) {
  if (!data || !hero || !dataExplorationEvo) return nullptr;
  auto& rows = dataExplorationEvo->evoExploratioon;
  if (!DiveZiz::IsInRange(rows, data->continentActu) || !rows[data->continentActu]) return nullptr;
  auto& levels = rows[data->continentActu]->listeVectN;
  return DiveZiz::IsInRange(levels, hero->level) ? levels[hero->level] : nullptr;
}

// The hero of this id; none when there is none, or no game.
Ptr<Data_Heros> heroOf(int idHero) {
  return data && DiveZiz::IsInRange(data->heroesData, idHero) ? data->heroesData[idHero] : nullptr;
}

// Has a later day begun since this moment?
bool isNewDay(std::int64_t since) {
  return theClock().local().day() > DiveZiz::TimestampToDateTime(since, false).day();
}

int setAll(int Data_Heros::*counter, int value) {
  int count = 0;
  if (!data) return count;
  for (auto& hero : data->heroesData) {
    if (!hero) continue;
    (*hero).*counter = value;
    ++count;
  }
  return count;
}

}  // namespace

int Soin_GetAPCost(const Ptr<Data_Heros>& hero) {
  auto entry = exploration(hero);
  if (!entry) return 0;
  float health =
      static_cast<float>(statOf(*hero, StatsValName::HP)) / static_cast<float>(statOf(*hero, StatsValName::HPMax));
  auto tenths = static_cast<float>(roundEven((1 - health) * 10));
  return toInt(std::clamp(entry->x * (tenths / 10) * 1.3f, 3500.0f, 150000.0f));
}

int Exploration_GetAPCost(const Ptr<Data_Heros>& hero) {
  auto entry = exploration(hero);
  return entry ? toInt(std::max(entry->x, 2500.0f)) : 0;
}

int Exploration_GetDuree(const Ptr<Data_Heros>& hero) {
  auto entry = exploration(hero);
  return entry ? toInt(std::max(entry->y, 60.0f)) : 0;
}

int StatsLevelUpByCurrency(const Ptr<QData_StatsGame>& stats, StatsValName stat) {
  int place = +stat;
  if (!stats || !data || !stats->StatsLevelUpisPossiblebyCurrencies(place, GetFullAp())) return 2;
  RetirerScore(stats->StatsLevelUpGetExpNextActuel(place));
  return stats->StatsLevelUpAddLevel(place, 1);
}

int GetMinLvRequired(int regionMin, int stageMin, int toleranceRegion, int toleranceStat) {
  return std::max(0, stageMin < 1 ? regionMin - toleranceRegion : stageMin - toleranceStat);
}

void RegenReprise(int mode, int) {
  double away = QIdle_Manager::LastTotalIdleTime();
  // A save that is loaded again in the same run has had most of that time already.
  if (EX_sessionDateLastEnd)
    away = std::min(away, static_cast<double>(theClock().unixSeconds() - EX_sessionDateLastEnd));
  DiveZiz::Log("[Idle] - Absence de {0} secs", away);
  if (mode == 2) RegenFor(away);
}

void RegenFor(double away) {
  if (!data) return;
  for (auto& hero : data->heroesData) {
    if (!hero) continue;
    int most = statOf(*hero, StatsValName::HPMax),
        missing = std::clamp(most - statOf(*hero, StatsValName::HP), 0, most);
    int heal = std::clamp(regenHpHeros * toInt(away / hero->RegenGoodFrequence()), 0, missing);
    DiveZiz::Log("[Idle] - Soigner {0} avec {1} Hps durant le Idle", hero->textData->nameTitle, heal);
    hero->Soigne(heal, +StatsValName::HP, true);
  }
}

bool NeedRegen(int idHero) {
  auto hero = heroOf(idHero);
  if (!hero || !hero->isUnlock || hero->statsval.size() < static_cast<int>(valuesOf<StatsValName>().size()))
    return false;
  return statOf(*hero, StatsValName::HP) < statOf(*hero, StatsValName::HPMax);
}

bool PubRebootCompteur() {
  if (!data || !data->data_Energie) return false;
  auto& energy = *data->data_Energie;
  std::int64_t now = theClock().unixSeconds();
  if (std::exchange(testQuenbyForceRebootPub, false)) energy.pubDateLastReboot = now - 100800;
  if (!isNewDay(energy.pubDateLastReboot)) return false;
  energy.pubDateLastReboot = now;
  energy.pubRechargePossible = energy_RecharchePubMax;
  PubRebootCompteurHerosRessurect();
  PubRebootCompteurExploHeros();
  return true;
}

int PubRebootCompteurExploHeros() { return setAll(&Data_Heros::pubExploAccelJour, pubExploAccelJourMax); }
int PubRebootCompteurHerosRessurect() { return setAll(&Data_Heros::pubResurrectJour, pubResurrectHerosJourMax); }

void PubExploHerosUpdate(int idHero) {
  if (auto hero = heroOf(idHero)) hero->PubExploDiminue();
}
void PubResurectHerosUpdate(int idHero) {
  if (auto hero = heroOf(idHero)) hero->PubResurrectDiminue();
}
int PubExploHerostRestante(int idHero) {
  auto hero = heroOf(idHero);
  return hero ? hero->pubExploAccelJour : 0;
}
int PubResurecHerostRestante(int idHero) {
  auto hero = heroOf(idHero);
  return hero ? hero->pubResurrectJour : 0;
}

bool MajAPKRappelPossible() { return data && (isNewDay(data->majAPKLastDate) || data->majAPKdelaiCombat < 1); }

}  // namespace GameManager
