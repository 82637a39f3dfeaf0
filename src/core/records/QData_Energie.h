// The player's energy: the bolts that a fight costs. There are three kinds; normal ones come back with time, also while
// the player is away, up to a maximum.
#pragma once

#include "core/QCore_TimeChronoIdle.h"
#include "engine/type/Record.h"

struct QData_Energie {
  DESCRIBED(QData_Energie)

  int vodavazNormaux = 5, vodavazBonusJournalier = 0, vodavazBonusKdo = 0;  // normal, of the day, given
  int vodavazMaxShop = 0;                                                   // room bought in the shop
  int pubRechargePossible = 0;                                              // adverts for bolts left today
  std::int64_t pubDateLastReboot = 0;                                       // when that was last set
  QCore_TimeChronoIdle chronoIdle;

  QData_Energie();

  int vodavazTotaleBonus() const { return vodavazBonusJournalier + vodavazBonusKdo; }
  int vodavazTotale() const { return vodavazNormaux + vodavazTotaleBonus(); }
  int vodavazMaxTotal() const;
  bool CanLunchCombat() const { return vodavazTotale() > 0; }

  // Gives bolts: normal ones up to the maximum (0), the day's, always the same number (1), or a gift (2).
  void UpgradeElairType(int type, int value);
  // Gives bolts to the normal ones first, and what finds no room there to the next kind.
  void UpgradeElairType(int quantity);
  // Makes room for more: normal ones (0), the day's (1), or for this player alone (2).
  void UpgradeElairMaxType(int type, int value);

  // Takes the day's bolts first, then gifts, so that the normal ones go on coming back.
  void RemoveVodavaz(int value = 1);

  // What the next advert gives.
  int EclairRechargeParNextPub() const;

 private:
  void OnRefillCycleCompletes(QCore_TimeChronoIdle& chrono);
};
