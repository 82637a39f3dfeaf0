#include "liveops/QSuggestion_Manager.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"

void QSuggestion_Manager::AddCombatJoue() {
  auto& account = GameManager::data->GameSavedEvo->zorariVoroz;
  if (account && account->notificationData) account->notificationData->nbreCombatJoue++;
}
