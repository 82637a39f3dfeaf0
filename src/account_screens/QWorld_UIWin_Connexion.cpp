#include "account_screens/QWorld_UIWin_Connexion.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Device.h"
#include "core/QTrad_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QWorld_UIWin_Connexion, panelConnexion, panelCompteReconnu, txt_Description, txt_PlayerEmail_Val, emailVal,
       mdpVal, emailAlertObject, mdpAlertObject, btnConnexion, btn_MotPasseOublier)

using Client = QworldServer_Manager;

const SignForm::Kind& QWorld_UIWin_Connexion::kind() const {
  static const Kind kind{&Client::statut_UXCompteConnexion, QWorld_Enum::qwRSTipeOperation::connexion,
                         Event::QW_05_WinConnexion_03_Error, Event::QW_05_WinConnexion_04_Succes};
  return kind;
}

bool QWorld_UIWin_Connexion::OpenWindow(const Args& parameters) {
  if (parameters.empty()) return false;
  knownEmail = arg<std::string>(parameters, 0);
  bool known = !knownEmail.empty();
  show(panelConnexion, !known);
  show(panelCompteReconnu, known);
  setText(txt_PlayerEmail_Val, knownEmail);
  setText(txt_Description, vocab(known ? "qw_Connexion_emailDesc" : "qw_Connexion_follow"));
  if (auto& client = Client::instance; client && client->qwUserInfos && !known)
    emailVal->text(client->qwUserInfos->emailPaiement);
  onClick(btnConnexion, [this] { signIn(); });
  onClick(btn_MotPasseOublier, [this] {
    mdpVal->text("");  // Else the new one would be typed behind it.
    Client::OpenWinForgetPassword(address());
  });
  listRs->SetupRs([this](Method network) {
    AccountForms::tell(network == Method::Google     ? Event::QW_05_WinConnexion_02_WithGoogle_Click
                       : network == Method::Facebook ? Event::QW_05_WinConnexion_02_WithFacebook_Click
                                                     : Event::QW_05_WinConnexion_07_WithApple_Click);
    begin(network);
  });
  Client::_winConnexion = this;
  rest();
  if (arg<bool>(parameters, 1)) alert(mdpAlertObject, "UI_WinSessionError_000");
  AccountForms::tell(known ? Event::QW_07_CompteReconnu_00_open : Event::QW_05_Winconnexion_00_Open);
  return true;
}

void QWorld_UIWin_Connexion::onFrame() {
  btnConnexion->interactable = !address().empty() && !mdpVal->text().empty();
  SignForm::onFrame();
}

void QWorld_UIWin_Connexion::signIn() {
  if (!DiveZiz::IsEmail(address())) return alert(emailAlertObject, "qw_FormError_email");
  playerInformations = make<QworldRequest_UXCompteUserCreationConnexion>();
  playerInformations->email = address();
  playerInformations->password = mdpVal->text();
  begin(Method::Email);
}

void QWorld_UIWin_Connexion::readRefusal(Status status) {
  if (status != Status::s10_CompteExistePas) return refuse(mdpAlertObject, "UI_WinSessionError_000");
  // He may also have mistyped it.
  if (!address().empty())
    QCore_UIManager::OpenModal("QNotification_ModalWin",
                               {QData_Enum::TypeIconNotif::Infos, vocab("qw_Connexion_unknown")});
  Client::OpenWinCreationCompte(address());
  leave();
}
