#include "account_screens/QWorld_UIWin_Profil.h"

#include "account/QworldServer_Manager.h"
#include "account_screens/AccountForm.h"
#include "account_screens/QAvatar_Manager.h"
#include "account_screens/SignForm.h"
#include "core/DiveZiz_Log.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/type/Letters.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/UI_WinMessageSystem.h"

FIELDS(QWorld_UIWin_Profil, btnClose, btnChangeAvatar, btnModifier, btnEnregistrer, btnDeconnecter, modifyPanel,
       infosPanel, loaderOTP, loadTxt, title, emailVal, emailVal2, txt_PhoneVal, txt_PseudoVal, txt_pseudoVal, phoneVal,
       avatar, flag, country, listRs, WinAVATAR, pseudoAlertObject, phoneAlertObject)

using Client = QworldServer_Manager;
using Popup = QNotificationPopUp_Manager;
using AccountForms::banner;
using AccountForms::tell;
using QData_Enum::AnalyticEvent;
using QData_Enum::notificationName;
using QData_Enum::TypeNotif;

namespace {

void closeWindow() { QCore_UIManager::CloseWindow<QWorld_UIWin_Profil>(); }

// Empty when the player never gave one.
std::string GetUserPhone() {
  auto& client = Client::instance;
  if (!client || !client->qwUserInfos) return "";
  auto& user = *client->qwUserInfos;
  return user.phone.empty() ? user.phonePaiement : user.phone;
}

// It may be his mother's, who has an account of her own: here it is only shown.
bool isOnlyPaidWith(const std::string& number) {
  auto& client = Client::instance;
  return client && client->qwUserInfos && client->qwUserInfos->phone.empty() &&
         number == client->qwUserInfos->phonePaiement;
}

// Without "+". Until his country is known, it is the one that belongs to this number.
std::string GetUserPhonecode(const PhoneCountry& country) {
  auto& client = Client::instance;
  if (!country.phonecode.empty() || !client || !client->qwUserInfos) return country.phonecode;
  auto& user = *client->qwUserInfos;
  bool paid = user.phone.empty() && !user.countryCodePaiement.empty();
  return paid ? user.countryCodePaiement : user.phoneCode;
}

}  // namespace

// --- What it shows ---

bool QWorld_UIWin_Profil::OpenWindow(const Args&) {
  go(State::s0_Synchro_Start);
  ActivateEditionMode(false);
  onClick(btnClose, [this] { OnClickButonClose(); });
  onClick(btnChangeAvatar, [this] { modifierAvatar(); });
  onClick(btnModifier, [this] { ActivateEditionMode(true); });
  onClick(btnEnregistrer, [this] { UpdateInfos(); });
  onClick(btnDeconnecter, OnSeDeconnecterClick);
  listRs->SetupRs([this](Network network) { changeNetwork(network, Operation::sync); },
                  [this](Network network) {
                    Popup::ShowNotif(notificationName::desynchroRs,
                                     weak(this, [this, network] { changeNetwork(network, Operation::desync); }));
                  });
  country->changed.add(weak(this, [this] {
    playerInfos->countryCode = country->iso;
    phoneAlertObject->HideAlert();  // It may be the number's now.
    showPhone();
  }));
  Client::_winPassport = this;
  SetupPlayerInfos();
  country->RefreshCountry(nullptr);
  tell(AnalyticEvent::QW_08_WinProfil_00_open);
  return true;
}

bool QWorld_UIWin_Profil::CloseWindow(const Args&) {
  go(State::s00_Desable);
  rsChoisie = Network::Aucun;
  Client::statut_UXUserInfosUpdate = {};
  Client::statut_UXUserRSUpdate = {};
  return true;
}

