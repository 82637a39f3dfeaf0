#include "combat_screens/AskForEnergy.h"

#include "core/QData_Enum_Screens.h"
#include "core/QData_Enum_Services.h"
#include "engine/Numbers.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "shell/QCore_UIManager.h"

Task<> askForEnergy(Action then) {
  std::function<bool(const Ptr<QVectorN>&)> bolts = [](const Ptr<QVectorN>& gift) {
    return gift && gift->code == +QData_Enum::RewardType::Currency &&
           toInt(gift->x) == +QData_Enum::CurrencyTypes::Energie;
  };
  Task<bool> gifts = QLootingSystem_RewardManager::ShowRewards(bolts);
  bool shown = co_await gifts;
  if (!shown)
    QCore_UIManager::OpenModal("QCurrencies_NoEnergy_ModalWin", {QData_Enum::ressourceFilter::Energy, 0.f});
  else if (then)
    then();
}
