#include "account/QWorldUserInfos_Data.h"

FIELDS(QWorldUserSocialNetwork_Data, provider, id, token, refreshToken, expiresIn, email, nickname, avatar, name,
       avatar_original, profileUrl)
FIELDS(QWorldUserInfos_Data, uuidQWUser, authTokenQW, email, countryCode, name, firstname, phoneCode, phone, city,
       gender, rsFacebook, rsGoogle, rsApple, rsTiktok, emailPaiement, phonePaiement, countryCodePaiement)

bool QWorldUserInfos_Data::isIdentified() const {
  auto linked = [](auto& identity) { return identity && identity->isSync(); };
  return isCorrect() &&
         (!email.empty() || linked(rsGoogle) || linked(rsApple) || linked(rsFacebook) || linked(rsTiktok));
}
