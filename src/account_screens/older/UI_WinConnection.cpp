#include "account_screens/older/UI_WinConnection.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "account_screens/older/UI_WinProfil.h"
#include "account_screens/older/Zorarivoroz_CompAccount.h"
#include "core/DiveZiz_Device.h"
#include "engine/type/Letters.h"

FIELDS(UI_WinConnection, inputField_Email, inputField_Mdp, emailAlert, mdpAlert, listRs, btn_Ok, btn_PwdOblie,
       btn_NoPassword, btn_Back)

using QData_Enum::AnalyticEvent;
using Zorarivoroz_AccountManager::tmpEmail;

bool UI_WinConnection::OpenWindow(const Args& parameters) {
  if (!sharesData()) {
    askForConsent([parameters] {
      if (!QCore_UIManager::OpenWindow<UI_WinConnection>(parameters)) return;
      Zorarivoroz_CompAccount::CloseOtherWin(ScreenType::of<UI_WinConnection>());  // What led here has stayed open.
      QCore_UIManager::CloseWindow<UI_WinProfil>();
    });
    return false;
  }
  OlderForm::OpenWindow(parameters);
  inputField_Email->text(tmpEmail);
  inputField_Mdp->text("");
  onClick(btn_Ok, [this] {
    if (!ValuesEnteredAreCorrect(true)) return;
    Zorarivoroz_AccountManager::tmpTypeConnexion = 0;
    login(tmpEmail, inputField_Mdp->text());
  });
  onClick(btn_PwdOblie, [this] {
    if (!ValuesEnteredAreCorrect(false)) return;
    sendLetter(true);
    tell(AnalyticEvent::QW_Profil_PasswordOublie);
  });
  onClick(btn_NoPassword, [this] {
    if (ValuesEnteredAreCorrect(false)) sendLetter(false);
  });
  onClick(btn_Back, [this, back = arg<Action>(parameters, 1)] { back ? back() : goTo<UI_WinProfil>(); });
  listRs->SetupRs([this](QWorld_Enum::qw_InscriptionType network) { goOnWith(network, false); });
  if (auto& first = Zorarivoroz_CompAccount::Instance) first->serve(*this);
  if (arg<bool>(parameters, 0)) unknownAccount();
  return true;
}

bool UI_WinConnection::ValuesEnteredAreCorrect(bool withPassword) {
  std::string email = trimmed(inputField_Email->text());
  if (!DiveZiz::IsEmail(email))
    return alert(emailAlert, email.empty() ? "UI_WinTavrinConnection_11" : "qw_FormError_email"), false;
  if (withPassword && inputField_Mdp->text().empty()) return alert(mdpAlert, "UI_WinTavrinConnection_12"), false;
  tmpEmail = email;
  return true;
}
