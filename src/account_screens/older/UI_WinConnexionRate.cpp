#include "account_screens/older/UI_WinConnexionRate.h"

#include "account_screens/older/UI_WinConnection.h"
#include "account_screens/older/UI_WinCreerCompte.h"

FIELDS(UI_WinConnexionRate, btn_CreerCompte, btn_ReessayerConnection)

bool UI_WinConnexionRate::OpenWindow(const Args& parameters) {
  onClick(btn_CreerCompte, [this] { goTo<UI_WinCreerCompte>(); });
  onClick(btn_ReessayerConnection, [this] { goTo<UI_WinConnection>(); });
  return OlderForm::OpenWindow(parameters);
}
