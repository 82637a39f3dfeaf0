// What the account's windows ask for: each operation is one question, and its end a status.
#include "account/GameManager_Report.h"
#include "account/QWorld_AccountWindow.h"
#include "account/QworldRequest.h"
#include "account/QworldServer_Manager.h"
#include "account/WebAnswer.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "shell/QNotificationPopUp_Manager.h"

using Client = QworldServer_Manager;
using Sign = QWorld_Enum::statutUxCreaCompte;
using Infos = QWorld_Enum::statutUxUserInfosUpdate;
using Network = QWorld_Enum::statutUxUserRSUpdate;
using Letter = QWorld_Enum::statutUxReportAndForgetPwdError;

namespace {

std::string language() {
  return nameOf(static_cast<QData_Enum::LanguageTag>(GameManager::data ? GameManager::data->langue() : 0));
}

// Who asks. A guest that the servers don't know yet has no names, and they say so.
template <class Question>
void introduce(Question& question, Client& client) {
  question.uuidQWUser = client.qwUserInfos ? client.qwUserInfos->uuidQWUser : "";
  question.authTokenQW = client.qwUserInfos ? client.qwUserInfos->authTokenQW : "";
  question.service_tag = client.config->serviceTag;
  question.locale = language();
}

void note(Client& client, const Ptr<WebRequest>& request) {
  if (request->status != 0 && client.qwUserInfos) client.qwUserInfos->last_sync_at = theClock().utc();
  client.tempRequest = request;
}

}  // namespace

// --- Accounts ---

Task<> Client::ServerOp_UXCompteUser_Creation(Ptr<SignQuestion> form, QWorld_Enum::modeRequeteCreaUX mode) {
  return signIn(form, mode, true);
}
Task<> Client::ServerOp_UXCompteUser_Connexion(Ptr<SignQuestion> form, QWorld_Enum::modeRequeteCreaUX mode) {
  return signIn(form, mode, false);
}

Task<> Client::signIn(Ptr<SignQuestion> form, QWorld_Enum::modeRequeteCreaUX mode, bool creates) {
  auto& status = creates ? statut_UXCompteCrea : statut_UXCompteConnexion;
  // An account is made of a guest, and who was just signed out is none. The session's end sends the form again.
  if (creates && !Verify_qwUserInfos()) {
    status = Sign::s7_Error_Auth;
    SyncSessionServer_Launch();
    co_return;
  }
  status = Sign::s2_WaitingRequestResult;
  int turn = ++identityTurn;
  bool byNetwork = mode == QWorld_Enum::modeRequeteCreaUX::rsnetwork;
  introduce(*form, *this);
  form->uidProfileService = qwProfileInfos ? qwProfileInfos->uidProfileService : "";
  form->app_type = config->app_type;
  form->mode = nameOf(mode);
  std::string address =
      creates ? config->RouteUXCompteUserCreation() + form->uuidQWUser : config->RouteUXCompteUserConnexion();
  auto request = co_await SendRequestToWebServer(address, toJson(*form, Form::Local), creates ? "PATCH" : "POST");
  // The window gave up, or the player is another one by now.
  if (turn != identityTurn || status != Sign::s2_WaitingRequestResult) co_return;
  note(*this, request);

  // `studio/Accounts.cpp` says what it refuses with which code.
  if (request->result == WebResult::Success) {
    status = takeIdentity(*request);
  } else if (request->status == 400) {
    status = Sign::s8_Error_BadPassWord;
  } else if (creates && request->status == 409) {
    status = Sign::s9_Error_PseudoDejaPris;
  } else if (!creates && request->status == 422 && request->reply.find("email") != std::string::npos) {
    status = Sign::s10_CompteExistePas;
  } else if (!creates && request->status == 307 && byNetwork) {
    QNotificationPopUp_Manager::ShowCustomNotif(
        QData_Enum::TypeNotificationDialog::Warning, vocab("qwRs_Erreurconnexion_1"), vocab("qwRs_Erreurconnexion_2"),
        QData_Enum::notifTipeButtons::Oui, QData_Enum::notifTipeButtons::Non,
        [] { statut_UXCompteConnexion = Sign::s10_CompteExistePas; },
        [] {
          statut_UXCompteConnexion = Sign::s0_No_Operation;
          if (auto* open = QWorld_AccountWindow::in(_winConnexion))
            open->myState = +QWorld_Enum::qw_HudState::s4_NoOperation;
        });
  } else {
    ServerOpsManageErrors(request);
  }
}

