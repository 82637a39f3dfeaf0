// What the client of the studio's servers has to know. The studio can replace it.
#pragma once

#include "engine/type/Record.h"

struct QWorldConfig_Data {
  DESCRIBED(QWorldConfig_Data)
  bool saveFilesCrypted = true;  // the files on this device
  // How long the start of the game waits for others, in seconds.
  float remoteConfig_Loading_WaitingTime = 30, PubInit_Loading_WaitingTime = 30, Shop_Loading_WaitingTime = 30,
        syncKdo_WaitingTime = 30;
};
