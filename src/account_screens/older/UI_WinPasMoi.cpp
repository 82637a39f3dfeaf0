#include "account_screens/older/UI_WinPasMoi.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "account_screens/older/UI_WinConnection.h"
#include "account_screens/older/UI_WinCreerCompte.h"

FIELDS(UI_WinPasMoi, btn_AutreAdresse, btn_MeConnecter)

bool UI_WinPasMoi::OpenWindow(const Args& parameters) {
  Zorarivoroz_AccountManager::tmpEmail = "";  // It was somebody else's.
  onClick(btn_AutreAdresse, [this] { goTo<UI_WinCreerCompte>(); });
  onClick(btn_MeConnecter, [this] { goTo<UI_WinConnection>(); });
  return OlderForm::OpenWindow(parameters);
}
