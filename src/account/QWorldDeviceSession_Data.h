// The player's profile on this device, as the studio's servers know it. Saves carry its id.
#pragma once

#include "core/QWorldLiveOps_Base_Data.h"

struct QWorldDeviceSession_Data : QWorldLiveOps_Base_Data {
  DESCRIBED(QWorldDeviceSession_Data, QWorldLiveOps_Base_Data)

  std::string uuidDeviceSession, uuidProfileServiceParent;
  bool active = false;  // the servers have heard of it since the game started
  std::string idHardware, locale, deviceType, deviceOS, deviceOSDetails, deviceModel;
  float appVersion = 0;
  std::string appType = "freemium", webGlID, deviceProcessor;
  std::string processorCount, systemMemorySize;  // in digits; megabytes
  std::string countryCode;

  QWorldDeviceSession_Data() { QWorldDeviceSession_Data::ConfigSaveTambour(); }
  void ConfigSaveTambour() override { configure("selvaneZVXQworldDeviceSession_", 6, 3); }

  // It belongs to the profile that the account's client has now.
  bool isCorrect() const;
  void FillDeviceData();
  std::string ToString() const;
};
