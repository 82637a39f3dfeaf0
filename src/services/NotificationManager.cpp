#include "services/NotificationManager.h"

#include "core/GameManager.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "platform/Notifications.h"

int NotificationManager::UpdateNotification(int id, const std::string& message, float delay) {
  if (id > 0) Notifications::cancel(id);
  return Notifications::schedule({.text = message, .time = theClock().unixSeconds() + std::int64_t(delay)});
}

void NotificationManager::ClearAllNotifications() {
  Notifications::cancelAll();
  auto& game = *GameManager::data;
  game.idNotifMission = game.idNotifRegenFull = game.idNotifEclairFull = game.idNotifXDayWithoutPlay = -1;
}

void NotificationManager::AlertXDayWithoutPlay() {
  auto& game = *GameManager::data;
  // The one before would come too early now.
  if (game.idNotifXDayWithoutPlay > 0) Notifications::cancel(game.idNotifXDayWithoutPlay);
  game.idNotifXDayWithoutPlay = Notifications::schedule({
      .text = DiveZiz::gamevocab.GetTexte("Notif_Out_Game_2"),
      .time = theClock().unixSeconds() + GameManager::notif_nbreJourSansJouer * 86400,
  });
}
