// Prices and pace between fights: healing, explorations, stat levels, adverts a day, the word on a new version.
#pragma once

#include "core/QData_Enum_Combat.h"
#include "engine/type/Ptr.h"

struct Data_Heros;
struct QData_StatsGame;

namespace GameManager {

// --- Prices in AP, and seconds away. 0 where the continent or the hero's level has no price. ---

int Soin_GetAPCost(const Ptr<Data_Heros>& hero);
int Exploration_GetAPCost(const Ptr<Data_Heros>& hero);
int Exploration_GetDuree(const Ptr<Data_Heros>& hero);

// Buys a stat's next level. 0: done, 2: refused.
int StatsLevelUpByCurrency(const Ptr<QData_StatsGame>& stats, QData_Enum::StatsValName stat);

// The hero's level below which players are warned of a stage.
int GetMinLvRequired(int regionMin, int stageMin, int toleranceRegion, int toleranceStat);

// --- Healing ---

// Heals all heroes for the time that the player was away. Only mode 2 does.
void RegenReprise(int mode, int idHero = -1);
// What so many seconds of rest give back to them.
void RegenFor(double seconds);
bool NeedRegen(int idHero);

// --- Adverts a day ---

// Gives a new day its adverts; true on the first call of the day.
bool PubRebootCompteur();
// Parts of it: both give the number of heroes.
int PubRebootCompteurExploHeros();
int PubRebootCompteurHerosRessurect();
void PubExploHerosUpdate(int idHero);
void PubResurectHerosUpdate(int idHero);
int PubExploHerostRestante(int idHero);
int PubResurecHerostRestante(int idHero);

// Whether the game may speak of its new version again.
bool MajAPKRappelPossible();

}  // namespace GameManager
