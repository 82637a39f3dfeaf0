// The account that was found isn't the player's: another address, or signing in with his own.
#pragma once

#include "account_screens/older/OlderForm.h"

class UI_WinPasMoi final : public OlderForm {
 public:
  DESCRIBED(UI_WinPasMoi, OlderForm)

  Ref<Button> btn_AutreAdresse, btn_MeConnecter;

  bool OpenWindow(const Args&) override;
};
