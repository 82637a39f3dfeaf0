#include "account_screens/older/UI_WinPasswordOublie.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "account_screens/older/UI_WinConnection.h"
#include "account_screens/older/Zorarivoroz_CompAccount.h"
#include "core/QTrad_Manager.h"
#include "engine/Text.h"

FIELDS(UI_WinPasswordOublie, text_Notif, btn_ResendMail, btn_MeConnecter)

bool UI_WinPasswordOublie::OpenWindow(const Args& parameters) {
  if (parameters.empty()) return false;
  setText(text_Notif, replaced(vocab("UI_WinTavrinPasswordOublie_1"), "#X", Zorarivoroz_AccountManager::tmpEmail));
  onClick(btn_ResendMail, [this, forgotten = arg<bool>(parameters, 0)] { sendLetter(forgotten); });
  onClick(btn_MeConnecter, [this] { goTo<UI_WinConnection>(); });
  if (auto& first = Zorarivoroz_CompAccount::Instance) first->serve(*this);
  return OlderForm::OpenWindow(parameters);
}
