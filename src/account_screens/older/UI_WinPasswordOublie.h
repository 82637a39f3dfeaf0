// Says that a letter is on its way, and can send it again.
#pragma once

#include "account_screens/older/OlderForm.h"

class UI_WinPasswordOublie final : public OlderForm {
 public:
  DESCRIBED(UI_WinPasswordOublie, OlderForm)

  Ref<Label> text_Notif;
  Ref<Button> btn_ResendMail, btn_MeConnecter;

  // Whether the password was forgotten; otherwise the account had none.
  bool OpenWindow(const Args& parameters) override;
};
