// Signing in to an older account: with address and password, or with Google.
#pragma once

#include "account_screens/QWorld_AlertObject_Comp.h"
#include "account_screens/QWorld_UIWidget_ListRs.h"
#include "account_screens/older/OlderForm.h"
#include "services/Consent.h"

class UI_WinConnection final : public OlderForm {
 public:
  DESCRIBED(UI_WinConnection, OlderForm)

  Ref<TextField> inputField_Email, inputField_Mdp;
  Ref<QWorld_AlertObject_Comp> emailAlert, mdpAlert;
  Ref<QWorld_UIWidget_ListRs> listRs;
  Ref<Button> btn_Ok, btn_PwdOblie, btn_NoPassword, btn_Back;

  // Whether the address was just found to have no account; and what "back" does, in place of leading to the profile.
  // Who hasn't agreed yet that the studio keeps his data is asked first: his yes opens it.
  bool OpenWindow(const Args& parameters) override;
  bool GivesWay() const override { return !sharesData(); }

 private:
  bool ValuesEnteredAreCorrect(bool withPassword);
  void wrongPassword() override { alert(mdpAlert, "UI_WinSessionError_000"); }
  void unknownAccount() override { alert(emailAlert, "UI_WinTavrinConnection_15"); }
};
