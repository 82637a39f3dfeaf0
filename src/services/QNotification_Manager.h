// The older way to the phone's messages, with one channel for all. Nothing in the game takes it any more.
#pragma once

#include "platform/Notifications.h"

namespace QNotification_Manager {

inline NotificationChannel notifChannel;

void Initialize();
// Seconds from now. Gives the id, -1 where there is no Android.
int SendNotification(const std::string& message, float delay_secs);
void CancelNotification(int notifID);

}  // namespace QNotification_Manager
