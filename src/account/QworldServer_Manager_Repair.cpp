// What the account's client does about failures: it tries again by itself, makes anew what the servers don't know, and
// at last asks the player. One button tries again; every other one leads on without the servers.
#include "account/QWorld_AccountWindow.h"
#include "account/QworldServer_Manager.h"
#include "core/GameManager.h"
#include "engine/Clock.h"
#include "engine/web/WebRequest.h"
#include "save/OnlineSaveManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "start/QLaunchingScreen_Manager.h"

using Client = QworldServer_Manager;
using Offline = QWorld_Enum::errorConnexionPhase;
using Refused = QWorld_Enum::errorAuthPhase;
using Refusal = QWorld_Enum::tipeErreurAuthQW;
using QData_Enum::notificationName;
using QWorld_Enum::qw_HudState;
using QWorld_Enum::qw_ProfilHudState;
using SessionPhase = QWorld_Enum::syncSessionPhase;
using LoadingPhase = QWorld_Enum::LoadingScreenPhase;

namespace {

// Where a window goes on when something is tried again, by the state it stands in. In all other states it stays.
template <class State>
struct Step {
  State from, to;
};

constexpr Step<qw_HudState> signSteps[] = {
    {qw_HudState::s4_NoOperation, qw_HudState::s5_Waiting},
    {qw_HudState::s5_Waiting, qw_HudState::s5_Waiting},
    {qw_HudState::s6_RunOperation, qw_HudState::s5_Waiting},
    {qw_HudState::s7_WaitingOperationResult, qw_HudState::s6_RunOperation},
};
constexpr Step<qw_HudState> presentationSteps[] = {
    {qw_HudState::s2_Synchro_WaitingResult, qw_HudState::s1_Synchro_Start},
    {qw_HudState::s4_NoOperation, qw_HudState::s5_Waiting},
    {qw_HudState::s5_Waiting, qw_HudState::s5_Waiting},
};

constexpr Step<qw_ProfilHudState> infosSteps[] = {
    {qw_ProfilHudState::s1_Synchro_WaitingResult, qw_ProfilHudState::s0_Synchro_Start},
    {qw_ProfilHudState::s3_NoOperation, qw_ProfilHudState::s12_Ending},
    {qw_ProfilHudState::s4_Waiting, qw_ProfilHudState::s12_Ending},
    {qw_ProfilHudState::s5_UpdateUserInfos_Run, qw_ProfilHudState::s4_Waiting},
    {qw_ProfilHudState::s6_UpdateUserInfos_WaitingResult, qw_ProfilHudState::s5_UpdateUserInfos_Run},
};
constexpr Step<qw_ProfilHudState> networkSteps[] = {
    {qw_ProfilHudState::s1_Synchro_WaitingResult, qw_ProfilHudState::s0_Synchro_Start},
    {qw_ProfilHudState::s3_NoOperation, qw_ProfilHudState::s4_Waiting},
    {qw_ProfilHudState::s4_Waiting, qw_ProfilHudState::s4_Waiting},
    {qw_ProfilHudState::s5_UpdateUserInfos_Run, qw_ProfilHudState::s5_UpdateUserInfos_Run},
    {qw_ProfilHudState::s6_UpdateUserInfos_WaitingResult, qw_ProfilHudState::s5_UpdateUserInfos_Run},
};

// The waiting time begins anew, also where the state stays the same.
void goBack(const Ref<Component>& window, const auto& steps) {
  auto* open = QWorld_AccountWindow::in(window);
  if (!open) return;
  for (auto [from, to] : steps)
    if (open->myState == +from) {
      open->myState = +to;
      open->waitingTimeCoolDown = Client::instance->config->QWSynchroCompteWaitingTime;
      return;
    }
}

void endRepair(const Ref<Component>& window, int state) {
  if (auto* open = QWorld_AccountWindow::in(window)) open->myState = state;
}

// The form opens where he can use it: the game may just be starting.
Task<> signInAgain(std::string address) {
  co_await until([] {
    auto place = GameManager::CurrentScene();
    return place == QData_Enum::SceneLoad::Titre || place == QData_Enum::SceneLoad::Continent;
  });
  Client::OpenWinCompteReconnu(address, false);
}

// Phases come in pairs: one sends, the next one waits for the answer. Whoever waits sends again.
template <class Phase>
void sendAgain(Phase& phase, Phase firstWait, Phase lastWait) {
  bool waits = phase >= firstWait && phase <= lastWait && (+phase - +firstWait) % 2 == 0;
  if (waits) phase = Phase(+phase - 1);
}

// Whether the start, a log-out, a window or its form stands still until the servers have answered.
bool isAwaited(const Client& client) {
  return client.kloadingScrenSyncServerQW || client.florLaunchByLogOut || client.synchManuelLaunchedByWinProfil ||
         client.synchManuelLaunchedBywinReport || client.synchManuelLaunchedByWinTavrinPresentation ||
         +Client::statut_UXCompteCrea || +Client::statut_UXCompteConnexion || +Client::statut_UXUserInfosUpdate ||
         +Client::statut_UXUserRSUpdate || +Client::statut_UXReportError;
}

}  // namespace

