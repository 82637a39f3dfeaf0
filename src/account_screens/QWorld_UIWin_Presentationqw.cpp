#include "account_screens/QWorld_UIWin_Presentationqw.h"

#include "account/QworldServer_Manager.h"
#include "core/GameManager_Tuning.h"
#include "core/QTrad_Manager.h"

FIELDS(QWorld_UIWin_Presentationqw, btnCreateCompte, btnConnexion, currencyRewardIcon, listTextRewards, listRewards)

using Client = QworldServer_Manager;
using QData_Enum::AnalyticEvent;

bool QWorld_UIWin_Presentationqw::OpenWindow(const Args& parameters) {
  if (parameters.empty()) return false;
  myState = arg<bool>(parameters, 0) ? +State::s1_Synchro_Start : +State::s4_NoOperation;
  Client::alradyAutoShowQwPresentionWin = true;
  onClick(btnCreateCompte, [] {
    AccountForms::tell(AnalyticEvent::QW_01_CreationCompte_Click);
    Client::OpenWinCreationCompte("");
  });
  onClick(btnConnexion, [] {
    AccountForms::tell(AnalyticEvent::QW_02_Connexion_Click);
    Client::OpenWinConnexion();
  });
  auto& bonus = GameManager::bonusInscriptionQw;
  setPicture(currencyRewardIcon, AccountForms::iconOf(bonus.code));
  const char* lines[] = {"UI_WinProfil_13", "UI_WinProfil_14", "UI_WinProfil_15"};
  for (int i = 0; i < listTextRewards.size(); ++i)
    setText(listTextRewards[i], i < 3 ? vocab(lines[i]) : AccountForms::amountOf(bonus));
  Client::_winPresentationQW = this;
  AccountForms::tell(AnalyticEvent::QW_00_WinPresentation_Open);
  return true;
}

void QWorld_UIWin_Presentationqw::synchronise() {
  if (!Client::instance) return;
  Client::instance->synchManuelLaunchedByWinTavrinPresentation = true;
  Client::instance->SyncSessionServer_Launch();
}

void QWorld_UIWin_Presentationqw::timeOut() {
  if (state() != State::s2_Synchro_WaitingResult) {
    Client::statut_UXUserInfosUpdate = {};
    return rest();
  }
  AccountForms::banner(QData_Enum::TypeNotif::qw_SynchroError);
  leave();
}
