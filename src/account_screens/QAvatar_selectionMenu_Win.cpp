#include "account_screens/QAvatar_selectionMenu_Win.h"

#include "account_screens/AccountForm.h"
#include "account_screens/QAvatar_Manager.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QTrad_Manager.h"
#include "engine/Text.h"
#include "engine/sound/Mixer.h"
#include "shell/QCore_UIManager.h"

FIELDS(QAvatar_comp, _image, blockCadena, selection, preselection, price, thisbutton)
FIELDS(QAvatar_selectionMenu_Win, _Imageselect, _nameAvatarselect, _descriptionAvatarSElect, _txtGOAvatarstatut,
       _BtnacheterAvatar, _BtnequiperAvatar, closeHub, PositionContent, tile, (covered, optional))

void QAvatar_comp::SetAvatarInfo(const Ptr<QAvatar_DATA>& data, Action look) {
  _data = data;
  setPicture(_image, data->avatarImage);
  setText(price, "<icon=icons/ap> " + GameManager::SpokenNumber(data->price));
  onClick(thisbutton, look);
}

void QAvatar_comp::MyResfresh(int worn, int lookedAt) {
  bool owned = QAvatar_Manager::Instance->owns(_data->avatarID);
  show(blockCadena, !owned);
  if (_image) _image->color = owned ? Color() : colorOf("#6F62A6");
  show(selection, _data->avatarID == worn);
  show(preselection, _data->avatarID == lookedAt && lookedAt != worn);
}

void QAvatar_selectionMenu_Win::OpenHud(int now, std::function<void(int)> tell) {
  auto& manager = QAvatar_Manager::Instance;
  if (!manager || !PositionContent) return;
  worn = now;
  equip = std::move(tell);
  PositionContent->destroyChildren();
  for (auto& avatar : manager->avatars)
    if (auto* one = tile.copy(*PositionContent).get<QAvatar_comp>())
      one->SetAvatarInfo(avatar, weak(this, [this, id = avatar->avatarID] { ReceiveAvatarID(id); }));
  onClick(closeHub, [this] { CloseHud(); });
  onClick(_BtnacheterAvatar, [this] { BuyAvatar(); });
  onClick(_BtnequiperAvatar, [this] { EquipeAvatar(); });
  show(covered, false);
  object().active(true);
  avatarSelect = -1;  // The one he wears may be from another server, and unknown here.
  _Imageselect->overridePicture = {};
  for (auto& label : {_nameAvatarselect, _descriptionAvatarSElect}) setText(label, "");
  refreshHud();
  ReceiveAvatarID(worn);
}

void QAvatar_selectionMenu_Win::CloseHud() {
  object().active(false);
  show(covered, true);
}

void QAvatar_selectionMenu_Win::ReceiveAvatarID(int id) {
  auto avatar = QAvatar_Manager::Instance->GetAvatarById(id);
  if (!avatar) return;
  avatarSelect = id;
  _Imageselect->overridePicture = avatar->avatarImage;
  setText(_nameAvatarselect, vocab(avatar->text));
  setText(_descriptionAvatarSElect, vocab(avatar->text + "_infos"));
  setText(_BtnacheterAvatar, GameManager::SpokenPrice(avatar->price));
  refreshHud();
}

void QAvatar_selectionMenu_Win::refreshHud() {
  bool looks = avatarSelect >= 0, owned = looks && QAvatar_Manager::Instance->owns(avatarSelect);
  show(_BtnacheterAvatar, looks && !owned);
  show(_BtnequiperAvatar, owned && avatarSelect != worn);
  show(_txtGOAvatarstatut, owned && avatarSelect == worn);
  PositionContent->eachInChildren<QAvatar_comp>([&](QAvatar_comp& one) { one.MyResfresh(worn, avatarSelect); });
}

void QAvatar_selectionMenu_Win::EquipeAvatar() {
  worn = avatarSelect;
  if (equip) equip(worn);
  CloseHud();
}

// It costs as much as some fights bring: one tap too many shall not take that.
void QAvatar_selectionMenu_Win::BuyAvatar() {
  auto avatar = QAvatar_Manager::Instance->GetAvatarById(avatarSelect);
  if (!avatar) return;
  if (GameManager::GetFullAp() < avatar->price) return AccountForms::banner(QData_Enum::TypeNotif::Info_AcheterAP);
  Action yes = weak(this, [this, id = avatarSelect] {
    if (QAvatar_Manager::Instance->AcheterAvatar(id)) theMixer().playOnce(Clip("ui/buy-small"));
    ReceiveAvatarID(id);
  });
  std::string question = replaced(vocab("QAvatar_buy"), "#X", vocab(avatar->text));
  QCore_UIManager::OpenModal("QNotification_Confirmation_ModalWin",
                             {replaced(question, "#Y", GameManager::SpokenNumber(avatar->price)), std::string(), yes});
}