// --- No internet ---

void Client::Update_ErrorConnexion() {
  if (errorAuthPhase != Refused::f0_NoErrorAuthentification) return;
  switch (erreurConnexionPhase) {
    case Offline::f1_TryAutoRepair:
      // The game starts without internet, too: the title says so, and the next arrival on the map tries again.
      if (kloadingScrenSyncServerQW) {
        qwServerIsDown = true;
        return continueWithout()();
      }
      erreurQwCooldownChrono = config->errorConnexionWaitTimeToRetry;
      erreurConnexionPhase = ++erreurConnexionCompteur <= config->errorConnexionMax ? Offline::f2_AutoRepairCooldown
                                                                                    : Offline::f4_LaunchWinError;
      return;
    case Offline::f2_AutoRepairCooldown:
      if ((erreurQwCooldownChrono -= theClock().realDelta()) <= 0) erreurConnexionPhase = Offline::f3_AutoRepair;
      return;
    case Offline::f3_AutoRepair: return retry(false);
    case Offline::f4_LaunchWinError: return askAboutConnexion();
    default: return;
  }
}

void Client::askAboutConnexion() {
  erreurConnexionCompteur = 0;
  erreurConnexionPhase = Offline::f5_WaitingWinErrorChoice;
  Action goOn = continueWithout();
  // Nobody asked for it, or he has left, so nobody is disturbed. The next arrival on the map tries again.
  if ((florPhase > FlorPhase::f2_Paused && !florLaunchByLogOut) || !isAwaited(*this)) return goOn();
  bool unknown = !tempRequest || tempRequest->status != 0 || internetPasse;
  QNotificationPopUp_Manager::ShowNotif(
      unknown ? notificationName::alert_connexionError_inconnue : notificationName::alert_internet_degre1,
      weak(this, [this] { retry(true); }), goOn, unknown);
}

// What was under way begins again: who waits for it decides what that is.
void Client::retry(bool byHand) {
  bool inProfile = byHand && synchManuelLaunchedByWinProfil;
  if (kloadingScrenSyncServerQW) {
    if (QLaunchingScreen_Manager::instance)
      QLaunchingScreen_Manager::instance->SetPhase(LoadingPhase::ls12_SyncQw_Start);
    erreurConnexionPhase = Offline::f0_NoErrorConnexion;
    return;
  }
  if (!byHand && synchManuelLaunchedByWinTavrinPresentation)
    goBack(_winPresentationQW, presentationSteps);
  else if (+statut_UXCompteCrea > 0)
    goBack(_winCreationCompte, signSteps);
  else if (+statut_UXCompteConnexion > 0)
    goBack(_winConnexion, signSteps);
  else if (+statut_UXUserInfosUpdate > 0 || inProfile)
    goBack(_winPassport, infosSteps);
  else if (+statut_UXUserRSUpdate > 0)
    goBack(_winPassport, networkSteps);
  else if (florPhase > FlorPhase::f2_Paused)
    return Retry_FLOR();
  else if (synchManuelLaunchedByWinTavrinPresentation)
    goBack(_winPresentationQW, presentationSteps);
  else
    return RetryFixErrorSyncSession();
  erreurConnexionPhase = Offline::f0_NoErrorConnexion;
}

