#include "liveops/QUI_Suggestion_Win.h"

#include "core/QTrad_Manager.h"
#include "liveops/QSuggestion_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QUI_Suggestion_Win, btnActivate, btnRemindLater, btnClose, nbreWhenClose, nbreWhenBtnAfter)

bool QUI_Suggestion_Win::OpenModal(const Args&) {
  setText(btnActivate, vocab("UI_WinSuggestionNotif_5"));
  setText(btnRemindLater, vocab("UI_WinSuggestionNotif_later"));
  onClick(btnActivate, [this] { answer(nbreWhenClose, true); });
  onClick(btnRemindLater, [this] { answer(nbreWhenBtnAfter, false); });
  onClick(btnClose, [this] { answer(nbreWhenClose, false); });
  return true;
}

void QUI_Suggestion_Win::answer(int fights, bool activate) {
  QSuggestion_Manager::AddCombatRequis(fights);
  if (activate) QSuggestion_Manager::OpenSetting();
  QCore_UIManager::CloseModal(this);
}
