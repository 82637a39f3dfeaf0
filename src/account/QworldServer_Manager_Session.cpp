// The session: a user, a profile in this game and this phone, each made once on the servers and then kept in step.
#include "account/QWorld_AccountWindow.h"
#include "account/QworldRequest.h"
#include "account/QworldServer_Manager.h"
#include "account/WebAnswer.h"
#include "core/GameManager.h"
#include "core/QData_Enum_Game.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "start/QLaunchingScreen_Manager.h"

using Client = QworldServer_Manager;
using Phase = QWorld_Enum::syncSessionPhase;
using QWorld_Enum::qw_HudState;
using QWorld_Enum::qw_ProfilHudState;

namespace {

// The second in which it was asked last, as the servers write it.
std::string dateOf(const DateTime& date) {
  return DateTime{date.ticks - date.ticks % 10000000, DateTime::Clock::Utc}.iso();
}

template <class Question>
std::string textOf(const Question& question) {
  return toJson(question, Form::Local);
}

}  // namespace

// Until the servers have said who the player is from now on, the session rests.
bool Client::signsUpNow() { return statut_UXCompteCrea == QWorld_Enum::statutUxCreaCompte::s2_WaitingRequestResult; }

void Client::SyncSessionServer_Launch() {
  if (signsUpNow()) return;
  tempRequest = nullptr;
  erreurConnexionPhase = {};
  errorAuthPhase = {};
  ++sessionTurn;
  syncSessionPhase = Phase::f1_CreerQwUserGhost_Start;
}

void Client::stopSession() {
  ++sessionTurn;
  syncSessionPhase = Phase::f0_EnAttenteSync;
}

void Client::Update_SyncSessionServer() {
  // A slow server holds nobody up. The next arrival on the map tries again.
  startChrono = kloadingScrenSyncServerQW ? startChrono + theClock().realDelta() : 0;
  if (startChrono > startPatience) {
    qwServerIsDown = true;
    return continueWithout()();
  }
  if (+errorAuthPhase > 0 || signsUpNow()) return;
  switch (syncSessionPhase) {
    case Phase::f1_CreerQwUserGhost_Start: return run(&Client::ServerOp_QwUserCreateGhost);
    case Phase::f3_SyncQwUser_Start: return run(&Client::ServerOp_QwUser_Sync);
    case Phase::f5_CreateProfileService_Start: return run(&Client::ServerOp_ProfileService_Create);
    case Phase::f7_SyncProfileService_Start: return run(&Client::ServerOp_ProfileService_Sync);
    case Phase::f9_CreateDeviceSession_Start: return run(&Client::ServerOp_DeviceSession_Create);
    case Phase::f11_SyncDeviceSession_Start: return run(&Client::ServerOp_DeviceSession_Sync);
    case Phase::f13_SyncServerQW_End: return sessionEnds();
    case Phase::f14_ServerDown: return stopSession();
    default: return;
  }
}

void Client::run(Task<> (Client::*operation)(int)) {
  int turn = ++sessionTurn;
  syncSessionPhase = Phase(+syncSessionPhase + 1);
  guardedRun((this->*operation)(turn), turn);
}

// The start of the game waits for it, so no error may leave it standing.
Task<> Client::guardedRun(Task<> operation, int turn) {
  try {
    co_await operation;
    co_return;
  } catch (...) {
    logCaught("the account's session");
  }
  if (turn == sessionTurn) ServerOpsManageErrors(nullptr);
}

// --- The user ---

Task<> Client::ServerOp_QwUserCreateGhost(int turn) {
  if (Verify_qwUserInfos()) {
    syncSessionPhase = Phase::f3_SyncQwUser_Start;
    co_return;
  }
  QworldRequest_QwUserCreateGhost question;
  int language = GameManager::data ? GameManager::data->langue() : 0;
  question.locale = nameOf(static_cast<QData_Enum::LanguageTag>(language));
  question.langueInfo = nameOf(static_cast<QData_Enum::Langue>(language));
  question.countryCode = co_await ServerOp_GetCountryCode();
  question.service_tag = config->serviceTag;
  question.app_type = config->app_type;
  auto request = co_await SendRequestToWebServer(config->RouteCreateQwUserGhost(), textOf(question), "POST");
  if (turn != sessionTurn) co_return;
  auto reply = objectIn(*request);
  if (!hasTexts(reply, {"uuidQWUser", "authTokenQW"})) {
    ServerOpsManageErrors(request);
    co_return;
  }
  EraseAllZorariVorozFiles();
  qwUserInfos = make<QWorldUserInfos_Data>();
  qwUserInfos->last_sync_at = theClock().utc();
  qwUserInfos->uuidQWUser = webText(reply, "uuidQWUser");
  qwUserInfos->authTokenQW = webText(reply, "authTokenQW");
  qwUserInfos->countryCode = question.countryCode;
  qwUserInfos->SauvegardeLocaleTambour();
  tempRequest = request;
  syncSessionPhase = Phase::f5_CreateProfileService_Start;
}

