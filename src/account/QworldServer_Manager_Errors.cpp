// How the account's client asks, what it makes of an answer, and what a failure means: no internet, servers in trouble,
// or a refusal that says which identity they don't know. Only the last one ever costs an identity.
#include "account/QworldServer_Manager.h"
#include "account/WebAnswer.h"
#include "core/DiveZiz_Log.h"
#include "engine/file/Settings.h"
#include "save/WaitingGame.h"

using Client = QworldServer_Manager;
using Refusal = QWorld_Enum::tipeErreurAuthQW;
using nlohmann::json;

namespace {

constexpr float patience = 12;  // Seconds for one question, in which a player still waits.

std::optional<Refusal> refusalIn(const WebRequest& request) {
  if (request.status < 400 || request.status > 599) return Refusal::erreurInconnue;
  json body = foreignJson(request.reply);
  if (!body.is_object()) return Refusal::erreurInconnue;
  json named = body.value("errors", json());
  for (auto [key, kind] : {std::pair("uuidQWUser", Refusal::uuiDInconnu),
                           {"authTokenQW", Refusal::authTokenInconnu},
                           {"uidProfileService", Refusal::uidProfileServiceInconnu},
                           {"uidDeviceSession", Refusal::uidDeviceSessionInconnu}})
    if (named.is_object() && named.contains(key)) return kind;
  return request.status >= 500 ? std::optional(Refusal::erreurServeur500) : std::nullopt;
}

}  // namespace

Task<Ptr<WebRequest>> Client::SendRequestToWebServer(std::string reqUrl, std::string reqJson, std::string reqProtocol) {
  auto request = make<WebRequest>(reqProtocol, reqUrl);
  request->headers = {{"Content-Type", "application/json"}, {"Accept", "application/json"}};
  request->body = reqJson;
  request->timeOut = patience;
  request->longestReply = 4 << 20;
  co_await request->send();
  if (isPage(*request)) {
    request->result = WebResult::ConnectionError;
    request->status = 0;
    request->error = "a page answered in the servers' place";
  }
  co_return request;
}

Task<bool> Client::TestInternetConnexion(std::string urlToPing) {
  auto request = make<WebRequest>("HEAD", urlToPing);
  request->timeOut = 5;
  bool online = co_await request->send();
  bool late = request->error.find("timed out") != std::string::npos;
  if (!online) DiveZiz::Log(late ? "Request timed out." : "Internet connection failed: {0}", request->error);
  co_return online;
}

Task<bool> Client::TestInternetConnexion() { return TestInternetConnexion(Settings::text("servers.probe")); }

Task<bool> Client::is_ErrorConnexion(Ptr<WebRequest> reqToTest) {
  if (!reqToTest) co_return false;
  bool online = false;
  if (!isPage(*reqToTest)) online = co_await TestInternetConnexion();
  internetPasse = online;
  co_return !internetPasse;
}

Task<> Client::ServerOpsManageErrors(Ptr<WebRequest> reqResult) {
  using namespace QWorld_Enum;
  tempRequest = reqResult;
  int turn = sessionTurn;
  bool offline = co_await is_ErrorConnexion(reqResult);
  using Sign = statutUxCreaCompte;
  using Infos = statutUxUserInfosUpdate;
  using Network = statutUxUserRSUpdate;
  using Report = statutUxReportAndForgetPwdError;
  for (auto* status : {&statut_UXCompteCrea, &statut_UXCompteConnexion})
    endStatus(*status, Sign::s2_WaitingRequestResult, offline ? Sign::s6_Error_Connexion : Sign::s7_Error_Auth);
  endStatus(statut_UXUserInfosUpdate, Infos::s1_WaitingRequestResult,
            offline ? Infos::s3_Error_Connexion : Infos::s4_Error_Auth);
  endStatus(statut_UXUserRSUpdate, Network::d1_WaitingRequestResult,
            offline ? Network::d3_Error_Connexion : Network::d4_Error_Auth);
  endStatus(statut_UXReportError, Report::s2_WaitingRequestResult, Report::s5_Error_Inconnue);
  // Somebody has begun anew meanwhile.
  if (turn != sessionTurn) co_return;
  if (offline) {
    erreurConnexionPhase = errorConnexionPhase::f1_TryAutoRepair;
  } else {
    tipeErreurAuth = reqResult ? refusalIn(*reqResult) : Refusal::erreurInconnue;
    errorAuthPhase = errorAuthPhase::f1_checkSiUserEstGhost;
  }
}

// --- What the servers know of the player ---

bool Client::PatchQwUserInfosonSync(const WebRequest& request, bool operationUX) {
  json reply = objectIn(request);
  if (operationUX) reply = reply.value("user", json());
  for (auto& [key, value] : reply.items())
    if (value.is_null()) value = key == "networks" ? json::array() : json("");  // He never gave it.
  bool whole = hasTexts(reply, {"uuidQWUser", "authToken"},
                        {"email", "name", "firstname", "countryCode", "phoneCode", "phone"}) &&
               reply.contains("networks") && reply["networks"].is_array();
  if (!whole || !qwUserInfos) return false;
  auto& user = *qwUserInfos;
  // Else who has paid here before him would be asked to pay for him, too.
  if (webText(reply, "uuidQWUser") != user.uuidQWUser)
    user.emailPaiement = user.phonePaiement = user.countryCodePaiement = "";
  user.uuidQWUser = webText(reply, "uuidQWUser");
  user.authTokenQW = webText(reply, "authToken");
  user.email = webText(reply, "email");
  user.name = webText(reply, "name");
  user.firstname = webText(reply, "firstname");
  user.countryCode = webText(reply, "countryCode");
  user.phoneCode = webText(reply, "phoneCode");
  user.phone = webText(reply, "phone");
  json networks = reply["networks"].empty() ? json() : reply["networks"][0];
  for (auto provider : {"google", "apple", "facebook", "tiktok"}) {
    auto& identity = *user.network(provider);
    identity = nullptr;
    if (!networks.is_object() || !networks.contains(provider)) continue;
    identity = make<QWorldUserSocialNetwork_Data>();
    identity->FillWithToken(networks[provider]);
  }
  WaitingGame::follow(user.email, user.uuidQWUser);
  return true;
}

bool Client::PatchQwProfileSession(const WebRequest& request) {
  json reply = objectIn(request);
  if (!hasTexts(reply, {"uidProfileService"}) || !reply.contains("pseudo") || !reply.contains("avatar_id"))
    return false;
  if (!qwProfileInfos || !(reply["pseudo"].is_string() || reply["pseudo"].is_null())) return false;
  qwProfileInfos->uidProfileService = webText(reply, "uidProfileService");
  qwProfileInfos->pseudo = webText(reply, "pseudo");
  qwProfileInfos->avatar_id = reply["avatar_id"].is_number_integer() ? reply["avatar_id"].get<int>() : 0;
  return true;
}
