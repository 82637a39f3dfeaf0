#include "account_screens/QWorld_UI_SignalerProbleme.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Device.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Numbers.h"
#include "engine/type/Letters.h"
#include "services/JoinCommunityConfig_Data.h"
#include "shell/QNotificationPopUp_Manager.h"

FIELDS(QWorld_UI_SignalerProbleme, NameField, EmailField, PhoneField, DetailsField, nameAlertObject, emailAlertObject,
       country, btnSubmit, btnWathsap)

using Client = QworldServer_Manager;
using Status = QWorld_Enum::statutUxReportAndForgetPwdError;
using AccountForms::banner;
using QData_Enum::Langue;
using QData_Enum::TypeNotif;

bool QWorld_UI_SignalerProbleme::OpenWindow(const Args& parameters) {
  if (parameters.empty()) return false;
  DetailsField->text(arg<std::string>(parameters, 0));
  oncloseAction = arg<Action>(parameters, 1);
  onClick(btnSubmit, [this] { Report(); });
  onClick(btnWathsap, [] {
    auto& links = *GameManager::communityLinks;
    DiveZiz::OpenLink(GameManager::data->langue() == +Langue::Francais ? links.lienWathsapp_fr : links.lienWathsapp_en);
  });
  InitPlayerInfos();
  auto& client = Client::instance;
  myState = client && client->qwUserInfos ? +State::s4_NoOperation : +State::s1_Synchro_Start;
  country->RefreshCountry(nullptr);
  Client::_winReport = this;
  return true;
}

bool QWorld_UI_SignalerProbleme::CloseWindow(const Args& parameters) {
  AccountForm::CloseWindow(parameters);
  if (auto then = std::exchange(oncloseAction, nullptr)) then();
  return true;
}

// What the player has typed already is his.
void QWorld_UI_SignalerProbleme::InitPlayerInfos() {
  auto& client = Client::instance;
  if (!client || !client->qwUserInfos) return;
  auto& user = *client->qwUserInfos;
  auto fill = [](const Ref<TextField>& field, const std::string& first, const std::string& second) {
    if (field->text().empty()) field->text(first.empty() ? second : first);
  };
  if (client->isIdentified()) fill(NameField, user.name, client->qwProfileInfos ? client->qwProfileInfos->pseudo : "");
  fill(EmailField, user.emailPaiement, user.email);
  fill(PhoneField, user.phone, user.phonePaiement);
}

void QWorld_UI_SignalerProbleme::synchronise() {
  if (!Client::instance) return;
  Client::instance->synchManuelLaunchedBywinReport = true;
  Client::instance->SyncSessionServer_Launch();
}

void QWorld_UI_SignalerProbleme::synchronised() {
  InitPlayerInfos();
  country->RefreshCountry(nullptr);
}

void QWorld_UI_SignalerProbleme::Report() {
  if (!DiveZiz::GetsLetters(trimmed(EmailField->text()))) return alert(emailAlertObject, "qw_FormError_email");
  if (unitsOf(NameField->text()) < 3) return alert(nameAlertObject, "qw_FormError_name");
  run();
}

std::string QWorld_UI_SignalerProbleme::details() const {
  auto& client = Client::instance;
  auto* phone = client ? client->qwDeviceSession.get() : nullptr;
  auto* user = client ? client->qwUserInfos.get() : nullptr;
  return DetailsField->text() + "\n\t\n" +
         AccountForms::aboutPhone(phone ? textOf(phone->appVersion) : "", phone ? phone->deviceOS : "",
                                  user ? user->countryCode : "", phone ? phone->deviceModel : "") +
         "\n\t\n============================Log pour les dev :" + (client ? client->tmpLogErrorRequete : "");
}

void QWorld_UI_SignalerProbleme::send() {
  bool reachable = !PhoneField->text().empty() && !country->phonecode.empty();
  Client::instance->ServerOp_UXReportError(NameField->text(), trimmed(EmailField->text()),
                                           reachable ? country->phonecode : "00",
                                           reachable ? PhoneField->text() : "000000", details());
}

void QWorld_UI_SignalerProbleme::readAnswer() {
  Status status = Client::statut_UXReportError;
  if (status < Status::s3_Success) return;
  forgetAnswer();
  if (status != Status::s3_Success) {
    ReportErrorByAnotherRoute();
    return;
  }
  banner(TypeNotif::Qw_ReportSuccess);
  leave();
}

// The form stays until the report is on its way.
Task<> QWorld_UI_SignalerProbleme::ReportErrorByAnotherRoute() {
  bool online = co_await Client::TestInternetConnexion();
  rest();
  if (!online) co_return banner(TypeNotif::Qw_ReportError);
  QNotificationPopUp_Manager::ShowCustomNotif(
      QData_Enum::TypeNotificationDialog::confirmation, "Infos", vocab("reportViaEmail_Notif"),
      QData_Enum::notifTipeButtons::Continuer, QData_Enum::notifTipeButtons::Annuler, weak(this, [this] {
        Client::OpenEmailApp("Signalement d'un souci depuis Selvane", details());
        leave();
      }));
}

void QWorld_UI_SignalerProbleme::timeOut() {
  forgetAnswer();
  rest();
}

void QWorld_UI_SignalerProbleme::forgetAnswer() { Client::statut_UXReportError = {}; }
