#include "account_screens/QAvatar_Manager.h"

#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "save/PlayerRun_Manager.h"

FIELDS(QAvatar_DATA, avatarID, text, avatarImage, isUnlocked, price)
FIELDS(QAvatar_Manager, avatars)

AT_START = Features::service([] { Template("account/avatar-catalogue").copy(theWorld().lasting()); });

namespace {

List<int>* bought() {
  auto& run = PlayerRun_Manager::instance;
  return run && run->dataPlayerRun ? &run->dataPlayerRun->avatar_id_List : nullptr;
}

}  // namespace

Ptr<QAvatar_DATA> QAvatar_Manager::GetAvatarById(int id) const {
  for (auto& avatar : avatars)
    if (avatar->avatarID == id) return avatar;
  DiveZiz::LogWarning("Avatar avec l'ID {0} non trouvé.", id);
  return nullptr;
}

bool QAvatar_Manager::owns(int id) const {
  auto avatar = GetAvatarById(id);
  auto* list = bought();
  return avatar && (avatar->isUnlocked || (list && *list != nullptr && list->contains(id)));
}

Picture QAvatar_Manager::LoadAvatarSprite(int id) {
  auto avatar = Instance ? Instance->GetAvatarById(id) : nullptr;
  return avatar ? avatar->avatarImage : Picture();
}

bool QAvatar_Manager::AcheterAvatar(int id) const {
  auto avatar = GetAvatarById(id);
  auto* list = bought();
  if (!avatar || !list) return false;
  if (owns(id)) return true;
  if (GameManager::GetFullAp() < avatar->price) return false;
  if (*list == nullptr) *list = {};
  list->add(id);
  // Its file is written before that of the AP: a phone that dies in between takes no price for nothing.
  PlayerRun_Manager::SauvegardeLocaleTambour();
  GameManager::RetirerScore(avatar->price);
  GameManager::SavePartie();
  return true;
}
