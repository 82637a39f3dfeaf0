// The client of the studio's account servers: who the player is for them, and how to reach them. Outlives scenes.
// README.md in this folder tells how it works, and what a window does with it.
#pragma once

#include "account/QWorldConfig_Data.h"
#include "account/QWorldDeviceSession_Data.h"
#include "account/QWorldProfileServiceInfos_Data.h"
#include "account/QWorldUserInfos_Data.h"
#include "core/QData_Enum_Services.h"
#include "core/QWorld_Enum_Account.h"
#include "core/QWorld_Enum_Loading.h"
#include "engine/object/Component.h"
#include "engine/type/Value.h"

class WebRequest;
struct QWPayDevise_Data;
struct QworldRequest_UXCompteUserCreationConnexion;
struct QworldRequest_UXUserUpdateInfos;
struct QworldRequest_UXUserUpdateRS;

class QworldServer_Manager final : public Component {
 public:
  DESCRIBED(QworldServer_Manager, Component)
  using SessionPhase = QWorld_Enum::syncSessionPhase;
  using FlorPhase = QWorld_Enum::FlorPhase;
  using SignQuestion = QworldRequest_UXCompteUserCreationConnexion;

  inline static Ref<QworldServer_Manager> instance;

  Ptr<QWorldConfig_Data> config = make<QWorldConfig_Data>();
  Ptr<QWorldUserInfos_Data> qwUserInfos;
  Ptr<QWorldProfileServiceInfos_Data> qwProfileInfos;
  Ptr<QWorldDeviceSession_Data> qwDeviceSession;

  bool Verify_qwUserInfos() const { return qwUserInfos && qwUserInfos->isCorrect(); }
  bool Verify_ProfileServiceSession() const { return qwProfileInfos && qwProfileInfos->isCorrect(); }
  bool Verify_DeviceSession() const { return qwDeviceSession && qwDeviceSession->isCorrect(); }
  bool VerifyFullSession() const {
    return Verify_qwUserInfos() && Verify_ProfileServiceSession() && Verify_DeviceSession();
  }
  // Known to the servers on any device, not just a guest on this one.
  bool isIdentified() const { return Verify_qwUserInfos() && qwUserInfos->isIdentified(); }

  static void Initialisation();
  // Once the start is over: the studio may have published other addresses and times to wait.
  static void GetTavrinConfigToRemote();
  // Reads the three records above from this device.
  void LoadingSessionServerLocale(bool optionEncrypt);
  void SauvegardeSessionQW();
  void EraseAllZorariVorozFiles();

  // --- The session: user, profile and phone are brought in line with the servers, one after the other ---

  SessionPhase syncSessionPhase{};
  // Who started it. The end of the session hands control back to them.
  bool kloadingScrenSyncServerQW = false, synchManuelLaunchedByWinProfil = false,
       synchManuelLaunchedBywinReport = false, synchManuelLaunchedByWinTavrinPresentation = false,
       synchroLaunchByLogOut = false;
  inline static bool interBlocageDevice;  // Another phone holds the account.

  void SyncSessionServer_Launch();

  // --- What can go wrong ---

  Ptr<WebRequest> tempRequest;  // The last one that counts for a repair.
  std::optional<QWorld_Enum::tipeErreurAuthQW> tipeErreurAuth;
  QWorld_Enum::errorConnexionPhase erreurConnexionPhase{};
  QWorld_Enum::errorAuthPhase errorAuthPhase{};
  int erreurConnexionCompteur = 0, erreurAuthCompteur = 0;
  float erreurQwCooldownChrono = 0;
  bool internetPasse = true;
  bool qwServerIsDown = false;
  std::string tmpLogErrorRequete;  // Identities that were replaced, for a report.