// Makes the phone's player the one whom the studio has let in.
Sign Client::takeIdentity(const WebRequest& request) {
  auto reply = objectIn(request);
  auto told = [&](const char* key) { return reply.contains(key) && reply[key].is_boolean(); };
  auto before = qwUserInfos;
  if (!qwUserInfos) qwUserInfos = make<QWorldUserInfos_Data>();
  if (!told("premierLoginService") || !told("ancienTavrin") || !PatchQwUserInfosonSync(request, true)) {
    qwUserInfos = before;
    errorAuthPhase = QWorld_Enum::errorAuthPhase::f1_checkSiUserEstGhost;
    tipeErreurAuth = QWorld_Enum::tipeErreurAuthQW::erreurInconnue;
    return Sign::s7_Error_Auth;
  }
  qwUserInfos->SauvegardeLocaleTambour();
  // What the session still hears is about somebody else: it begins anew, and whoever waits for it hears of its end.
  if (+syncSessionPhase > 0) ++sessionTurn, syncSessionPhase = QWorld_Enum::syncSessionPhase::f1_CreerQwUserGhost_Start;
  return !reply["premierLoginService"].get<bool>() ? Sign::s5_Success_OpenProfil
         : reply["ancienTavrin"].get<bool>()       ? Sign::s4_Success_AncienQWPremierLogin
                                                   : Sign::s3_Success_NewUser;
}

Task<> Client::ServerOp_UXUpdteUserinfos(Ptr<QworldRequest_UXUserUpdateInfos> form) {
  if (!form || !form->profile || !qwUserInfos) {
    statut_UXUserInfosUpdate = Infos::s4_Error_Auth;
    DiveZiz::LogError("Requete de MAJ user avec param Null");
    co_return;
  }
  statut_UXUserInfosUpdate = Infos::s1_WaitingRequestResult;
  int turn = identityTurn;
  introduce(*form, *this);
  form->profile->uidProfileService = qwProfileInfos ? qwProfileInfos->uidProfileService : "";
  auto request = co_await SendRequestToWebServer(config->RouteUXUserUpdateInfos() + form->uuidQWUser,
                                                 toJson(*form, Form::Local), "PUT");
  if (turn != identityTurn || !qwUserInfos) co_return;
  note(*this, request);
  if (request->result == WebResult::Success) {
    auto& user = *qwUserInfos;
    user.name = form->name;
    user.firstname = form->firstname;
    user.phoneCode = form->phoneCode;
    user.phone = form->phone;
    user.countryCode = form->countryCode;
    user.gender = form->gender;
    user.city = form->city;
    if (qwProfileInfos) {
      qwProfileInfos->pseudo = form->profile->pseudo;
      qwProfileInfos->avatar_id = form->profile->avatar_id;
    }
    SauvegardeSessionQW();
    endStatus(statut_UXUserInfosUpdate, Infos::s1_WaitingRequestResult, Infos::s2_Success_InfosUpdted);
  } else if (request->status == 409) {
    endStatus(statut_UXUserInfosUpdate, Infos::s1_WaitingRequestResult, Infos::s5_Error_PseudoDejaPris);
  } else if (request->status == 422 && request->reply.find("phone") != std::string::npos) {
    endStatus(statut_UXUserInfosUpdate, Infos::s1_WaitingRequestResult, Infos::s6_Error_TelephoneDejaPris);
  } else if (request->status >= 400) {
    endStatus(statut_UXUserInfosUpdate, Infos::s1_WaitingRequestResult, Infos::s4_Error_Auth);
  } else {
    ServerOpsManageErrors(request);
  }
}

