#include "shop/QWPay_Manager.h"

#include <utility>

#include "account/QworldServer_Manager.h"

void QWPay_Manager::LaunchSyncMagasin(bool) {
  if (std::exchange(magSyncLaunchedByFLOR, false) && QworldServer_Manager::instance)
    QworldServer_Manager::instance->florPhase = QWorld_Enum::FlorPhase::f11_QWPaiementSync_Start;
}
