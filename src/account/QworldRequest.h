// What the account's client asks the studio's servers, one record for each kind of question. The fields are the keys,
// in their order.
#pragma once

#include "account/QWorldDeviceSession_Data.h"
#include "account/QWorldProfileServiceInfos_Data.h"
#include "account/QWorldUserInfos_Data.h"
#include "core/QWorld_Enum_Account.h"
#include "engine/type/Json.h"

// --- The session ---

struct QworldRequest_QwUserCreateGhost {
  DESCRIBED(QworldRequest_QwUserCreateGhost)
  std::string locale, countryCode, service_tag, app_type, langueInfo;
};

struct QworldRequest_QwUserSync {
  DESCRIBED(QworldRequest_QwUserSync)
  std::string uuidQWUser, authTokenQW, last_sync_at, service_tag;
};

struct QworldRequest_ProfileServiceCreate {
  DESCRIBED(QworldRequest_ProfileServiceCreate)
  std::string uuidQWUser, authTokenQW, service_tag;
};

struct QworldRequest_ProfileServiceSync {
  DESCRIBED(QworldRequest_ProfileServiceSync)
  std::string uuidQWUser, authTokenQW, uidProfileService, service_tag, last_sync_at;
};

struct QworldRequest_DeviceSessionCreate {
  DESCRIBED(QworldRequest_DeviceSessionCreate)
  std::string uuidQWUser, uidProfileService, authTokenQW, service_tag, idHardware, countryCode, locale, deviceType,
      deviceOS, deviceOSDetails;
  float appVersion = 0;
  std::string deviceModel, appType, deviceProcessor;
  int processorCount = 0, systemMemorySize = 0;
  bool active = true;

  void FillRequestAvecDeviceRAM(const Ptr<QWorldDeviceSession_Data>& deviceData);
};

struct QworldRequest_DeviceSessionSync {
  DESCRIBED(QworldRequest_DeviceSessionSync)
  std::string uuidQWUser, uidProfileService, authTokenQW, service_tag;
  bool active = true;
  std::string uidDeviceSession, last_sync_at;
};

struct QworldRequest_GetDeviseQW {
  DESCRIBED(QworldRequest_GetDeviseQW)
  std::string uuidQWUser, authTokenQW, countryCode;
};

// --- The account's windows fill in what the player says; the client adds who asks ---

struct QworldRequest_UXCompteUserCreationConnexion {
  DESCRIBED(QworldRequest_UXCompteUserCreationConnexion)
  std::string uuidQWUser, authTokenQW, uidProfileService, service_tag, app_type, locale, mode;
  std::string email, password, password_confirmation, pseudo;
  Ptr<QWorldUserSocialNetwork_Data> network;  // in place of address and password
};

struct QworldRequest_UXUserUpdateInfos {
  DESCRIBED(QworldRequest_UXUserUpdateInfos)
  std::string uuidQWUser, authTokenQW, service_tag, locale;
  std::string name, firstname, phone, phoneCode, countryCode, city, gender;
  Ptr<QWorldProfileServiceInfos_Data> profile = make<QWorldProfileServiceInfos_Data>();

  // With what is known of the player.
  void FillRequestWithSessionInfo();
};

struct QworldRequest_UXUserUpdateRS {
  DESCRIBED(QworldRequest_UXUserUpdateRS)
  std::string uuidQWUser, authTokenQW, uidProfileService, service_tag, locale, operation;
  Ptr<QWorldUserSocialNetwork_Data> network = make<QWorldUserSocialNetwork_Data>();
};
