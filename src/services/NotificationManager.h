// Messages that the phone shows while nobody plays.
#pragma once

#include "engine/Standard.h"

namespace NotificationManager {

// Shows the message that many seconds from now, in place of the one before. Gives its id, for the next call.
int UpdateNotification(int id, const std::string& message, float delay);
// No message waits any more.
void ClearAllNotifications();

// Some days from now: the drum misses you.
void AlertXDayWithoutPlay();

}  // namespace NotificationManager
