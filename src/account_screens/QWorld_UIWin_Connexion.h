// Signing in: with address and password; or, when the address is known already, with its password alone.
#pragma once

#include "account_screens/SignForm.h"
#include "engine/type/Letters.h"

class QWorld_UIWin_Connexion final : public SignForm {
 public:
  DESCRIBED(QWorld_UIWin_Connexion, SignForm)

  Ref<Object> panelConnexion, panelCompteReconnu;
  Ref<Label> txt_Description, txt_PlayerEmail_Val;
  Ref<TextField> emailVal, mdpVal;
  Ref<QWorld_AlertObject_Comp> emailAlertObject, mdpAlertObject;
  Ref<Button> btnConnexion, btn_MotPasseOublier;

  // The known address, and whether its password was just wrong; an empty address gives the whole form.
  bool OpenWindow(const Args& parameters) override;
  bool RefreshWindow(const Args&) override { return false; }
  void onFrame() override;

 private:
  const Kind& kind() const override;
  void readRefusal(Status status) override;
  void signIn();
  std::string address() const { return knownEmail.empty() ? trimmed(emailVal->text()) : knownEmail; }

  std::string knownEmail;
};
