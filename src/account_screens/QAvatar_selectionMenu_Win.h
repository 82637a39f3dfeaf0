// All avatars, over the profile's window: one is looked at, and can be taken or bought.
#pragma once

#include "engine/object/Template.h"
#include "engine/ui/Parts.h"

struct QAvatar_DATA;

// One in the list.
class QAvatar_comp final : public Component {
 public:
  DESCRIBED(QAvatar_comp, Component)

  Ref<Image> _image;
  Ref<Object> blockCadena, selection, preselection;  // The padlock with its price; worn; looked at.
  Ref<Label> price;
  Ref<Button> thisbutton;

  void SetAvatarInfo(const Ptr<QAvatar_DATA>& data, Action look);
  void MyResfresh(int worn, int lookedAt);

 private:
  Ptr<QAvatar_DATA> _data;
};

class QAvatar_selectionMenu_Win final : public Component {
 public:
  DESCRIBED(QAvatar_selectionMenu_Win, Component)

  Ref<Image> _Imageselect;
  Ref<Label> _nameAvatarselect, _descriptionAvatarSElect;
  Ref<Object> _txtGOAvatarstatut;
  Ref<Button> _BtnacheterAvatar, _BtnequiperAvatar, closeHub;
  Ref<Object> PositionContent;
  Template tile;
  Ref<Object> covered;  // Out of sight meanwhile: the profile itself.

  // With the one that the player wears; the action hears of each new one.
  void OpenHud(int worn, std::function<void(int)> equip);
  void CloseHud();

 private:
  void ReceiveAvatarID(int id);
  void refreshHud();
  void EquipeAvatar();
  void BuyAvatar();

  std::function<void(int)> equip;
  int worn = 0, avatarSelect = 0;
};
