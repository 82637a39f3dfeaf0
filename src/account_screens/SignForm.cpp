#include "account_screens/SignForm.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Device.h"
#include "engine/draw/Font.h"
#include "engine/type/Letters.h"

FIELDS(SignForm, listRs)

using Client = QworldServer_Manager;

void SignForm::begin(Method by) {
  method = by;
  errorTold = false;
  *kind().status = {};
  run();
}

void SignForm::send() {
  if (method == Method::Google) return Client::LoginGoogle(kind().operation);
  if (method == Method::Facebook) return Client::LoginFacebook(kind().operation);
  if (method == Method::Apple) return Client::LoginApple(kind().operation);
  auto mode = QWorld_Enum::modeRequeteCreaUX::email;
  if (kind().operation == QWorld_Enum::qwRSTipeOperation::creationCompte)
    Client::instance->ServerOp_UXCompteUser_Creation(playerInformations, mode);
  else
    Client::instance->ServerOp_UXCompteUser_Connexion(playerInformations, mode);
}

void SignForm::readAnswer() {
  Status status = *kind().status;
  if (status == Status::s7_Error_Auth && !std::exchange(errorTold, true)) AccountForms::tell(kind().error);
  if (status < Status::s3_Success_NewUser || status == Status::s6_Error_Connexion || status == Status::s7_Error_Auth)
    return;
  *kind().status = {};
  if (status > Status::s7_Error_Auth) return readRefusal(status);
  welcome(status);
  leave();
}

void SignForm::welcome(Status status) {
  if (status != Status::s5_Success_OpenProfil)
    return Client::OpenWinBravo(status == Status::s4_Success_AncienQWPremierLogin);
  Client::LaunchSynchroCloudSave(true);
  Client::OpenWinPassport();
  AccountForms::tell(kind().success);
}

void SignForm::forgetAnswer() {
  Status status = std::exchange(*kind().status, {});
  method = Method::Aucun;
  // It came in the very moment in which the player went away: the account is his all the same, and so is its gift.
  if (status >= Status::s3_Success_NewUser && status <= Status::s5_Success_OpenProfil) welcome(status);
}

void SignForm::refuse(const Ref<QWorld_AlertObject_Comp>& beside, const char* key) {
  rest();
  alert(beside, key);
}

const char* faultOfName(std::string_view name) {
  if (DiveZiz::GetsLetters(name)) return "qw_FormError_pseudoEmail";
  if (unitsOf(name) >= 20) return "qw_FormError_pseudoLong";
  bool seen = false;
  for (auto rest = name; !rest.empty();) {
    char32_t letter = nextLetter(rest);
    if (letter != '?' && Font::of(Face::Text).shown(letter) == '?') return "qw_FormError_pseudoLetters";
    seen = seen || Font::of(Face::Text).isSeen(letter);
  }
  return seen && unitsOf(name) >= 3 ? nullptr : "qw_FormError_pseudoCourt";
}
