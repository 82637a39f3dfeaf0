#include "shell/HudManagement_Comp.h"

#include "account/QworldServer_Manager.h"
#include "engine/ui/Parts.h"
#include "platform/Device.h"

FIELDS(HudManagement_Comp, versionGames, loadTxt, loadPanel, loadOnlineObject, Win_QW_Presentation, Win_QW_Cronnexion,
       Win_QW_CreateCompte, Win_QW_Recompenses, win_Qw_Profil, win_Qw_Report, win_Qw_MotDePasseOublier)

void HudManagement_Comp::onStart() {
  setText(versionGames, "Version: " + device().version);
  InitQWorldWin();
}

void HudManagement_Comp::InitQWorldWin() {
  using Client = QworldServer_Manager;
  Client::_winBravo = Win_QW_Recompenses;
  Client::_winConnexion = Win_QW_Cronnexion;
  Client::_winCreationCompte = Win_QW_CreateCompte;
  Client::_winPassport = win_Qw_Profil;
  Client::_winPresentationQW = Win_QW_Presentation;
  Client::_winReport = win_Qw_Report;
  Client::_winForgetPassword = win_Qw_MotDePasseOublier;
}

void HudManagement_Comp::LoadPanelActivation(bool state, const std::string& text) {
  if (!zoneComp || !zoneComp->loadPanel) return;
  loadPanelIsActivate = state;
  show(zoneComp->loadPanel, state);
  setText(zoneComp->loadTxt, text);
}

void HudManagement_Comp::LoadOnlineSaveActivation(bool state) {
  if (zoneComp) show(zoneComp->loadOnlineObject, state);
}
