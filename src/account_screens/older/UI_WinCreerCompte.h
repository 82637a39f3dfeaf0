// A new older account: with an address, with Google or Facebook.
#pragma once

#include "account_screens/QWorld_AlertObject_Comp.h"
#include "account_screens/QWorld_UIWidget_ListRs.h"
#include "account_screens/older/OlderForm.h"

class UI_WinCreerCompte final : public OlderForm {
 public:
  DESCRIBED(UI_WinCreerCompte, OlderForm)

  Ref<TextField> inputField_Email;
  Ref<QWorld_AlertObject_Comp> emailAlert;
  Ref<QWorld_UIWidget_ListRs> listRs;
  Ref<Label> text_montant;
  Ref<Button> btn_Ok, btn_JaiDejaUnCompte;

  bool OpenWindow(const Args&) override;

 private:
  void CreateWithEmail();
};
