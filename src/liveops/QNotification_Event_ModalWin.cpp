#include "liveops/QNotification_Event_ModalWin.h"

#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "liveops/QNotificationAndAlert_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QNotification_Event_ModalWin, btnOk, btnClose, txtTitle, txtDescription, txtReward, recompense)

bool QNotification_Event_ModalWin::OpenWindow(const Args& parameters) {
  setText(txtTitle, vocab("UI_Notif_Level_0"));
  setText(txtDescription, vocab("UI_Notif_Level_1"));
  setText(txtReward, "+" + std::to_string(recompense) + " " + vocab("UI_Notif_Level_2"));
  setText(btnOk, vocab("UI_Notif_Level_3"));
  onClick(btnClose, [] { QCore_UIManager::NavigationBack(); });
  onClick(btnOk, [this, id = Extensions::CastParameterAs(parameters, 0, 0)] {
    if (!std::exchange(taken, true)) TakeReward(id);
    QCore_UIManager::NavigationBack();
  });
  return true;
}

// Who has taken nothing may follow the link again.
bool QNotification_Event_ModalWin::CloseWindow(const Args&) {
  QNotificationAndAlert_Manager::ConsommerWaitingEvent();
  return true;
}

void QNotification_Event_ModalWin::TakeReward(int idEvent) {
  using namespace QLootingSystem_RewardManager;
  AddReward(MakeCurrencyReward(RewardSource::SuccesInGame, QData_Enum::CurrencyTypes::Energie, recompense));
  auto& game = GameManager::data;
  if (!game || !game->GameSavedEvo || !game->GameSavedEvo->gameEvo) return;
  auto& known = game->GameSavedEvo->gameEvo->eventIdList;
  if (known == nullptr) known = {};
  known.add(idEvent);
  GameManager::SavePartie();
}