void Client::RetryFixErrorSyncSession() {
  sendAgain(syncSessionPhase, SessionPhase::f2_CreerQwUserGhost_Run, SessionPhase::f12_SyncDeviceSession_Run);
  erreurConnexionPhase = Offline::f0_NoErrorConnexion;
}

void Client::Retry_FLOR() {
  sendAgain(florPhase, FlorPhase::f6_SyncZorariVoroz_Run, FlorPhase::f16_CloudSave_Run);
  erreurConnexionPhase = Offline::f0_NoErrorConnexion;
}

void Client::RetryUXFixConnexionCompte() {
  if (!instance) return;
  goBack(_winConnexion, signSteps);
  instance->erreurConnexionPhase = Offline::f0_NoErrorConnexion;
}

void Client::RetryUXFixCreationCompte() {
  if (!instance) return;
  goBack(_winCreationCompte, signSteps);
  instance->erreurConnexionPhase = Offline::f0_NoErrorConnexion;
}

Action Client::GetRetryFixInscriptionRS() {
  if (+statut_UXCompteCrea) return RetryUXFixCreationCompte;
  if (+statut_UXCompteConnexion) return RetryUXFixConnexionCompte;
  if (+statut_UXUserRSUpdate) return [] { goBack(_winPassport, networkSteps); };
  return [] {};
}

// --- Servers that answer, but not as they should ---

void Client::Update_ErreurAuthentification() {
  if (errorAuthPhase != Refused::f1_checkSiUserEstGhost) return;
  bool knowsWho = isIdentified();
  bool tooOften = ++erreurAuthCompteur >= config->errorAuthMax;
  errorAuthPhase = Refused::f0_NoErrorAuthentification;
  auto makeAnew = [&](auto& record, SessionPhase phase) {
    tmpLogErrorRequete += LogErreurAvantAuthFix();
    record = nullptr;
    syncSessionPhase = phase;
  };
  if (tooOften || !tipeErreurAuth) return tellAboutRefusal();
  switch (*tipeErreurAuth) {
    case Refusal::uidDeviceSessionInconnu: return makeAnew(qwDeviceSession, SessionPhase::f9_CreateDeviceSession_Start);
    case Refusal::uidProfileServiceInconnu:
      if (!knowsWho) return makeAnew(qwProfileInfos, SessionPhase::f5_CreateProfileService_Start);
      break;
    case Refusal::uuiDInconnu:
    case Refusal::authTokenInconnu:
      if (!knowsWho) return makeAnew(qwUserInfos, SessionPhase::f1_CreerQwUserGhost_Start);
      break;
    default: break;
  }
  tellAboutRefusal();
}

void Client::tellAboutRefusal() {
  auto kind = tipeErreurAuth.value_or(Refusal::erreurInconnue);
  Action goOn = continueWithout(), again = weak(this, [this] { retry(true); });
  bool toldBefore = qwServerIsDown;
  std::string address = isIdentified() ? qwUserInfos->email : "";
  tmpLogErrorRequete += LogErreurAvantAuthFix();
  erreurConnexionPhase = Offline::f0_NoErrorConnexion;
  ErreurAuth_Deconexion();
  // Who has asked for nothing is only disturbed when it costs him his account.
  bool signedOut = !address.empty() && !qwUserInfos;
  bool named = kind <= Refusal::uidDeviceSessionInconnu;
  bool quiet = kloadingScrenSyncServerQW || (florPhase > FlorPhase::f2_Paused && !florLaunchByLogOut);
  if (quiet && !signedOut && (toldBefore || !named)) return goOn();
  // Trying again would only make him a new guest: his password helps.
  if (signedOut)
    again = [goOn, address] {
      goOn();
      signInAgain(address);
    };
  auto name = signedOut && kind == Refusal::uuiDInconnu   ? notificationName::erreurAuth_uuIDQwUserInconnu
              : signedOut                                 ? notificationName::erreurAuth_authTokenPB
              : kind == Refusal::uidProfileServiceInconnu ? notificationName::erreurAuth_uidProfileServicePB
              : kind == Refusal::erreurServeur500         ? notificationName::alert_connexionQw_degre1
                                                          : notificationName::erreurAuth_Inconnue;
  QNotificationPopUp_Manager::ShowNotif(name, again, goOn);
}

