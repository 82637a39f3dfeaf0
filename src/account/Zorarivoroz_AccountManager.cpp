#include "account/Zorarivoroz_AccountManager.h"

#include <nlohmann/json.hpp>

#include "account/QworldServer_Manager.h"
#include "account/RequestResponse.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Device.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "engine/Clock.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/type/Json.h"
#include "engine/ui/Parts.h"
#include "engine/web/WebRequest.h"
#include "platform/Device.h"
#include "save/PlayerRunSave_Data.h"
#include "services/Zorarivoroz_CrashReporter.h"
#include "shell/GlobalExecutionManager.h"
#include "shell/QCore_UIManager.h"
#include "workshop/Test_Lomax.h"

using Account = Zorarivoroz_Account;
using Manager = QWebManager;

namespace Zorarivoroz_AccountManager {

namespace {

std::string accounts, progress, payments, gateway;  // the servers' addresses; empty: nobody has named any

void Log(const std::string& text) { DiveZiz::Log("[Account Manager] - {0}", text); }

const Manager::Header formHeader{{"Content-Type", "application/x-www-form-urlencoded"}};

// The reply's code; 0 when there is no server or no answer.
Task<Manager::Answer> ask(std::string method, std::string address, std::string body,
                          Manager::Header saying = Manager::json) {
  lastCode = 0;
  if (accounts.empty() || address.empty()) co_return Manager::Answer{0, ""};
  auto asking = method == "PUT"   ? Manager::WebPUT(address, body, Manager::json)
                : method == "GET" ? Manager::WebGET(address, Manager::json)
                                  : Manager::WebPOST(address, body, saying);
  auto answer = co_await asking;
  lastCode = answer.code;
  Log(address.substr(address.find('/', 8)) + ": " + std::to_string(answer.code));
  co_return answer;
}

Task<bool> serverAnswers() {
  if (accounts.empty()) co_return false;
  auto asking = Manager::WebGET(accounts);
  auto answer = co_await asking;
  co_return answer.code == 200;
}

void session(Account::EtatSession state) { Account::etatSession = state; }

void LogErrorOnFirebase(const std::string& text) {
  Log(text);
  Zorarivoroz_CrashReporter::report(text);
}

// What can't go on is told to the studio, too: where and why, and nothing of the player's.
void tellFailure(const std::string& flow, long code, const std::string& route) {
  if (accounts.empty()) return;  // Nobody was asked.
  std::string why = code == 0     ? "Tavrin world est indisponible"
                    : code == 422 ? "Requete mal formulée Route: " + route
                    : code == 500 ? "Erreur Serveur Route: " + route
                    : code == 404 ? "Service inexistant Route: " + route
                                  : std::to_string(code);
  LogErrorOnFirebase("[session]-[" + flow + "] " + why);
}

void sessionFails(const std::string& flow, long code, const std::string& route) {
  session(Account::Session_error);
  tellFailure(flow, code, route);
}

void signGhostInLater(const char* name, bool trySync) {
  if (auto& later = GlobalExecutionManager::Instance)
    later->ExecuteCoroutine(
        name, [=] { return SignGhostIn(trySync); }, 0);
}

// Who asks, as all these questions say it.
template <class Question>
Question from(const Account& account) {
  Question question;
  question.app_type = Account::app_type;
  question.device_id = account.device_id;
  return question;
}

template <class Question>
std::string text(const Question& question) {
  return toJson(question, Form::Local);
}

// Who has agreed isn't asked again, though his profile may be a new one.
void takeConsents() {
  userAdsConditions = userAccount->acceptedAdsAgreement;
  auto profile = GameManager::dataProfilPlayer();
  if (profile && userAccount->acceptedUserAgreement) profile->userAcceptedShareDatas = true;
}

std::string languageTag(int language) { return language == 0 ? "fr" : language == 1 ? "en" : ""; }

}  // namespace

std::string serverRoot() { return accounts.empty() ? Settings::text("servers.account") : accounts; }
std::string serverGatewayRoot() { return gateway.empty() ? Settings::text("servers.gateway") : gateway; }
std::string serverPaiementRoot() { return payments.empty() ? Settings::text("servers.olderPayments") : payments; }
const std::string& accountServer() { return accounts; }

void ConfigureServers(ConfigType type, const std::string& address) {
  if (type == ConfigType::Local) {
    accounts = address + "/api-zorarivoroz/public";
    progress = address + "/api-games/public";
    payments = address + "/api-paiement/public";
    gateway = address + "/api-gateway/public/api";
  } else {
    std::string kind = type == ConfigType::OnlineTest ? "servers.onlineTest." : "servers.production.";
    accounts = Settings::text(kind + "account");
    progress = Settings::text(kind + "gameData");
    payments = Settings::text(kind + "payment");
    gateway = Settings::text(kind + "reports");
  }
  DebugModule = type != ConfigType::Online;
  DiveZiz::Log("[Server Config] server configured for [{0}]", type);
}

void forgetServers() {
  accounts = progress = payments = gateway = "";
  DebugModule = false;
}

// --- The record ---

void LoadAccount() {
  userAccount = Account::SessionFile_Decrypt();
  if (!userAccount->IsValid()) userAccount = Account::SessionFile_Create();  // The file stays as it is.
  tmpEmail = userAccount->email;
  takeConsents();
}

bool ChargerAccount() {
  auto known = Account::inFile();
  canDisplayLogin = !known || known->email.empty();
  if (!known) {
    if (userAccount) userAccount->isConnected = false;
    return false;
  }
  userAccount = known;
  takeConsents();
  if (known->ghost == "02:00:00:00:00:00") {  // What phones tell who hide their own: all guests were the same one.
    known->ghost = deviceId();
    if (!known->isConnected) signGhostInLater("fix_ghost", true);
  }
  known->isConnected = !canDisplayLogin;
  if (known->isConnected) {
    known->confirmedAccount = known->ghostSend = true;
    if (known->ghost.empty()) known->ghost = deviceId();
    SyncZorariVorozAccount(true);
  }
  return true;
}

bool ChangePassword(const std::string& newPassword) {
  if (!userAccount && !ChargerAccount()) return false;
  userAccount->password = newPassword;
  SaveAccount();
  return true;
}

void SaveAccount() {
  if (!userAccount) userAccount = make<Account>();
  userAccount->SessionFile_Encrypt();
}

void AssignUserAfterRequest(const Ptr<Account>& user, const std::string& token) {
  if (!user) return Log("[Session]-[AssignUserAfterRequest] _userAccount null");
  userAccount = user;
  if (!token.empty()) Account::access_token_ram = token;
  if (user->ghost.empty()) user->ghost = user->device_id = deviceId();
  if (!tmpAvatar.empty()) user->avatar = tmpAvatar;
}

void ModifierUserInfoApresRequeteQW(const Ptr<Account>& user) {
  bool confirmed = userAccount && userAccount->confirmedAccount;
  AssignUserAfterRequest(user, "");
  if (user && confirmed) user->confirmedAccount = true;
}

void forget() {
  userAccount = Account::SessionFile_Create();
  Account::access_token_ram = tmpEmail = tmpMdp = tmpAvatar = "";
  data_rs = nullptr;
  tmpTypeConnexion = 0;
  session(Account::Session_error);
  for (auto file : {Account::nomSave, Account::backUp}) Files::remove(Folders::data() + "/" + file);
}

// --- The session ---

// Only the server's answer signs anybody in.
Task<int> LoginZorariVoroz(std::string email, std::string mdp) {
  if (!userAccount) userAccount = Account::SessionFile_Create();
  userAccount->needGhost();
  auto question = from<ClassRequest_Connection>(*userAccount);
  if (tmpTypeConnexion == 0) question.email = email, question.password = mdp;
  question.data_rs = data_rs;
  question.access_token = Account::access_token_ram;
  question.service_tag = DiveZiz::zorariVorozServiceTag;
  auto answer = co_await ask("POST", accounts + "/v2/login", text(question));
  auto reply = answer.code >= 200 && answer.code <= 202 ? RequestResponse::in(answer.body) : nullptr;
  if (reply && reply->user) {
    AssignUserAfterRequest(reply->user, reply->access_token);
    userAccount->isConnected = true;
    if (answer.code == 202) {
      co_await OnlineSave_GetEmail();
      if (userAccount->onlineSaveEmail.empty()) userAccount->onlineSaveEmail = Settings::text("cloud.noAddressYet");
    }
    // Who is known to this game has had his gift.
    if (answer.code != 200 && !std::exchange(userAccount->confirmedAccount, true))
      RewardOnConnection(answer.code == 202);
    session(Account::Session_update);
    userAccount->SessionFile_Update();
  } else if (answer.code >= 200 && answer.code <= 202) {
    co_return 0;  // Half an answer is none.
  }
  co_return static_cast<int>(answer.code);
}

Task<bool> SignGhostIn_v2() {
  auto question = from<ClassRequest_CreationGhost>(*userAccount);
  question.service_tag = DiveZiz::zorariVorozServiceTag;
  auto answer = co_await ask("POST", accounts + "/v2/user/create-ghost", text(question));
  auto reply = answer.code == 201 ? RequestResponse::in(answer.body) : nullptr;
  if (!reply) {
    sessionFails("SignGhostIn_v2", answer.code, "/v2/user/create-ghost");
    co_return false;
  }
  session(Account::Session_update);
  AssignUserAfterRequest(reply->user, reply->access_token);
  userAccount->SessionFile_Update();
  co_return true;
}

Task<> SignGhostIn(bool trySync) {
  canDisplayLogin = false;
  if (!userAccount) LoadAccount();
  userAccount->secutiers = userAccount->ghost = deviceId();
  SaveAccount();
  std::string question =
      "service_tag=" + urlEncoded(DiveZiz::zorariVorozServiceTag) + "&ghost=" + urlEncoded(userAccount->ghost);
  auto answer = co_await ask("POST", accounts + "/user", question, formHeader);
  bool created = answer.code == 200, known = answer.code == 202;
  auto reply = created || known ? RequestResponse::in(answer.body) : nullptr;
  bool whole = reply && reply->user;
  // A guest doesn't take the place of who has an address: his account was only refused for now.
  if (whole && (userAccount->email.empty() || !reply->user->email.empty())) {
    if (userAccount->id > 0 && userAccount->id != reply->user->id) trySync = true;
    AssignUserAfterRequest(reply->user, "");
  }
  if (whole || known) userAccount->ghostSend = true;
  userAccount->isConnected = !userAccount->email.empty();
  canDisplayLogin = !userAccount->isConnected;
  SaveAccount();
  if (whole && created && trySync) SyncZorariVorozAccount(false);
}

Task<> SyncAccount() {
  if (!userAccount) {
    LoadAccount();
    userAccount->secutiers = deviceId();
    SaveAccount();
  }
  bool answers = co_await serverAnswers();
  if (!answers) co_return;
  if (!userAccount->ghostSend && userAccount->ghost.empty())
    signGhostInLater("SignGhostIn", false);
  else if (userAccount->isConnected != compteSynchroniser)
    SyncZorariVorozAccount(false);
  if (!progressionSynchroniser) SyncProgression();
}

std::string accountUpdate(const std::string& email) {
  auto& user = *userAccount;
  user.needGhost();
  nlohmann::ordered_json question;
  question["data"] = {{"qw_id", std::to_string(user.id)},
                      {"email", email},
                      {"service_tag", DiveZiz::zorariVorozServiceTag},
                      {"password", nullptr},
                      {"name", user.name},
                      {"firstname", nullptr},
                      {"sex", nullptr}};
  question["options"] = {{"social_network", nlohmann::ordered_json::parse(toJson(user.social_page, Form::General))},
                         {"payment", nullptr},
                         {"pack", nullptr}};
  question["ghost"] = user.ghost;
  return question.dump();
}

Task<bool> SyncZorariVorozAccount(bool trySyncProgression) {
  if (const char* missing = !userAccount                 ? "Cannot Sync a null user account"
                            : userAccount->email.empty() ? "Cannot Sync a user without Email"
                            : !GameManager::data         ? "Game datas are Null"
                                                         : nullptr)
    co_return Log(std::string(missing) + ". Aborting Synchronisation"), false;
  std::string question = accountUpdate(userAccount->email);
  std::string saveEmail = userAccount->onlineSaveEmail;
  if (!saveEmail.empty()) co_await PostOnlineSaveEmail(saveEmail);
  auto answer = co_await ask("PUT", accounts + "/user", question);
  auto reply = answer.code == 200 || answer.code == 409 ? RequestResponse::in(answer.body) : nullptr;
  if (!reply) {
    tellFailure("SyncZorariVorozAccount", answer.code, "/user");
    if (answer.code != 200 && answer.code != 409 && !answer.body.empty()) signGhostInLater("SignGhostIn", false);
    co_return false;
  }
  compteSynchroniser = true;
  if (!trySyncProgression) progressionSynchroniser = false;
  if (answer.code == 409) {
    if (trySyncProgression) SyncProgression();
    saveEmail = co_await OnlineSave_GetEmail();
  }
  AssignUserAfterRequest(reply->user, "");
  if (!saveEmail.empty()) userAccount->onlineSaveEmail = saveEmail;
  if (userAccount->IsLogin()) userAccount->isConnected = userAccount->confirmedAccount = userAccount->ghostSend = true;
  if (++GameManager::synchro_NbreSyncAccount == GameManager::synchro_NbreSyncAccountMax)
    userAccount->updateOptimising = true;
  userAccount->SessionFile_Update();
  co_return true;
}

Task<bool> CheckProfilChangedOnline(Action onEnd) {
  bool online = !accounts.empty() && co_await DiveZiz::MultiPingAddress(accounts, 5, 7);
  if (!online) {
    lastCode = 0;
    session(Account::Session_error);
    if (onEnd) onEnd();
    if (!accounts.empty()) LogErrorOnFirebase("[Session]-[LR_VerifyIfProfilhaveChange] Tavrin world est indisponible");
    co_return false;
  }
  ClassRequest_profilChangeVerification question = from<ClassRequest_profilChangeVerification>(*userAccount);
  question.user_id = userAccount->id;
  question.last_sync_at = userAccount->last_sync_at;
  question.service_tag = DiveZiz::zorariVorozServiceTag;
  auto answer = co_await ask("POST", accounts + "/v2/user/check", text(question));
  bool good = false;
  if (answer.code == 204) {
    session(Account::Session_update);
    userAccount->SessionFile_Update();
    good = true;
  } else if (answer.code == 205) {
    co_await GetZorariVorozUserOnline();
    good = Account::etatSession == Account::Session_update;
  } else if (answer.code == 404) {
    good = co_await SignGhostIn_v2();
  } else {
    sessionFails("CheckProfilChangedOnline", answer.code, "/v2/user/check");
  }
  if (good && answer.code != 404) SyncProgression();
  if (onEnd) onEnd();
  co_return good;
}

Task<Ptr<Account>> GetZorariVorozUserOnline() {
  auto question = from<ClassRequest_GetUser>(*userAccount);
  question.email = userAccount->email;
  question.data_rs = userAccount->social_page;
  question.access_token = Account::access_token_ram;
  std::string address = accounts + "/v2/user/" + std::to_string(userAccount->id);
  auto answer = co_await ask("POST", address, text(question));
  auto reply = answer.code == 200 ? RequestResponse::in(answer.body) : nullptr;
  if (reply && reply->user) {
    AssignUserAfterRequest(reply->user, reply->access_token);
    session(Account::Session_update);
    if (userAccount->IsLogin()) co_await OnlineSave_GetEmail();
    userAccount->SessionFile_Update();
  } else if (answer.code == 451) {
    userAccount = Account::SessionFile_Create();
    Account::access_token_ram.clear();
    co_await SignGhostIn_v2();
  } else {
    sessionFails("GetZorariVorozUserOnline", answer.code, "/v2/user");
  }
  co_return answer.code == 0 ? nullptr : userAccount;
}

Task<bool> SynchronizeSessionFileWithZorariVoroz(Action onEnd) {
  LoadAccount();
  auto checking = CheckProfilChangedOnline(onEnd);
  co_return co_await checking;
}

void CheckSessionState_executeCommand(Action command, Action commandError) {
  if (accounts.empty() || Account::etatSession == Account::Session_update) {
    if (command) command();
    return;
  }
  SynchronizeSessionFileWithZorariVoroz([=] {
    if (Account::etatSession == Account::Session_update) {
      if (command) command();
    } else {
      QCore_UIManager::OpenWindow(
          "UI_WinSessionError",
          {nullptr, 1, std::string(), Data_GameVocab::GetTexte("UI_WinSessionError_12"), commandError});
    }
  });
}

Task<> LogOut(Ref<Object> loaderOTP, Action _onDeconnectionSuccesEvent) {
  auto& client = QworldServer_Manager::instance;
  if (client && client->isIdentified()) co_return client->ServerOp_UXDeconnexion();
  show(loaderOTP, true);
  forget();
  bool answers = co_await serverAnswers();
  show(loaderOTP, false);
  if (_onDeconnectionSuccesEvent) _onDeconnectionSuccesEvent();
  if (answers) SynchronizeSessionFileWithZorariVoroz(nullptr);
}

// --- Accounts ---

Task<int> CreateAccount(std::string email, int language) {
  auto question = from<ClassRequest_CreationCompte>(*userAccount);
  question.email = email;
  question.data_rs = data_rs;
  question.access_token = Account::access_token_ram;
  question.service_tag = DiveZiz::zorariVorozServiceTag;
  question.local = languageTag(language);
  std::string address = accounts + "/v2/user/" + std::to_string(userAccount->id);
  auto answer = co_await ask("PUT", address, text(question));
  auto reply = answer.code >= 200 && answer.code <= 202 ? RequestResponse::in(answer.body) : nullptr;
  if (answer.code >= 200 && answer.code <= 202 && (!reply || !reply->user)) co_return 0;  // Half an answer is none.
  if (answer.code == 409) knownAccount = RequestResponse::in(answer.body);
  if (reply) {
    AssignUserAfterRequest(reply->user, reply->access_token);
    if (answer.code != 200 && !std::exchange(userAccount->confirmedAccount, true))
      RewardOnConnection(answer.code == 202);
    session(Account::Session_update);
    userAccount->SessionFile_Update();
  }
  co_return static_cast<int>(answer.code);
}

int giftFor(bool isAncien) { return GameManager::apRewardSignIn + (isAncien ? GameManager::apSupRewardAncien : 0); }
void RewardOnConnection(bool isAncien) { GameManager::AddApBuy(giftFor(isAncien)); }

Task<> SuggererCreationCompte() {
  if (Account::etatSession != Account::Session_update || userAccount->IsLogin()) co_return;
  bool answers = co_await serverAnswers();
  if (!answers || !GameManager::data) co_return;
  auto& game = *GameManager::data;
  if (DateTime::ofUnix(game.sessionDateLastEnd).toLocal().day() >= theClock().local().day()) co_return;
  if (++game.nbJoursJouer % GameManager::intervalleJoursForShowingPopuPConnexion == 0 &&
      game.nbTimeWorldMap >= GameManager::nbMaxTimeWorldMapToConnect)
    QCore_UIManager::OpenWindow("UI_WinCreerCompte", {});
}

Task<int> SendEmailForResetPasswordOrCompleteData(bool forgotten, std::string email, int language) {
  ClassRequest_ResetMdp question;
  question.email = email;
  question.locale = languageTag(language);
  std::string address = accounts + (forgotten ? "/v2/reset/password" : "/v2/profile/complete");
  auto answer = co_await ask("POST", address, text(question));
  if (answer.code / 100 != 2 && Test_Lomax::codeTest == 422 && Settings::flag("developer.doors"))
    logError("no letter about a forgotten password: " + std::to_string(answer.code));
  co_return static_cast<int>(answer.code);
}

// --- The address of the cloud save; events; progress ---

Task<std::string> OnlineSave_GetEmail() {
  std::string address = progress + "/user/" + std::to_string(userAccount->id) + "/get-email-save";
  auto answer = co_await ask("GET", address, "");
  auto reply = answer.code == 200 ? RequestResponse::in(answer.body) : nullptr;
  if (!reply || reply->email_save.empty()) co_return "";
  userAccount->onlineSaveEmail = reply->email_save;
  co_return reply->email_save;
}

Task<bool> PostOnlineSaveEmail(std::string email) {
  if (email.empty() || !userAccount) co_return false;
  userAccount->onlineSaveEmail = email;
  std::string address = progress + "/user/" + std::to_string(userAccount->id) + "/save-email";
  nlohmann::ordered_json question = {{"user_id", userAccount->id}, {"email", email}};
  auto answer = co_await ask("POST", address, question.dump());
  userAccount->SessionFile_Update();
  co_return answer.code == 202;
}

Task<> AnalyticToZorariVoroz(int event, int value) {
  if (!userAccount || userAccount->id <= 0) co_return;  // Only these accounts have such a server.
  std::string address = progress + "/record-event/" + std::to_string(event) + "/value/" + std::to_string(value) +
                        "/unlock_at/" + std::to_string(theClock().unixSeconds()) + "/user/" +
                        std::to_string(userAccount->id);
  co_await ask("POST", address, "a");
}

Task<> SyncProgression() {
  auto profile = GameManager::dataProfilPlayer();
  if (accounts.empty() || !profile || !profile->userAcceptedShareDatas) co_return;
  co_await UpdateProgressionToSync();
  auto answer = co_await ask("PUT", progress + "/sync_progression",
                             toJson(GameManager::data->dataProgressionJoueur, Form::General));
  if (answer.code == 200 && !answer.body.empty())
    progressionSynchroniser = true;
  else if (answer.code == 404)
    tellFailure("SyncProgression", answer.code, "/sync_progression");
}

}  // namespace Zorarivoroz_AccountManager