  // Ends with the finished request, whatever came of it.
  static Task<Ptr<WebRequest>> SendRequestToWebServer(std::string reqUrl, std::string reqJson, std::string reqProtocol);
  // Whether the open internet answers within five seconds.
  static Task<bool> TestInternetConnexion(std::string urlToPing);
  static Task<bool> TestInternetConnexion();
  Task<bool> is_ErrorConnexion(Ptr<WebRequest> reqToTest);
  Task<> ServerOpsManageErrors(Ptr<WebRequest> reqResult);
  std::string LogErreurAvantAuthFix() const;
  // For windows that find no internet themselves: the login and the creation begin their step again.
  static void RetryUXFixConnexionCompte();
  static void RetryUXFixCreationCompte();
  // The one that suits the form which waits for another network.
  static Action GetRetryFixInscriptionRS();

  // --- Gifts ---

  QData_Enum::KDOPhase phaseKdo{};
  int launcher = 0;  // 1: the loading screen, 2: the full synchronisation

  static void LaunchKDOSyncExternal(int launcher);
  static QData_Enum::KDOPhase PhaseKdo() { return instance ? instance->phaseKdo : QData_Enum::KDOPhase{}; }

  // --- Countries ---

  inline static std::string countryCodeTmp;
  // Where this device is, in two letters; empty when nobody knows.
  static Task<std::string> ServerOp_GetCountryCode();
  static Task<Ptr<QWPayDevise_Data>> ServerOp_GetDeviseQW(std::string codePays, bool forceDownload);

  // --- Operations of the account's windows. Each tells how it went in its status, which the window reads in every
  // frame and sets back to 0 ---

  inline static QWorld_Enum::statutUxCreaCompte statut_UXCompteCrea, statut_UXCompteConnexion;
  inline static QWorld_Enum::statutUxUserInfosUpdate statut_UXUserInfosUpdate;
  inline static QWorld_Enum::statutUxUserRSUpdate statut_UXUserRSUpdate;
  inline static QWorld_Enum::statutUxReportAndForgetPwdError statut_UXReportError, statut_UXForgetPassword;

  Task<> ServerOp_UXCompteUser_Creation(Ptr<SignQuestion> form, QWorld_Enum::modeRequeteCreaUX mode);
  Task<> ServerOp_UXCompteUser_Connexion(Ptr<SignQuestion> form, QWorld_Enum::modeRequeteCreaUX mode);
  Task<> ServerOp_UXUpdteUserinfos(Ptr<QworldRequest_UXUserUpdateInfos> form);
  Task<> ServerOp_UXUpdateUserRS(Ptr<QworldRequest_UXUserUpdateRS> form, QWorld_Enum::RS_SyncOperation operation);
  Task<> ServerOp_UXReportError(std::string name, std::string email, std::string phoneCode, std::string phone,
                                std::string message);
  Task<> ServerOp_UXMForgetPassword(std::string email);
  // Saves everything, then makes this phone a new player's. It ends when the window that asked for it closes.
  void ServerOp_UXDeconnexion();
  // The next player of this phone finds nothing of this one, whose game is safe elsewhere.
  void ClearDataAfterLogOut(const std::string& player);

  // --- The full synchronisation: everything in a row, when the player is at rest on the map ---

  FlorPhase florPhase{};
  float florChrono = 0;
  bool florSyncSessionQW = false;  // The session was started by it.
  bool florjeuLibre = false, cloudSaveCalledByFloor = false, florLaunchByLogOut = false;

  void FLOR_Launch(bool launchDirect);
  void FLOR_Pause();
  void FLOR_Stop();
  static bool FLOR_CheckConflitautreModule();
  // After a sign-in: looks at the player's game in the cloud.
  static Task<> LaunchSynchroCloudSave(bool forceShowWinChooseSave);

  // --- Other networks ---

  inline static std::string playerPseudoForCreationWithRs;  // Typed before the network is asked.
  inline static std::string addressAtNetwork;               // What the network answered last.