// Gives up for now. What the servers have refused by name is forgotten, and nothing else: an outage costs nobody his
// account.
void Client::ErreurAuth_Deconexion() {
  qwServerIsDown = true;
  auto kind = tipeErreurAuth.value_or(Refusal::erreurInconnue);
  bool working = +statut_UXCompteCrea || +statut_UXCompteConnexion || +statut_UXUserInfosUpdate ||
                 +statut_UXUserRSUpdate || +statut_UXReportError;
  if (!working && (kind == Refusal::uuiDInconnu || kind == Refusal::authTokenInconnu)) {
    if (kind == Refusal::uuiDInconnu && qwUserInfos && OnlineSaveManager::Instance)
      OnlineSaveManager::Instance->accountIsGone(qwUserInfos->uuidQWUser);
    EraseAllZorariVorozFiles();
    qwUserInfos = nullptr;
    qwProfileInfos = nullptr;
    qwDeviceSession = nullptr;
  } else if (!working && kind == Refusal::uidProfileServiceInconnu) {
    qwProfileInfos = nullptr;
  } else if (!working && kind == Refusal::uidDeviceSessionInconnu) {
    qwDeviceSession = nullptr;
  }
  ++sessionTurn;
  syncSessionPhase = SessionPhase::f14_ServerDown;
}

// How whoever waits for the servers goes on without them. A form stays, with all that was typed into it.
Action Client::continueWithout() {
  using QWorld_Enum::statutUxCreaCompte;
  auto action = [this](void (*then)(Client&)) {
    return weak(this, [this, then] {
      erreurConnexionPhase = Offline::f0_NoErrorConnexion;
      stopSession();
      then(*this);
    });
  };
  if (kloadingScrenSyncServerQW)
    return action([](Client& client) {
      if (!std::exchange(client.kloadingScrenSyncServerQW, false) || !QLaunchingScreen_Manager::instance) return;
      QLaunchingScreen_Manager::instance->SetPhase(LoadingPhase::ls14_SyncCDNAbsolu_Start);
    });
  if (synchManuelLaunchedByWinProfil || +statut_UXUserInfosUpdate || +statut_UXUserRSUpdate)
    return action([](Client& client) {
      bool opening = std::exchange(client.synchManuelLaunchedByWinProfil, false);
      endRepair(_winPassport, +(opening ? qw_ProfilHudState::s12_Ending : qw_ProfilHudState::s3_NoOperation));
      statut_UXUserInfosUpdate = {};
      statut_UXUserRSUpdate = {};
    });
  if (synchManuelLaunchedByWinTavrinPresentation)
    return action([](Client& client) {
      client.synchManuelLaunchedByWinTavrinPresentation = false;
      endRepair(_winPresentationQW, +qw_HudState::s8_Ending);
    });
  if (+statut_UXCompteCrea)
    return action([](Client&) {
      endRepair(_winCreationCompte, +qw_HudState::s4_NoOperation);
      statut_UXCompteCrea = {};
    });
  if (+statut_UXCompteConnexion)
    return action([](Client&) {
      endRepair(_winConnexion, +qw_HudState::s4_NoOperation);
      statut_UXCompteConnexion = {};
    });
  if (synchManuelLaunchedBywinReport || +statut_UXReportError)
    return action([](Client& client) {
      client.synchManuelLaunchedBywinReport = false;
      endRepair(_winReport, +qw_HudState::s4_NoOperation);
      statut_UXReportError = {};
    });
  // A log-out may have begun since he was asked, and waits for the session that ends here.
  return action([](Client& client) {
    if (!std::exchange(client.florSyncSessionQW, false)) return;
    if (std::exchange(client.florLaunchByLogOut, false)) endRepair(_winPassport, +qw_ProfilHudState::s12_Ending);
    client.florPhase = FlorPhase::f17_SuccessFullLivesOpsSyncOnRun;
  });
}

std::string Client::LogErreurAvantAuthFix() const {
  if (!qwUserInfos) return "Ex User etait Null ";
  return "---- Log Anciennes datas avant de Recréer un Ghost \nEx uuid user = " + qwUserInfos->uuidQWUser +
         " \nEx Profile Session = " + (qwProfileInfos ? qwProfileInfos->uidProfileService : "") +
         "\nEx Device Session = " + (qwDeviceSession ? qwDeviceSession->uuidDeviceSession : "") + "\n";
}
