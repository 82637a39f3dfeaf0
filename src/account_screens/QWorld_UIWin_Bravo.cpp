#include "account_screens/QWorld_UIWin_Bravo.h"

#include "account/QworldServer_Manager.h"
#include "account_screens/AccountForm.h"
#include "core/DiveZiz_Log.h"
#include "core/QTrad_Manager.h"
#include "core/records/QVectorN.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "shell/QCore_UIManager.h"

FIELDS(QWorld_UIWin_Bravo, gift, txt_firstLogin, txtCurrencyReward, currencyRewardIcon, btnRecuperer, btnClose)

using Client = QworldServer_Manager;

namespace {

// This window has told of the gift; another one only shows what waits besides. The servers give it once, so the copy in
// the cloud has to know of it. It runs without the window.
Task<> giveAndCopy(Ptr<QVectorN> gift) {
  if (gift) QLootingSystem_RewardManager::CollectAllPendingRewards({gift});
  auto showing = QLootingSystem_RewardManager::ShowRewards();
  co_await showing;
  Client::LaunchSynchroCloudSave(false);
}

}  // namespace

bool QWorld_UIWin_Bravo::OpenWindow(const Args& parameters) {
  if (parameters.empty()) return false;
  auto bonus = parameters[0].as<QVectorN>();
  setText(btnRecuperer, bonus ? vocab("UI_WinVictory_2") : "okey");
  show(gift, bonus.has_value());
  Ptr<QVectorN> reward = bonus ? InitReward(*bonus) : nullptr;
  show(txt_firstLogin, arg<bool>(parameters, 1));
  Action collect = [reward] {
    QCore_UIManager::CloseWindow<QWorld_UIWin_Bravo>();
    Client::OpenWinPassport();
    giveAndCopy(reward);
  };
  onClick(btnRecuperer, collect);
  onClick(btnClose, collect);
  Client::_winBravo = this;
  AccountForms::tell(QData_Enum::AnalyticEvent::QW_04_WinBravo_Open);
  return true;
}

// It is the player's from now on, whichever way the window closes.
Ptr<QVectorN> QWorld_UIWin_Bravo::InitReward(const QVectorN& bonus) {
  setPicture(currencyRewardIcon, AccountForms::iconOf(bonus.code));
  setText(txtCurrencyReward, AccountForms::amountOf(bonus));
  using namespace QLootingSystem_RewardManager;
  auto reward = MakeCurrencyReward(RewardSource::SuccesInGame, QData_Enum::CurrencyTypes(static_cast<int>(bonus.code)),
                                   static_cast<int>(bonus.x));
  AddReward(reward);
  DiveZiz::Log("j'ai ajoute les rewards d'inscxxription");
  return reward;
}