void QWorld_UIWin_Profil::SetupPlayerInfos() {
  playerInfos->FillRequestWithSessionInfo();
  auto& client = Client::instance;
  for (auto& label : {emailVal, emailVal2})
    setText(label, client && client->qwUserInfos ? client->qwUserInfos->email : "");
  txt_pseudoVal->text(playerInfos->profile->pseudo);
  phoneVal->text(GetUserPhone());
  std::string pseudo = playerInfos->profile->pseudo;
  for (auto& label : {txt_PseudoVal, title}) setText(label, pseudo.empty() ? "Player" : pseudo);
  showPhone();
  avatarRefresh();
  listRs->UpdateButtonStates();
}

void QWorld_UIWin_Profil::showPhone() {
  std::string number = GetUserPhone(), code = "+" + GetUserPhonecode(*country);
  setText(txt_PhoneVal, code + "-" + (number.empty() ? "0000" : number));
  setText(country->txt_countryPhoneCode, code);
  show(flag, bool(country->flag));
  setPicture(flag, country->flag);
}

// One that only newer versions know leaves the template's own.
void QWorld_UIWin_Profil::avatarRefresh() {
  avatar->overridePicture = QAvatar_Manager::LoadAvatarSprite(playerInfos->profile->avatar_id);
}

void QWorld_UIWin_Profil::ActivateEditionMode(bool on) {
  show(btnModifier, !on);
  show(infosPanel, !on);
  show(btnEnregistrer, on);
  show(modifyPanel, on);
}

void QWorld_UIWin_Profil::modifierAvatar() {
  ActivateEditionMode(true);
  if (!WinAVATAR) return;
  WinAVATAR->OpenHud(playerInfos->profile->avatar_id, weak(this, [this](int id) {
                       playerInfos->profile->avatar_id = id;
                       avatarRefresh();
                     }));
}

bool QWorld_UIWin_Profil::CheckInfosChange() const {
  auto& client = Client::instance;
  if (!client || !client->qwProfileInfos || !modifyPanel->active()) return false;
  std::string phone = phoneVal->text();
  return country->chosenByHand || client->qwProfileInfos->avatar_id != playerInfos->profile->avatar_id ||
         txt_pseudoVal->text() != client->qwProfileInfos->pseudo || (!phone.empty() && phone != GetUserPhone());
}

// The phone's back key does what the close button of the page in front does.
bool QWorld_UIWin_Profil::AllowSystemNavigationBack() const {
  if (country->closeList()) return false;
  if (WinAVATAR && WinAVATAR->object().active())
    WinAVATAR->CloseHud();
  else
    OnClickButonClose();
  return false;
}

void QWorld_UIWin_Profil::OnClickButonClose() const {
  if (!CheckInfosChange()) return closeWindow();
  Popup::ShowCustomNotif(QData_Enum::TypeNotificationDialog::Warning, vocab("hudNotif_profilCloseTitle"),
                         vocab("hudNotif_profilCloseDescription"), QData_Enum::notifTipeButtons::Continuer,
                         QData_Enum::notifTipeButtons::Annuler, closeWindow);
}

// --- What goes on ---

void QWorld_UIWin_Profil::wait(float length, const char* says) {
  show(loaderOTP, true);
  setText(loadTxt, *says ? vocab(says) : "");
  waitingTimeCoolDown = length;
}

