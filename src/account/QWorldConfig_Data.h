// What the client of the studio's servers has to know. The studio can replace it.
#pragma once

#include "engine/type/Record.h"

struct QWorldConfig_Data {
  DESCRIBED(QWorldConfig_Data)
  bool saveFilesCrypted = true;  // the files on this device
};
