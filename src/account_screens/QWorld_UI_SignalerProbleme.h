// Tells the studio about a problem. What the developers need to know of the phone goes along. When the servers take no
// reports, the phone's mail application does.
#pragma once

#include "account_screens/AccountForm.h"
#include "account_screens/PhoneCountry.h"
#include "account_screens/QWorld_AlertObject_Comp.h"

class QWorld_UI_SignalerProbleme final : public AccountForm {
 public:
  DESCRIBED(QWorld_UI_SignalerProbleme, AccountForm)

  Ref<TextField> NameField, EmailField, PhoneField, DetailsField;
  Ref<QWorld_AlertObject_Comp> nameAlertObject, emailAlertObject;
  Ref<PhoneCountry> country;
  Ref<Button> btnSubmit, btnWathsap;

  // A text to begin with, and what follows when the player is done.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args& parameters) override;
  bool RefreshWindow(const Args&) override { return false; }
  bool AllowSystemNavigationBack() const override { return !country->closeList(); }

 private:
  float waitingTime(const QWorldConfig_Data& config) const override { return config.QWSynchroCompteWaitingTime; }
  void InitPlayerInfos();
  void Report();
  std::string details() const;
  void send() override;
  void readAnswer() override;
  Task<> ReportErrorByAnotherRoute();
  void synchronise() override;
  void synchronised() override;
  void timeOut() override;
  void forgetAnswer() override;

  Action oncloseAction;
};