void QWorld_UIWin_Profil::onFrame() {
  auto& client = Client::instance;
  float length = client ? client->config->QWSynchroCompteWaitingTime : 30;
  switch (state()) {
    case State::s0_Synchro_Start:
      wait(length, "qw_profil_Loading");
      go(State::s1_Synchro_WaitingResult);
      if (!client) break;
      client->synchManuelLaunchedByWinProfil = true;
      client->SyncSessionServer_Launch();
      break;
    case State::s2_Synchro_End:
      SetupPlayerInfos();
      country->RefreshCountry(nullptr);
      go(State::s3_NoOperation);
      break;
    case State::s3_NoOperation: show(loaderOTP, false); return;
    case State::s5_UpdateUserInfos_Run:
      wait(length);
      go(State::s6_UpdateUserInfos_WaitingResult);
      if (client) client->ServerOp_UXUpdteUserinfos(playerInfos);
      break;
    case State::s6_UpdateUserInfos_WaitingResult: readUpdate(); break;
    case State::s7_LogOut_Start:
      wait(client ? client->config->QWLogOutCompteWaitingTime : 30);
      go(State::s8_LogOut_WaitingResult);
      if (client) client->ServerOp_UXDeconnexion();
      break;
    case State::s9_SyncOrDesyncRs_Start:
      wait(client ? client->config->QWLogOutCompteWaitingTime : 30);
      go(State::s10_SyncOrDesyncRs_WaitingResult);
      LaunchUpdateWithRS();
      break;
    case State::s10_SyncOrDesyncRs_WaitingResult: readNetwork(); break;
    case State::s12_Ending: return closeWindow();
    default: break;
  }
  if (state() == State::s3_NoOperation || waitingTimeCoolDown <= 0 || AccountForms::isCovered()) return;
  if ((waitingTimeCoolDown -= theClock().delta()) <= 0) RequestTimeOut();
}

// What the player has typed stays, whatever the servers do.
void QWorld_UIWin_Profil::RequestTimeOut() {
  DiveZiz::Log("close loading ");
  if (state() == State::s8_LogOut_WaitingResult) {  // Without its window the log-out ends, too.
    closeWindow();
    QCore_UIManager::OpenModal<UI_WinMessageSystem>(
        UI_WinMessageSystem::Standard{.title = vocab("LogOut_NotSaved_Title"), .message = vocab("LogOut_NotSaved")});
    return;
  }
  bool form = state() == State::s6_UpdateUserInfos_WaitingResult || state() == State::s10_SyncOrDesyncRs_WaitingResult;
  if (!form) return banner(TypeNotif::qw_SynchroError), closeWindow();
  Client::statut_UXUserInfosUpdate = {};
  Client::statut_UXUserRSUpdate = {};
  go(State::s3_NoOperation);
}

void QWorld_UIWin_Profil::UpdateInfos() {
  std::string pseudo = trimmed(txt_pseudoVal->text());
  bool isNew = !pseudo.empty() && pseudo != playerInfos->profile->pseudo;  // An older one may stay as it is.
  if (auto* wrong = isNew ? faultOfName(pseudo) : nullptr) return alert(pseudoAlertObject, wrong);
  std::string code = GetUserPhonecode(*country);
  auto phone = numberBehind(code, isOnlyPaidWith(phoneVal->text()) ? "" : phoneVal->text());
  if (!phone) return alert(phoneAlertObject, "qw_FormError_phoneCountry");
  std::erase_if(*phone, [](char c) { return c < '0' || c > '9'; });
  playerInfos->phoneCode = code;
  playerInfos->phone = *phone;
  playerInfos->profile->pseudo = pseudo;
  go(State::s5_UpdateUserInfos_Run);
  tell(AnalyticEvent::QW_08_WinProfil_01_UpdateInfo_Click);
}

void QWorld_UIWin_Profil::readUpdate() {
  using Status = QWorld_Enum::statutUxUserInfosUpdate;
  Status status = Client::statut_UXUserInfosUpdate;
  if (status == Status::s1_WaitingRequestResult || status == Status::s3_Error_Connexion) return;
  Client::statut_UXUserInfosUpdate = {};
  go(State::s3_NoOperation);
  if (status == Status::s2_Success_InfosUpdted) {
    banner(TypeNotif::Qw_UpdateSuccess);
    tell(AnalyticEvent::QW_08_WinProfil_02_UpdateInfo_succes);
    go(State::s12_Ending);
  } else if (status == Status::s4_Error_Auth) {
    banner(TypeNotif::Qw_UpdateError);
    tell(AnalyticEvent::QW_08_WinProfil_03_UpdateInfo_Erreur);
  } else if (status == Status::s5_Error_PseudoDejaPris) {
    alert(pseudoAlertObject, "qw_FormError_pseudoExist");
  } else if (status == Status::s6_Error_TelephoneDejaPris) {
    alert(phoneAlertObject, "qw_FormError_phoneExist");
  }
}