Task<> Client::ServerOp_UXUpdateUserRS(Ptr<QworldRequest_UXUserUpdateRS> form,
                                       QWorld_Enum::RS_SyncOperation operation) {
  if (!form || !form->network || !qwUserInfos) {
    statut_UXUserRSUpdate = Network::d4_Error_Auth;
    DiveZiz::LogError("Requete de MAJ RS user avec param Null");
    co_return;
  }
  statut_UXUserRSUpdate = Network::d1_WaitingRequestResult;
  int turn = identityTurn;
  introduce(*form, *this);
  form->uidProfileService = qwProfileInfos ? qwProfileInfos->uidProfileService : "";
  form->operation = nameOf(operation);
  auto request = co_await SendRequestToWebServer(config->RouteUXUserUpdateRS() + form->uuidQWUser + "/networks",
                                                 toJson(*form, Form::Local), "POST");
  if (turn != identityTurn || !qwUserInfos) co_return;
  note(*this, request);
  if (request->result == WebResult::Success) {
    if (auto* identity = qwUserInfos->network(form->network->provider))
      *identity = operation == QWorld_Enum::RS_SyncOperation::sync ? make<QWorldUserSocialNetwork_Data>(*form->network)
                                                                   : Ptr<QWorldUserSocialNetwork_Data>();
    qwUserInfos->SauvegardeLocaleTambour();
    endStatus(statut_UXUserRSUpdate, Network::d1_WaitingRequestResult, Network::d2_Success_InfosUpdted);
  } else if (request->status == 409) {
    endStatus(statut_UXUserRSUpdate, Network::d1_WaitingRequestResult, Network::d5_Error_RSDejaPris);
  } else if (request->status == 422 && operation == QWorld_Enum::RS_SyncOperation::desync) {
    endStatus(statut_UXUserRSUpdate, Network::d1_WaitingRequestResult, Network::d6_Error_OnlyWayIn);
  } else if (request->status >= 400 && request->status < 500) {
    endStatus(statut_UXUserRSUpdate, Network::d1_WaitingRequestResult, Network::d4_Error_Auth);
  } else {
    ServerOpsManageErrors(request);
  }
}

// --- Letters to the studio, and from it ---

Task<> Client::ServerOp_UXMForgetPassword(std::string email) {
  statut_UXForgetPassword = Letter::s2_WaitingRequestResult;
  nlohmann::ordered_json question = {{"email", email}, {"locale", language()}};
  auto request = co_await SendRequestToWebServer(config->ForgetPassword(), question.dump(), "POST");
  note(*this, request);
  endStatus(statut_UXForgetPassword, Letter::s2_WaitingRequestResult,
            request->result == WebResult::Success ? Letter::s3_Success : Letter::s4_Error_Connexion);
}

// Players whom the servers refuse must be able to say so, too.
Task<> Client::ServerOp_UXReportError(std::string name, std::string email, std::string phoneCode, std::string phone,
                                      std::string message) {
  statut_UXReportError = Letter::s2_WaitingRequestResult;
  auto request = make<WebRequest>("POST", config->RouteReportPb());
  request->timeOut = 60;
  request->form = {{"name", name, ""},
                   {"email", email, ""},
                   {"phone", phone, ""},
                   {"phoneCode", phoneCode, ""},
                   {"service_tag", config->serviceTag, ""},
                   {"user_id", "null", ""},
                   {"uuidQWUser", qwUserInfos ? qwUserInfos->uuidQWUser : "", ""},
                   {"authTokenQW", qwUserInfos ? qwUserInfos->authTokenQW : "", ""},
                   {"message", message, ""}};
  for (auto& [content, file] : GameManager::CopieAndPackageSaveToZip())
    request->form.push_back({"files[]", content, file});
  co_await request->send();
  endStatus(statut_UXReportError, Letter::s2_WaitingRequestResult,
            request->status == 200 && !isPage(*request) ? Letter::s3_Success : Letter::s5_Error_Inconnue);
}
