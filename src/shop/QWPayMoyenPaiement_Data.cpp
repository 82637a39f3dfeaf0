#include "shop/QWPayMoyenPaiement_Data.h"

#include "shop/GameManager_Images.h"

FIELDS(QWPayMoyenPaiement_Data, name, infos, tagMP, logoURL, (logoSprite, notSaved), category, codeDialUssd,
       isAggregateur, tagsMoyenPaimentsContenus)

bool QWPayMoyenPaiement_Data::VerifyMoyenPaiement() const {
  bool carries = tagsMoyenPaimentsContenus != nullptr && !tagsMoyenPaimentsContenus.empty();
  return !tagMP.empty() && !category.empty() && (!isAggregateur || carries);
}

bool QWPayMoyenPaiement_Data::isForGames() const {
  return category == "ussd" || category == "otp" || (isStore() && UPayCheckMoyenPaiement());
}

Task<bool> QWPayMoyenPaiement_Data::GetSprite(Ptr<QWPayMoyenPaiement_Data> means) {
  if (means->logoSprite) co_return true;
  auto fetching = GameManager::GetImageFromURL(means->logoURL);
  if (Picture picture = co_await fetching) means->logoSprite = picture;
  co_return bool(means->logoSprite);
}
