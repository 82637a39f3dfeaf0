#include "account_screens/QWorld_UIWin_CreationCompte.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Device.h"
#include "engine/type/Letters.h"

FIELDS(QWorld_UIWin_CreationCompte, PseudoVal, emailVal, mdpVal, mdpConfirmVal, pseudoAlertObject, emailAlertObject,
       mdpAlertObject, mdpConfirmAlertObject, btnAccepter)

using Client = QworldServer_Manager;

const SignForm::Kind& QWorld_UIWin_CreationCompte::kind() const {
  static const Kind kind{&Client::statut_UXCompteCrea, QWorld_Enum::qwRSTipeOperation::creationCompte,
                         Event::QW_03_WinCreation_04_Error, Event::QW_03_WinCreation_05_Succes};
  return kind;
}

bool QWorld_UIWin_CreationCompte::OpenWindow(const Args& parameters) {
  if (parameters.empty()) return false;
  std::string email = arg<std::string>(parameters, 0);
  if (auto& client = Client::instance; email.empty() && client && client->qwUserInfos)
    email = client->qwUserInfos->emailPaiement;
  emailVal->text(email);
  onClick(btnAccepter, [this] { create(); });
  listRs->SetupRs([this](Method network) { createWith(network); });
  Client::_winCreationCompte = this;
  rest();
  AccountForms::tell(Event::QW_03_WinCreation_00_Open);
  return true;
}

void QWorld_UIWin_CreationCompte::onFrame() {
  btnAccepter->interactable = true;
  for (auto& field : {PseudoVal, emailVal, mdpVal, mdpConfirmVal})
    if (field->text().empty()) btnAccepter->interactable = false;
  SignForm::onFrame();
}

void QWorld_UIWin_CreationCompte::ClearData() {
  for (auto& field : {PseudoVal, mdpVal, mdpConfirmVal}) field->text("");
}

void QWorld_UIWin_CreationCompte::create() {
  std::string email = trimmed(emailVal->text());
  if (!DiveZiz::GetsLetters(email)) return alert(emailAlertObject, "qw_FormError_email");
  if (unitsOf(mdpVal->text()) < 6) return alert(mdpAlertObject, "qw_FormError_pswCourt");
  if (mdpConfirmVal->text() != mdpVal->text()) return alert(mdpConfirmAlertObject, "qw_FormError_pswCorrespondance");
  std::string pseudo = trimmed(PseudoVal->text());  // Else two players look the same.
  if (auto* wrong = faultOfName(pseudo)) return alert(pseudoAlertObject, wrong);
  AccountForms::tell(Event::QW_03_WinCreation_01_WithEmail_Click);
  playerInformations = make<QworldRequest_UXCompteUserCreationConnexion>();
  playerInformations->email = email;
  playerInformations->password = mdpVal->text();
  playerInformations->password_confirmation = mdpConfirmVal->text();
  playerInformations->pseudo = pseudo;
  begin(Method::Email);
}

void QWorld_UIWin_CreationCompte::createWith(Method network) {
  std::string pseudo = trimmed(PseudoVal->text());
  if (auto* wrong = faultOfName(pseudo)) return alert(pseudoAlertObject, wrong);
  if (network == Method::Google) AccountForms::tell(Event::QW_03_WinCreation_02_WithGoogle_Click);
  if (network == Method::Apple) AccountForms::tell(Event::QW_03_WinCreation_03_WithApple_Click);
  Client::playerPseudoForCreationWithRs = pseudo;
  playerInformations = nullptr;
  begin(network);
}

void QWorld_UIWin_CreationCompte::readRefusal(Status status) {
  if (status == Status::s9_Error_PseudoDejaPris) return refuse(pseudoAlertObject, "qw_FormError_pseudoExist");
  // The address has an account, with another password. Who came by a network has typed none yet.
  bool typed = playerInformations.get();
  Client::OpenWinCompteReconnu(typed ? playerInformations->email : Client::addressAtNetwork, typed);
  leave();
}
