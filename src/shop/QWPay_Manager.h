// Payments and the shop's catalogue. There is no shop to bring in line yet, so it is done at once.
#pragma once

namespace QWPay_Manager {

inline bool magSyncLaunchedByFLOR;  // The full synchronisation waits for the answer.
void LaunchSyncMagasin(bool forceSyncBoutikQW);

}  // namespace QWPay_Manager
