// Who the player is for the studio's account servers.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/QWorldLiveOps_Base_Data.h"

// The player as another service knows them.
struct QWorldUserSocialNetwork_Data {
  DESCRIBED(QWorldUserSocialNetwork_Data)
  std::string provider, id, token, refreshToken;
  int expiresIn = 0;
  std::string email, nickname, avatar, name, avatar_original, profileUrl;

  bool isSync() const { return !id.empty() && !token.empty(); }
  // From one network of a server's reply. Without one nothing changes.
  void FillWithToken(const nlohmann::json& network);
};

struct QWorldUserInfos_Data : QWorldLiveOps_Base_Data {
  DESCRIBED(QWorldUserInfos_Data, QWorldLiveOps_Base_Data)

  std::string uuidQWUser;
  std::string authTokenQW;  // proves it
  std::string email;        // none for a guest
  std::string countryCode;
  std::string name, firstname, phoneCode, phone, city, gender;
  Ptr<QWorldUserSocialNetwork_Data> rsFacebook, rsGoogle, rsApple, rsTiktok;
  std::string emailPaiement, phonePaiement, countryCodePaiement;

  QWorldUserInfos_Data() { QWorldUserInfos_Data::ConfigSaveTambour(); }
  void ConfigSaveTambour() override { configure("selvaneZVXQworldUserInfos_", 6, 3); }

  bool isCorrect() const { return !uuidQWUser.empty() && !authTokenQW.empty(); }
  // The servers would know the player again on another device.
  bool isIdentified() const;
  bool isGhost() const { return isCorrect() && !isIdentified(); }

  // Where the identity from this service stands: "google", "apple", "facebook" or "tiktok"; none for another name.
  Ptr<QWorldUserSocialNetwork_Data>* network(const std::string& provider);
};
