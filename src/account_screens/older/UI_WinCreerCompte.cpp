#include "account_screens/older/UI_WinCreerCompte.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "account_screens/older/UI_WinConnection.h"
#include "account_screens/older/Zorarivoroz_CompAccount.h"
#include "core/DiveZiz_Device.h"
#include "core/GameManager_Spoken.h"
#include "core/GameManager_Tuning.h"
#include "engine/type/Letters.h"

FIELDS(UI_WinCreerCompte, inputField_Email, emailAlert, listRs, text_montant, btn_Ok, btn_JaiDejaUnCompte)

using Zorarivoroz_AccountManager::tmpEmail;

bool UI_WinCreerCompte::OpenWindow(const Args& parameters) {
  OlderForm::OpenWindow(parameters);
  QCore_UIManager::CloseWindow<UI_WinSessionError>();
  UI_WinSessionError::ResetCompteur();
  inputField_Email->text(tmpEmail);
  setText(text_montant, "+ " + GameManager::SpokenNumber(GameManager::apRewardSignIn) + " AP");
  onClick(btn_Ok, [this] { CreateWithEmail(); });
  onClick(btn_JaiDejaUnCompte, [this] {
    tmpEmail = trimmed(inputField_Email->text());
    goTo<UI_WinConnection>();
  });
  listRs->SetupRs([this](QWorld_Enum::qw_InscriptionType network) { goOnWith(network, true); });
  if (auto& first = Zorarivoroz_CompAccount::Instance) first->serve(*this);
  return true;
}

void UI_WinCreerCompte::CreateWithEmail() {
  std::string email = trimmed(inputField_Email->text());
  if (!DiveZiz::IsEmail(email)) return alert(emailAlert, "qw_FormError_email");
  tmpEmail = email;
  Zorarivoroz_AccountManager::data_rs = nullptr;
  createAccount();
}
