// A new account: with an address, a password and a name; or with a name and another network.
#pragma once

#include "account_screens/SignForm.h"

class QWorld_UIWin_CreationCompte final : public SignForm {
 public:
  DESCRIBED(QWorld_UIWin_CreationCompte, SignForm)

  Ref<TextField> PseudoVal, emailVal, mdpVal, mdpConfirmVal;
  Ref<QWorld_AlertObject_Comp> pseudoAlertObject, emailAlertObject, mdpAlertObject, mdpConfirmAlertObject;
  Ref<Button> btnAccepter;

  // An address to begin with.
  bool OpenWindow(const Args& parameters) override;
  void onFrame() override;
  // To begin anew: only the address stays.
  void ClearData();

 private:
  const Kind& kind() const override;
  float waitingTime(const QWorldConfig_Data& config) const override { return config.QWCreaCompteWaitingTime; }
  void readRefusal(Status status) override;
  void create();
  void createWith(Method network);
};
