#include "account_screens/QWorld_UIWin_MotDePasseOublie.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Device.h"
#include "core/QTrad_Manager.h"
#include "engine/type/Letters.h"

FIELDS(QWorld_UIWin_MotDePasseOublie, EmailField, emailAlertObject, btnEnvoyer)

using Client = QworldServer_Manager;
using Status = QWorld_Enum::statutUxReportAndForgetPwdError;
using QData_Enum::TypeNotif;

bool QWorld_UIWin_MotDePasseOublie::OpenWindow(const Args& parameters) {
  if (parameters.empty()) return false;
  EmailField->text(arg<std::string>(parameters, 0));
  setText(btnEnvoyer, vocab("UI_WinSignalerProbleme_8"));
  onClick(btnEnvoyer, [this] {
    if (!DiveZiz::GetsLetters(trimmed(EmailField->text()))) return alert(emailAlertObject, "qw_FormError_email");
    setText(btnEnvoyer, vocab("sceneTitre_txt_resendMail"));
    run();
  });
  Client::_winForgetPassword = this;
  rest();
  return true;
}

void QWorld_UIWin_MotDePasseOublie::send() {
  Client::instance->ServerOp_UXMForgetPassword(trimmed(EmailField->text()));
}

// Without an answer from the servers the form stays: the address needn't be typed again.
void QWorld_UIWin_MotDePasseOublie::readAnswer() {
  Status status = Client::statut_UXForgetPassword;
  if (status != Status::s3_Success && status != Status::s4_Error_Connexion) return;
  forgetAnswer();
  bool sent = status == Status::s3_Success;
  AccountForms::banner(sent ? TypeNotif::qw_ForgetPasswordSuccess : TypeNotif::qw_ForgetPasswordError);
  sent ? leave() : rest();
}

void QWorld_UIWin_MotDePasseOublie::forgetAnswer() { Client::statut_UXForgetPassword = {}; }
