#include "account/QWorldUserInfos_Data.h"

#include "account/WebAnswer.h"

FIELDS(QWorldUserSocialNetwork_Data, provider, id, token, refreshToken, expiresIn, email, nickname, avatar, name,
       avatar_original, profileUrl)
FIELDS(QWorldUserInfos_Data, uuidQWUser, authTokenQW, email, countryCode, name, firstname, phoneCode, phone, city,
       gender, rsFacebook, rsGoogle, rsApple, rsTiktok, emailPaiement, phonePaiement, countryCodePaiement)

void QWorldUserSocialNetwork_Data::FillWithToken(const nlohmann::json& network) {
  if (!network.is_object()) return;
  id = webText(network, "id_user");
  name = webText(network, "username");
  token = webText(network, "token");
  provider = webText(network, "name");
  email = webText(network, "email");
}

bool QWorldUserInfos_Data::isIdentified() const {
  auto linked = [](auto& identity) { return identity && identity->isSync(); };
  return isCorrect() &&
         (!email.empty() || linked(rsGoogle) || linked(rsApple) || linked(rsFacebook) || linked(rsTiktok));
}

Ptr<QWorldUserSocialNetwork_Data>* QWorldUserInfos_Data::network(const std::string& provider) {
  return provider == "google"     ? &rsGoogle
         : provider == "apple"    ? &rsApple
         : provider == "facebook" ? &rsFacebook
         : provider == "tiktok"   ? &rsTiktok
                                  : nullptr;
}
