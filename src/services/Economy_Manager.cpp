#include "services/Economy_Manager.h"

FIELDS(EconomyConfig_Data, energy_DureeRemplissage, minBoostPercent, maxBoostPercent, boostAddStep, energieRechargeByAd,
       apScoreMultiplierCombat, energy_VodavazMaxNormaux, VodavazToPay, depenseEnergy, pourcentageBoostEnergy)
