#include "account/QWorldDeviceSession_Data.h"

FIELDS(QWorldDeviceSession_Data, uuidDeviceSession, uuidProfileServiceParent, active, idHardware, locale, deviceType,
       deviceOS, deviceOSDetails, deviceModel, appVersion, appType, webGlID, deviceProcessor, processorCount,
       systemMemorySize, countryCode)
