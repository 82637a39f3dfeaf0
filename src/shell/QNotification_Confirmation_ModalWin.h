// Asks yes or no. Arguments: title, message, what a yes does, what a no does, a picture in place of the mascot. With an
// action for it, a no leaves the question open: the action decides.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

class QNotification_Confirmation_ModalWin final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(QNotification_Confirmation_ModalWin, Component)

  Ref<Button> btnYes, btnNo, btnancel;
  Ref<Label> txtTitle, txtmessage;
  Ref<Image> avatar;

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool ClosesOnBackKey() const override { return true; }
  bool RefreshModal(const Args&) override { throw std::logic_error("a question can't be refreshed"); }

 private:
  void close();
};
