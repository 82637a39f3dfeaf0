#include "account/QWorldDeviceSession_Data.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Device.h"
#include "core/QWorld_Enum_Account.h"
#include "platform/Device.h"

FIELDS(QWorldDeviceSession_Data, uuidDeviceSession, uuidProfileServiceParent, active, idHardware, locale, deviceType,
       deviceOS, deviceOSDetails, deviceModel, appVersion, appType, webGlID, deviceProcessor, processorCount,
       systemMemorySize, countryCode)

bool QWorldDeviceSession_Data::isCorrect() const {
  auto& client = QworldServer_Manager::instance;
  return !uuidDeviceSession.empty() && client && client->qwProfileInfos &&
         uuidProfileServiceParent == client->qwProfileInfos->uidProfileService;
}

void QWorldDeviceSession_Data::FillDeviceData() {
  struct Names {
    const char *type, *details;
    QWorld_Enum::OStype system;
  };
  auto& here = device();
  auto names = here.platform == Platform::Android  ? Names{"Smartphone", "Android OS ", QWorld_Enum::OStype::android}
               : here.platform == Platform::IPhone ? Names{"Smartphone", "iOS ", QWorld_Enum::OStype::ios}
                                                   : Names{"PC", "", QWorld_Enum::OStype::linux};
  deviceModel = here.model;
  deviceProcessor = here.processor;
  processorCount = std::to_string(here.processors);
  systemMemorySize = std::to_string(here.memory);
  appVersion = DiveZiz::GetAppVersionInFloat();
  deviceType = names.type;
  deviceOS = nameOf(names.system);
  deviceOSDetails = names.details + here.system;
  idHardware = deviceId();
  if (auto& client = QworldServer_Manager::instance) appType = client->config->app_monetization;
  locale = DiveZiz::GetDeviceLang();
}

std::string QWorldDeviceSession_Data::ToString() const {
  return "uuidDeviceSession = " + uuidDeviceSession + "Device Hardware id:" + idHardware + "\nModele:" + deviceModel +
         "  OS:" + deviceOS + "  Memory:" + systemMemorySize + "MoDevice Type" + deviceType +
         "  Processor:" + deviceProcessor + "  " + processorCount + "x Cores";
}
