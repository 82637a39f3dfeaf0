#include "account_screens/older/UI_WinCompteDetecte.h"

#include "account/RequestResponse.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "account_screens/older/UI_WinCreerCompte.h"
#include "account_screens/older/Zorarivoroz_CompAccount.h"
#include "shell/UI_Dropdown.h"

FIELDS(UI_WinCompteDetecte, text_email, img_profilImage, img_products, inputField_Mdp, mdpAlert, btn_Ok, btn_PasMoi,
       btn_PwdOublie, btn_NoPassword)

bool UI_WinCompteDetecte::OpenWindow(const Args& parameters) {
  QCore_UIManager::CloseWindow<UI_WinSessionError>();
  auto& known = Zorarivoroz_AccountManager::knownAccount;
  setText(text_email, Zorarivoroz_AccountManager::tmpEmail);
  UI_Dropdown::showIcon(img_profilImage, "ProfilePicture", known ? known->avatar : "");
  for (int i = 0; i < img_products.size(); ++i)
    UI_Dropdown::showIcon(img_products[i], "ServiceProducts",
                          known && i < known->services.size() ? known->services[i]->logo : "");
  onClick(btn_Ok, [this] {
    if (inputField_Mdp->text().empty()) return alert(mdpAlert, "UI_WinTavrinConnection_12");
    Zorarivoroz_AccountManager::tmpTypeConnexion = 0;
    login(Zorarivoroz_AccountManager::tmpEmail, inputField_Mdp->text());
  });
  onClick(btn_PasMoi, [this] { goTo<UI_WinCreerCompte>(); });
  onClick(btn_PwdOublie, [this] { sendLetter(true); });
  onClick(btn_NoPassword, [this] { sendLetter(false); });
  if (auto& first = Zorarivoroz_CompAccount::Instance) first->serve(*this);
  return OlderForm::OpenWindow(parameters);
}

// The next address may be somebody else's.
bool UI_WinCompteDetecte::CloseWindow(const Args& parameters) {
  Zorarivoroz_AccountManager::knownAccount = nullptr;
  return OlderForm::CloseWindow(parameters);
}
