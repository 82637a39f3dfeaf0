#include "core/Economy_Manager.h"

#include "core/Features.h"
#include "core/records/PublishedEntry.h"
#include "services/RemoteConfigSystem_Manager.h"

using QData_Enum::TypeRemote;

FIELDS(EconomyConfig_Data, energy_DureeRemplissage, minBoostPercent, maxBoostPercent, boostAddStep, energieRechargeByAd,
       apScoreMultiplierCombat, energy_VodavazMaxNormaux, VodavazToPay, depenseEnergy, pourcentageBoostEnergy)

static void checkEconomy(const EconomyConfig_Data& economy) {
  auto must = [](bool holds, const char* what) {
    if (!holds) throw std::runtime_error(what);
  };
  must(economy.energy_DureeRemplissage > 0, "without minutes in energy_DureeRemplissage no bolt ever comes back");
  must(economy.apScoreMultiplierCombat > 0, "apScoreMultiplierCombat has to be above 0, or fights bring nothing");
  must(economy.minBoostPercent >= 100 && economy.pourcentageBoostEnergy >= 100,
       "a boost has to be 100 percent or more");
  must(economy.VodavazToPay >= 0 && economy.depenseEnergy >= 0 && economy.energieRechargeByAd > 0,
       "what is paid can't be below 0, and an advert gives at least one bolt");
}
AT_START = PublishedEntry::add<EconomyConfig_Data>(TypeRemote::economie, "economy", checkEconomy);
AT_START = Features::service([] { Economy_Manager::EconomyConfig = nullptr; });

void Economy_Manager::Initialisation() {
  if (EconomyConfig) return;
  EconomyConfig = make<EconomyConfig_Data>();
  LoadRemoteData();
}

void Economy_Manager::LoadRemoteData() {
  if (!EconomyConfig) return;
  if (auto published = RemoteConfigSystem_Manager::GetConfig<EconomyConfig_Data>(TypeRemote::economie))
    EconomyConfig = published;
}