// --- Other networks ---

void QWorld_UIWin_Profil::changeNetwork(Network network, Operation operation) {
  bool links = operation == Operation::sync;
  DiveZiz::Log(links ? "Qworld synchro {0}" : "Qworld desynchro {0}", network);
  rsChoisie = network;
  rsOperationChoisie = operation;
  Client::statut_UXUserRSUpdate = {};
  go(State::s9_SyncOrDesyncRs_Start);
  if (network == Network::Google)
    tell(links ? AnalyticEvent::QW_08_WinProfil_04_synchroGoogle : AnalyticEvent::QW_08_WinProfil_05_deSynchroGoogle);
  if (network == Network::Facebook)
    tell(links ? AnalyticEvent::QW_08_WinProfil_10_synchro_Facebook
               : AnalyticEvent::QW_08_WinProfil_11_deSynchroFacebook);
  if (network == Network::Apple)
    tell(links ? AnalyticEvent::QW_08_WinProfil_08_synchroApple : AnalyticEvent::QW_08_WinProfil_09_deSynchroApple);
}

void QWorld_UIWin_Profil::LaunchUpdateWithRS() {
  constexpr auto link = QWorld_Enum::qwRSTipeOperation::Synchro;
  bool links = rsOperationChoisie == Operation::sync;
  if (rsChoisie == Network::Google) links ? Client::LoginGoogle(link) : Client::DesynchroUserToGoogle();
  if (rsChoisie == Network::Facebook) links ? Client::LoginFacebook(link) : Client::DesynchroUserToFacebook();
  if (rsChoisie == Network::Apple) links ? Client::LoginApple(link) : Client::DesynchroUserToApple();
}

void QWorld_UIWin_Profil::readNetwork() {
  using Status = QWorld_Enum::statutUxUserRSUpdate;
  Status status = Client::statut_UXUserRSUpdate;
  if (status < Status::d2_Success_InfosUpdted) return;
  Client::statut_UXUserRSUpdate = {};
  go(State::s3_NoOperation);
  if (status == Status::d2_Success_InfosUpdted) {
    listRs->UpdateButtonStates();
    banner(TypeNotif::QwSyncRs);
  } else if (status == Status::d5_Error_RSDejaPris) {
    Popup::ShowNotif(notificationName::erreurRsDejaPris, weak(this, [this] { go(State::s12_Ending); }), nullptr, true);
  } else if (status == Status::d6_Error_OnlyWayIn) {
    Popup::ShowCustomNotif(QData_Enum::TypeNotificationDialog::Information, vocab("qw_profil_onlyWayTitle"),
                           vocab("qw_profil_onlyWay"), QData_Enum::notifTipeButtons::Continuer,
                           QData_Enum::notifTipeButtons::Pas_maintenant,
                           [address = emailVal->text] { Client::OpenWinForgetPassword(address); });
  } else {
    banner(TypeNotif::Qw_UpdateError);
  }
}

// --- The way out ---

void QWorld_UIWin_Profil::OnSeDeconnecterClick() {
  Popup::ShowNotif(notificationName::confirm_deconnexion_degre1, [] {
    if (!QCore_UIManager::GetOpenedWindowOfType<QWorld_UIWin_Profil>()) Client::OpenWinPassport();
    auto window = QCore_UIManager::GetOpenedWindowOfType<QWorld_UIWin_Profil>();
    if (!window) return;
    window->go(State::s7_LogOut_Start);
    tell(AnalyticEvent::QW_08_WinProfil_06_deconectClick);
  });
}
