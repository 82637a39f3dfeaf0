#include "liveops/QSuggestion_Manager.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "liveops/QUI_Suggestion_Win.h"
#include "platform/Permissions.h"
#include "shell/QCore_UIManager.h"

namespace {

constexpr char notificationPermission[] = "android.permission.POST_NOTIFICATIONS";
// Before, there is nothing that anybody would like to be reminded of.
constexpr int firstSuggestionAfter = 10;

}  // namespace

Ptr<QSuggestion_Data> QSuggestion_Manager::record() {
  auto& game = GameManager::data;
  auto account = game && game->GameSavedEvo ? game->GameSavedEvo->zorariVoroz : nullptr;
  return account ? account->notificationData : nullptr;
}

void QSuggestion_Manager::AddCombatJoue() {
  if (auto known = record()) known->nbreCombatJoue++;
}

void QSuggestion_Manager::UpdateDureeVie() {
  if (auto known = record()) known->showLiveCount++;
}

void QSuggestion_Manager::AddCombatRequis(int value) {
  auto known = record();
  if (!known) return;
  // From now on, or who has played much would be asked at each start.
  known->nbreCombatToShow = std::max(known->nbreCombatToShow, known->nbreCombatJoue) + value;
  QData_SaveZorariVoroz::SaveInCache();
}

bool QSuggestion_Manager::CheckNotifActivate() { return Permissions::granted(notificationPermission); }

Task<> QSuggestion_Manager::OpenSetting() {
  DiveZiz::Log("[notification] suggestion j'ouvre les parametres ");
  // A phone that has been refused twice stays silent; only its settings help then.
  auto answer = Permissions::asksNoMore(notificationPermission) ? Permissions::openSettings(notificationPermission)
                                                                : Permissions::ask(notificationPermission);
  co_await answer;
  DiveZiz::Log("[notification] suggestion j'ai ouvert  les parametres ");
}

Task<bool> QSuggestion_Manager::ShowSuggestionNotif() {
  auto known = record();
  if (!known || CheckNotifActivate()) co_return false;
  DiveZiz::Log("[suggestion] notif show combat jouer {0}combat pour show {1}", known->nbreCombatJoue,
               known->nbreCombatToShow);
  if (known->nbreCombatJoue < std::max(known->nbreCombatToShow, firstSuggestionAfter)) co_return false;
  if (!QCore_UIManager::OpenModal<QUI_Suggestion_Win>()) co_return false;
  co_await nextFrame();
  // The next scene would take the phone's own question along, before anybody could answer.
  co_await until([] {
    return !QCore_UIManager::GetOpenedModalOfType<QUI_Suggestion_Win>() &&
           !QCore_UIManager::GetOpenedModalOfType("PhoneSheetModal");
  });
  co_return true;
}