Task<> Client::ServerOp_QwUser_Sync(int turn) {
  auto user = qwUserInfos;
  double away = std::abs(static_cast<double>(theClock().utc().ticks - user->last_sync_at.ticks)) / 36e9;
  if (user->isGhost() && away <= config->delaiResyncGhost) {
    syncSessionPhase = Phase::f5_CreateProfileService_Start;
    co_return;
  }
  QworldRequest_QwUserSync question{user->uuidQWUser, user->authTokenQW, dateOf(user->last_sync_at),
                                    config->serviceTag};
  auto request = co_await SendRequestToWebServer(config->RouteSyncUser(), textOf(question), "PATCH");
  if (turn != sessionTurn) co_return;
  if (request->status != 0) user->last_sync_at = theClock().utc();
  bool good = request->result == WebResult::Success;
  if (good && user->isIdentified() && request->status == 200) good = PatchQwUserInfosonSync(*request, false);
  if (!good) {
    ServerOpsManageErrors(request);
    co_return;
  }
  tempRequest = request;
  syncSessionPhase = Phase::f5_CreateProfileService_Start;
  user->SauvegardeLocaleTambour();
}

// --- The profile in this game ---

Task<> Client::ServerOp_ProfileService_Create(int turn) {
  if (!Verify_qwUserInfos() || Verify_ProfileServiceSession()) {
    syncSessionPhase = Verify_qwUserInfos() ? Phase::f7_SyncProfileService_Start : Phase::f1_CreerQwUserGhost_Start;
    co_return;
  }
  QworldRequest_ProfileServiceCreate question{qwUserInfos->uuidQWUser, qwUserInfos->authTokenQW, config->serviceTag};
  auto request = co_await SendRequestToWebServer(config->RouteProfileCrea(), textOf(question), "POST");
  if (turn != sessionTurn) co_return;
  auto before = std::exchange(qwProfileInfos, make<QWorldProfileServiceInfos_Data>());
  qwProfileInfos->uuidQWUserParent = question.uuidQWUser;
  qwProfileInfos->last_sync_at = theClock().utc();
  if (!PatchQwProfileSession(*request)) {
    qwProfileInfos = before;
    ServerOpsManageErrors(request);
    co_return;
  }
  qwProfileInfos->SauvegardeLocaleTambour();
  tempRequest = request;
  syncSessionPhase = Phase::f9_CreateDeviceSession_Start;
}

Task<> Client::ServerOp_ProfileService_Sync(int turn) {
  if (!Verify_ProfileServiceSession()) {
    syncSessionPhase = Verify_qwUserInfos() ? Phase::f5_CreateProfileService_Start : Phase::f1_CreerQwUserGhost_Start;
    co_return;
  }
  auto profile = qwProfileInfos;
  QworldRequest_ProfileServiceSync question{qwUserInfos->uuidQWUser, qwUserInfos->authTokenQW,
                                            profile->uidProfileService, config->serviceTag,
                                            dateOf(profile->last_sync_at)};
  auto request = co_await SendRequestToWebServer(config->RouteProfileSync(), textOf(question), "PATCH");
  if (turn != sessionTurn) co_return;
  if (request->status != 0) profile->last_sync_at = theClock().utc();
  bool good = request->status == 200 ? PatchQwProfileSession(*request) : request->result == WebResult::Success;
  if (!good) {
    ServerOpsManageErrors(request);
    co_return;
  }
  tempRequest = request;
  syncSessionPhase = Phase::f9_CreateDeviceSession_Start;
  profile->SauvegardeLocaleTambour();
}

// --- This phone ---

Task<> Client::ServerOp_DeviceSession_Create(int turn) {
  if (!Verify_ProfileServiceSession() || Verify_DeviceSession()) {
    syncSessionPhase =
        Verify_ProfileServiceSession() ? Phase::f11_SyncDeviceSession_Start : Phase::f5_CreateProfileService_Start;
    co_return;
  }
  auto phone = make<QWorldDeviceSession_Data>();
  phone->uuidProfileServiceParent = qwProfileInfos->uidProfileService;
  phone->FillDeviceData();
  phone->countryCode = co_await ServerOp_GetCountryCode();
  if (turn != sessionTurn) co_return;
  QworldRequest_DeviceSessionCreate question;
  question.uuidQWUser = qwUserInfos->uuidQWUser;
  question.authTokenQW = qwUserInfos->authTokenQW;
  question.uidProfileService = qwProfileInfos->uidProfileService;
  question.service_tag = config->serviceTag;
  question.countryCode = phone->countryCode;
  question.FillRequestAvecDeviceRAM(phone);
  auto request = co_await SendRequestToWebServer(config->RouteDeviceCrea(), textOf(question), "POST");
  if (turn != sessionTurn) co_return;
  auto reply = objectIn(*request);
  if (!hasTexts(reply, {"uidDeviceSession"})) {
    ServerOpsManageErrors(request);
    co_return;
  }
  phone->last_sync_at = theClock().utc();
  phone->uuidDeviceSession = webText(reply, "uidDeviceSession");
  phone->active = true;
  qwDeviceSession = phone;
  qwDeviceSession->SauvegardeLocaleTambour();
  tempRequest = request;
  syncSessionPhase = Phase::f13_SyncServerQW_End;
}

