#include "liveops/QUI_Suggestion_Win.h"

#include "core/DiveZiz_Log.h"
#include "core/QTrad_Manager.h"
#include "core/records/QSuggestion_Data.h"
#include "engine/object/Call.h"
#include "liveops/QSuggestion_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QUI_Suggestion_Win, btnActivate, btnRemindLater, btnClose, panelBtnClose, nbreWhenClose, nbreWhenBtnAfter,
       maxShowLiveCount)
ACTIONS(QUI_Suggestion_Win, CheckValue)

bool QUI_Suggestion_Win::OpenModal(const Args&) {
  InitialiseComponent();
  onClick(btnActivate, [this] { answer(nbreWhenClose, true); });
  onClick(btnRemindLater, [this] { answer(nbreWhenBtnAfter, false); });
  for (auto& button : {btnClose, panelBtnClose}) onClick(button, [this] { answer(nbreWhenClose, false); });
  return true;
}

void QUI_Suggestion_Win::InitialiseComponent() {
  setText(btnActivate, vocab("UI_WinSuggestionNotif_5"));
  setText(btnRemindLater, vocab("UI_WinSuggestionNotif_later"));
}

void QUI_Suggestion_Win::CheckValue() {
  if (QSuggestion_Manager::CheckNotifActivate()) return DiveZiz::Log("[suggestion] notif dja autoriserr");
  auto record = QSuggestion_Manager::record();
  if (!record || record->showLiveCount >= maxShowLiveCount || record->nbreCombatJoue != record->nbreCombatToShow)
    return;
  InitialiseComponent();
  if (!std::exchange(alradyUpdateDuree, true)) QSuggestion_Manager::UpdateDureeVie();
}

void QUI_Suggestion_Win::answer(int fights, bool activate) {
  QSuggestion_Manager::AddCombatRequis(fights);
  if (activate) QSuggestion_Manager::OpenSetting();
  QCore_UIManager::CloseModal(this);
}
