// After too many wrong passwords: a new account, or once more.
#pragma once

#include "account_screens/older/OlderForm.h"

class UI_WinConnexionRate final : public OlderForm {
 public:
  DESCRIBED(UI_WinConnexionRate, OlderForm)

  Ref<Button> btn_CreerCompte, btn_ReessayerConnection;

  bool OpenWindow(const Args&) override;
};