  static void LoginGoogle(QWorld_Enum::qwRSTipeOperation kind);
  static void LoginFacebook(QWorld_Enum::qwRSTipeOperation kind);
  static void LoginApple(QWorld_Enum::qwRSTipeOperation kind);
  // As who the setting "test.networkEmail" names, without asking anybody. For developers.
  static void LoginGoogleTest(QWorld_Enum::qwRSTipeOperation kind, const std::string& pseudo);
  static void DesynchroUserToGoogle();
  static void DesynchroUserToFacebook();
  static void DesynchroUserToApple();
  static void ShowAuthentificationWithRsError(QWorld_Enum::qw_InscriptionType provider,
                                              QWorld_Enum::qwRSTipeOperation kind);

  // --- The windows of the account service: the last one of each that opened, or that the scene holds ---

  inline static Ref<Component> _winBravo, _winConnexion, _winCreationCompte, _winPassport, _winPresentationQW,
      _winReport, _winForgetPassword;
  inline static bool alradyAutoShowQwPresentionWin;

  static void OpenWinConnexion();
  static void OpenWinCreationCompte(const std::string& email);
  // The login window, for an address that the servers know.
  static void OpenWinCompteReconnu(const std::string& email, bool activeIncorrectPassWord);
  static void OpenWinBravo(bool firstLogin);
  static void OpenWinPassport();
  static void OpenWinForgetPassword(const std::string& email);
  static void OpenWinZorariVoroz(bool launchSynchro);
  // The same by itself: once in a run, online, and never for who is known.
  static Task<> AutoShowWinPresentationQw();
  // With a text to begin with; the action runs when the player is done. One report at a time.
  static void OpenWinReport(const std::string& messagePreRempli, Action oncloseAction);

  static std::string GetCurrencyNames(int type);
  static void OpenEmailApp(const std::string& subject, const std::string& body);

  void onCreated() override;
  void onFrame() override;

 private:
  // --- Session ---
  void Update_SyncSessionServer();
  // Runs one operation of the session. An earlier one that still waits is forgotten, with its answer.
  void run(Task<> (QworldServer_Manager::*operation)(int turn));
  Task<> guardedRun(Task<> operation, int turn);
  Task<> ServerOp_QwUserCreateGhost(int turn);
  Task<> ServerOp_QwUser_Sync(int turn);
  Task<> ServerOp_ProfileService_Create(int turn);
  Task<> ServerOp_ProfileService_Sync(int turn);
  Task<> ServerOp_DeviceSession_Create(int turn);
  Task<> ServerOp_DeviceSession_Sync(int turn);
  void ServerOps_InterBlocageDeviceLaunch(const std::string& otherDeviceInfos);
  void sessionEnds();
  static bool signsUpNow();
  void forgetClosedWindows();
  void stopSession();

  // --- Repairs ---
  void Update_ErrorConnexion();
  void Update_ErreurAuthentification();
  void retry(bool byHand);
  Action continueWithout();
  void RetryFixErrorSyncSession();
  void Retry_FLOR();
  void askAboutConnexion();
  void tellAboutRefusal();
  void ErreurAuth_Deconexion();

  // --- Answers ---
  bool PatchQwUserInfosonSync(const WebRequest& request, bool operationUX);
  bool PatchQwProfileSession(const WebRequest& request);
  Task<> signIn(Ptr<SignQuestion> form, QWorld_Enum::modeRequeteCreaUX mode, bool creates);
  QWorld_Enum::statutUxCreaCompte takeIdentity(const WebRequest& request);

  void UpdateKdoSyncServer();
  Task<> ServerOp_KdoSyncServer();
  void kdoEnds(bool success);
  void startGoesOn();

  void Update_FLOR();
  void endLogOut();
  std::optional<Task<>> cloudCopy;             // the last one that was asked for
  std::optional<Ref<Component>> logOutWindow;  // that asked for it
  void forgetAccount();
  static Task<> RestartGame();

  // Seconds for which the start of the game waits for the session, and then for the gifts.
  static constexpr float startPatience = 4;
  float startChrono = 0, giftsChrono = 0;
  int sessionTurn = 0, identityTurn = 0;  // What was asked before the last change of either doesn't count any more.
  bool conflictTold = false;
};
