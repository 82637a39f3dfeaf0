// Numbers of the game's economy that the studio can change at any time.
#pragma once

#include "engine/type/Record.h"

struct EconomyConfig_Data {
  DESCRIBED(EconomyConfig_Data)
  float energy_DureeRemplissage = 25;                                   // minutes for one bolt
  int minBoostPercent = 125, maxBoostPercent = 125, boostAddStep = 10;  // of the advert that raises a fight's AP
  int energieRechargeByAd = 2;
  float apScoreMultiplierCombat = 0.4f;  // AP for a point of damage
  int energy_VodavazMaxNormaux = 5;
  float VodavazToPay = 1;                               // bolts for the glyphs of a fight
  int depenseEnergy = 1, pourcentageBoostEnergy = 200;  // bolts for a boost, and its strength
};

namespace Economy_Manager {

// None until it has been read.
inline Ptr<EconomyConfig_Data> EconomyConfig;

// Once, at the game's start: what the studio has published, else the numbers above.
void Initialisation();
void LoadRemoteData();

}  // namespace Economy_Manager
