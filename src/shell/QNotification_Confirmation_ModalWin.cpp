#include "shell/QNotification_Confirmation_ModalWin.h"

#include "core/Extensions.h"
#include "core/QTrad_Manager.h"
#include "engine/input/DoubleTap.h"
#include "shell/QCore_UIManager.h"

FIELDS(QNotification_Confirmation_ModalWin, btnYes, btnNo, btnancel, txtTitle, txtmessage, avatar)

using Extensions::CastParameterAs;

bool QNotification_Confirmation_ModalWin::OpenModal(const Args& parameters) {
  if (parameters.empty()) return false;
  auto title = CastParameterAs<std::string>(parameters, 0), message = CastParameterAs<std::string>(parameters, 1);
  setText(txtTitle, title);
  setText(txtmessage, message.empty() ? title : message);
  if (txtTitle) show(Ref<Object>(txtTitle->object().parent()), !message.empty());  // A question alone needs no ribbon.
  if (auto about = CastParameterAs<Picture>(parameters, 4)) setPicture(avatar, about);
  setText(btnYes, Data_GameVocab::GetTexte("UI_WinNotifExplorationconfir_oui"));
  setText(btnNo, Data_GameVocab::GetTexte("UI_WinNotifExplorationconfir_non"));
  onClick(btnYes, [this, yes = CastParameterAs<Action>(parameters, 2)] {
    if (yes) guarded("a yes", yes);
    close();
  });
  onClick(btnNo, [this, no = CastParameterAs<Action>(parameters, 3)] { no ? no() : close(); });
  onClick(btnancel, [this] { close(); });
  // "Yes" may lie where the key was that asks: three slow taps there don't answer.
  if (btnYes) DoubleTap::waitsForCalm(btnYes->object());
  return true;
}

void QNotification_Confirmation_ModalWin::close() { QCore_UIManager::CloseModal(this); }
