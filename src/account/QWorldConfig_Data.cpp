#include "account/QWorldConfig_Data.h"

FIELDS(QWorldConfig_Data, saveFilesCrypted, remoteConfig_Loading_WaitingTime, PubInit_Loading_WaitingTime,
       Shop_Loading_WaitingTime, syncKdo_WaitingTime)
