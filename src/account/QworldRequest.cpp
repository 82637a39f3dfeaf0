#include "account/QworldRequest.h"

#include "account/QworldServer_Manager.h"

FIELDS(QworldRequest_QwUserCreateGhost, locale, countryCode, service_tag, app_type, langueInfo)
FIELDS(QworldRequest_QwUserSync, uuidQWUser, authTokenQW, last_sync_at, service_tag)
FIELDS(QworldRequest_ProfileServiceCreate, uuidQWUser, authTokenQW, service_tag)
FIELDS(QworldRequest_ProfileServiceSync, uuidQWUser, authTokenQW, uidProfileService, service_tag, last_sync_at)
FIELDS(QworldRequest_DeviceSessionCreate, uuidQWUser, uidProfileService, authTokenQW, service_tag, idHardware,
       countryCode, locale, deviceType, deviceOS, deviceOSDetails, appVersion, deviceModel, appType, deviceProcessor,
       processorCount, systemMemorySize, active)
FIELDS(QworldRequest_DeviceSessionSync, uuidQWUser, uidProfileService, authTokenQW, service_tag, active,
       uidDeviceSession, last_sync_at)
FIELDS(QworldRequest_GetDeviseQW, uuidQWUser, authTokenQW, countryCode)
FIELDS(QworldRequest_UXCompteUserCreationConnexion, uuidQWUser, authTokenQW, uidProfileService, service_tag, app_type,
       locale, mode, email, password, password_confirmation, pseudo, network)
FIELDS(QworldRequest_UXUserUpdateInfos, uuidQWUser, authTokenQW, service_tag, locale, name, firstname, phone, phoneCode,
       countryCode, city, gender, profile)
FIELDS(QworldRequest_UXUserUpdateRS, uuidQWUser, authTokenQW, uidProfileService, service_tag, locale, operation,
       network)

void QworldRequest_DeviceSessionCreate::FillRequestAvecDeviceRAM(const Ptr<QWorldDeviceSession_Data>& deviceData) {
  if (!deviceData) return;
  idHardware = deviceData->idHardware;
  locale = deviceData->locale;
  deviceType = deviceData->deviceType;
  deviceOS = deviceData->deviceOS;
  deviceOSDetails = deviceData->deviceOSDetails;
  appVersion = deviceData->appVersion;
  deviceModel = deviceData->deviceModel;
  appType = deviceData->appType;
  deviceProcessor = deviceData->deviceProcessor;
  processorCount = std::atoi(deviceData->processorCount.c_str());
  systemMemorySize = std::atoi(deviceData->systemMemorySize.c_str());
  active = deviceData->active;
}

void QworldRequest_UXUserUpdateInfos::FillRequestWithSessionInfo() {
  auto& client = QworldServer_Manager::instance;
  if (!client) return;
  if (auto& user = client->qwUserInfos) {
    name = user->name;
    firstname = user->firstname;
    phone = user->phone;
    phoneCode = user->phoneCode;
    countryCode = user->countryCode;
    city = user->city;
    gender = user->gender;
  }
  if (auto& known = client->qwProfileInfos) {
    profile->pseudo = known->pseudo;
    profile->grade = known->grade;
    profile->avatar_id = known->avatar_id;
  }
}
