// Messages that the phone shows while nobody plays, on the game's own channel. Only on Android; elsewhere nothing is
// scheduled, and ids are -1. A save keeps the ids.
#pragma once

#include "platform/Notifications.h"

namespace NotificationManager {

inline NotificationChannel notifChannel;

// Before anything is sent: the channel as the player finds it in the phone's settings.
void Initialize(const std::string& id, const std::string& title, const std::string& description, int importance);

// Shows the message that many seconds from now. Gives its id.
int SendNotification(const std::string& message, float delay_secs);
// The same, in place of another.
int UpdateNotification(int notifID, const std::string& message, float delay_secs);
// Gives -1, for the field that held the id.
int CancelNotification(int notifID);
// No message waits any more.
void ClearAllNotifications();

// Some days from now: the drum misses you.
void AlertXDayWithoutPlay();
// When the last missing bolt has come.
void AlertFullBolts();

}  // namespace NotificationManager
