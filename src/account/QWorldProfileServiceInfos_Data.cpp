#include "account/QWorldProfileServiceInfos_Data.h"

#include "account/QworldServer_Manager.h"

FIELDS(QWorldProfileServiceInfos_Data, uidProfileService, uuidQWUserParent, pseudo, avatar_id, grade)

bool QWorldProfileServiceInfos_Data::isCorrect() const {
  auto& client = QworldServer_Manager::instance;
  return !uidProfileService.empty() && client && client->qwUserInfos &&
         uuidQWUserParent == client->qwUserInfos->uuidQWUser;
}
