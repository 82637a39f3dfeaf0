// The address of a new account has one already: here its password is asked for.
#pragma once

#include "account_screens/QWorld_AlertObject_Comp.h"
#include "account_screens/older/OlderForm.h"

class UI_WinCompteDetecte final : public OlderForm {
 public:
  DESCRIBED(UI_WinCompteDetecte, OlderForm)

  Ref<Label> text_email;
  Ref<Image> img_profilImage;
  List<Ref<Image>> img_products;  // The studio's services in which the account is used.
  Ref<TextField> inputField_Mdp;
  Ref<QWorld_AlertObject_Comp> mdpAlert;
  Ref<Button> btn_Ok, btn_PasMoi, btn_PwdOublie, btn_NoPassword;

  bool OpenWindow(const Args&) override;
  bool CloseWindow(const Args&) override;

 private:
  void wrongPassword() override { alert(mdpAlert, "UI_WinSessionError_000"); }
};
