#include "liveops/QNotification_Information_ModalWin.h"

#include "core/Extensions.h"
#include "core/QTrad_Manager.h"
#include "services/JoinCommunityConfig_Data.h"
#include "shell/QCore_UIManager.h"

FIELDS(QNotification_Information_ModalWin, btnOkey, btnClosePanel, txtTitle, txtmessage, Illustration, listIllustration)

bool QNotification_Information_ModalWin::OpenModal(const Args& parameters) {
  using Extensions::CastParameterAs;
  if (parameters.empty()) return false;
  setText(txtTitle, CastParameterAs<std::string>(parameters, 0));
  setText(txtmessage, CastParameterAs<std::string>(parameters, 1));
  setText(btnOkey, vocab("UI_ComingSoone_2"));
  setPicture(Illustration, TakeIllustration(CastParameterAs(parameters, 2, QData_Enum::TypeInformation::Aucun)));
  onClick(btnOkey, [this] { OnClickOk(); });
  onClick(btnClosePanel, [this] { QCore_UIManager::CloseModal(this); });
  return true;
}

Picture QNotification_Information_ModalWin::TakeIllustration(QData_Enum::TypeInformation topic) const {
  int place = +topic - 1;
  return listIllustration.has(place) ? listIllustration[place] : Picture();
}

void QNotification_Information_ModalWin::OnClickOk() {
  GameManager::OpenCommunityPage();
  QCore_UIManager::CloseModal(this);
}