Task<> Client::ServerOp_DeviceSession_Sync(int turn) {
  if (!Verify_DeviceSession()) {
    syncSessionPhase =
        Verify_ProfileServiceSession() ? Phase::f9_CreateDeviceSession_Start : Phase::f5_CreateProfileService_Start;
    co_return;
  }
  auto phone = qwDeviceSession;
  QworldRequest_DeviceSessionSync question{qwUserInfos->uuidQWUser,
                                           qwProfileInfos->uidProfileService,
                                           qwUserInfos->authTokenQW,
                                           config->serviceTag,
                                           phone->active,
                                           phone->uuidDeviceSession,
                                           dateOf(qwProfileInfos->last_sync_at)};
  auto request = co_await SendRequestToWebServer(config->RouteDeviceSync(), textOf(question), "PATCH");
  if (turn != sessionTurn) co_return;
  if (request->status != 0) qwProfileInfos->last_sync_at = theClock().utc();
  if (request->status == 409) {
    tempRequest = request;
    auto other = foreignJson(request->reply);
    ServerOps_InterBlocageDeviceLaunch(webText(other, "deviceModel") + " (" + webText(other, "deviceOs") + ")");
    co_return;
  }
  if (request->result != WebResult::Success) {
    ServerOpsManageErrors(request);
    co_return;
  }
  phone->active = true;
  interBlocageDevice = conflictTold = false;
  tempRequest = request;
  std::string country = co_await ServerOp_GetCountryCode();  // He may have moved.
  if (turn != sessionTurn) co_return;
  if (!country.empty()) phone->countryCode = country;
  syncSessionPhase = Phase::f13_SyncServerQW_End;
  phone->SauvegardeLocaleTambour();
}

// The player goes on here, offline for the account, or takes it back from the other phone. He is asked once, and when
// he opens his account himself; other sessions only look whether it is free again.
void Client::ServerOps_InterBlocageDeviceLaunch(const std::string& otherDeviceInfos) {
  interBlocageDevice = true;
  bool wanted = synchManuelLaunchedByWinProfil || synchManuelLaunchedByWinTavrinPresentation || florLaunchByLogOut;
  Action goOn = continueWithout();
  stopSession();
  // Behind another box this one would be dropped: the next arrival on the map tells him.
  if (QNotificationPopUp_Manager::instance && QNotificationPopUp_Manager::instance->CurrentNotif()) return goOn();
  if (std::exchange(conflictTold, true) && !wanted) return goOn();
  QNotificationPopUp_Manager::ShowCustomNotif(
      QData_Enum::TypeNotificationDialog::Error, vocab("Account_OtherPhone_Title"),
      filled(vocab("Account_OtherPhone"), otherDeviceInfos), QData_Enum::notifTipeButtons::Reessayer,
      QData_Enum::notifTipeButtons::Pas_maintenant,
      weak(this,
           [this] {
             if (qwDeviceSession) qwDeviceSession->active = false;
             interBlocageDevice = conflictTold = false;
             SyncSessionServer_Launch();
           }),
      goOn);
}

// --- The end: whoever started it goes on ---

void Client::sessionEnds() {
  stopSession();
  qwServerIsDown = interBlocageDevice = false;
  tmpLogErrorRequete.clear();
  erreurConnexionCompteur = 0;
  // A new account whose guest the servers had forgotten: there is a new one now, and the form goes out again.
  if (statut_UXCompteCrea == QWorld_Enum::statutUxCreaCompte::s7_Error_Auth)
    RetryUXFixCreationCompte();
  else
    erreurAuthCompteur = 0;
  if (std::exchange(florSyncSessionQW, false)) florPhase = FlorPhase::f7_3rdPartySync_Start;
  auto moveOn = [](bool& started, const Ref<Component>& window, int state) {
    if (!std::exchange(started, false)) return;
    if (auto* open = QWorld_AccountWindow::in(window)) open->myState = state;
  };
  moveOn(synchManuelLaunchedByWinProfil, _winPassport, +qw_ProfilHudState::s2_Synchro_End);
  moveOn(synchManuelLaunchedBywinReport, _winReport, +qw_HudState::s3_Synchro_End);
  moveOn(synchManuelLaunchedByWinTavrinPresentation, _winPresentationQW, +qw_HudState::s3_Synchro_End);
  synchroLaunchByLogOut = false;
  if (std::exchange(kloadingScrenSyncServerQW, false) && QLaunchingScreen_Manager::instance)
    QLaunchingScreen_Manager::instance->SetPhase(QWorld_Enum::LoadingScreenPhase::ls14_SyncCDNAbsolu_Start);
}
