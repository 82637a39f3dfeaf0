// Sends a letter with which a forgotten password is replaced.
#pragma once

#include "account_screens/AccountForm.h"
#include "account_screens/QWorld_AlertObject_Comp.h"

class QWorld_UIWin_MotDePasseOublie final : public AccountForm {
 public:
  DESCRIBED(QWorld_UIWin_MotDePasseOublie, AccountForm)

  Ref<TextField> EmailField;
  Ref<QWorld_AlertObject_Comp> emailAlertObject;
  Ref<Button> btnEnvoyer;

  bool OpenWindow(const Args& parameters) override;

 private:
  float waitingTime(const QWorldConfig_Data& config) const override { return config.QWForgetPassWordWaitingTime; }
  void send() override;
  void readAnswer() override;
  void forgetAnswer() override;
  void timeOut() override { leave(); }
};
