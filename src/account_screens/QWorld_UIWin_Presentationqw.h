// What an account is good for, with the two ways to one.
#pragma once

#include "account_screens/AccountForm.h"
#include "account_screens/QWorld_UIWidget_ListRewards.h"

class QWorld_UIWin_Presentationqw final : public AccountForm {
 public:
  DESCRIBED(QWorld_UIWin_Presentationqw, AccountForm)

  Ref<Button> btnCreateCompte, btnConnexion;
  Ref<Image> currencyRewardIcon;
  List<Ref<Label>> listTextRewards;  // What the player gets; the last line is the gift.

  Ref<QWorld_UIWidget_ListRewards> listRewards;  // what comes besides
  void InitRewards(const List<Ptr<QData_Reward>>& rewards) const { listRewards->SetupRewards(rewards); }

  // Whether the session is to be brought up to date first.
  bool OpenWindow(const Args& parameters) override;

 private:
  void send() override {}
  void readAnswer() override {}
  void synchronise() override;
  void timeOut() override;
  void forgetAnswer() override {}
};
