// Messages that the phone shows while nobody plays.
#pragma once

namespace NotificationManager {

// Some days from now: the drum misses you.
void AlertXDayWithoutPlay();

}  // namespace NotificationManager
