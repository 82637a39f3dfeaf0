// Tells something with a picture of its topic; its button leads to the studio's page for it. Nothing opens it today.
// Arguments: title, message, a TypeInformation.
#pragma once

#include "core/QData_Enum_Screens.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

class QNotification_Information_ModalWin final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(QNotification_Information_ModalWin, Component)

  Ref<Button> btnOkey, btnClosePanel;
  Ref<Label> txtTitle, txtmessage;
  Ref<Image> Illustration;
  List<Picture> listIllustration;  // for cooking, for the rankings

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool ClosesOnBackKey() const override { return true; }
  bool RefreshModal(const Args&) override { throw std::logic_error("information can't be refreshed"); }

 private:
  Picture TakeIllustration(QData_Enum::TypeInformation topic) const;
  void OnClickOk();
};
