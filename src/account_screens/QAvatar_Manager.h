// The pictures among which a player chooses his own. Some are to be bought. The catalogue is the template
// account/avatar-catalogue. Outlives scenes.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/object/Component.h"
#include "engine/type/List.h"

struct QAvatar_DATA {
  DESCRIBED(QAvatar_DATA)
  int avatarID = 0;
  std::string text;  // Its name stands under this key, what is said of it under the same with "_infos".
  Picture avatarImage;
  bool isUnlocked = false;  // Free for everybody.
  int price = 0;            // In AP.
};

class QAvatar_Manager final : public Component {
 public:
  DESCRIBED(QAvatar_Manager, Component)

  inline static Ref<QAvatar_Manager> Instance;
  List<Ptr<QAvatar_DATA>> avatars;

  // None, with a warning, for an unknown one.
  Ptr<QAvatar_DATA> GetAvatarById(int id) const;
  // Free, or bought.
  bool owns(int id) const;
  // Also of one that is not the player's.
  static Picture LoadAvatarSprite(int id);
  // For its price in AP; false when there are too few.
  bool AcheterAvatar(int id) const;

  void onCreated() override { Instance = this; }
};
