// The first window of a payment at the older gateway: how to pay, and from which phone or account.
#pragma once

#include "core/QData_Enum_Services.h"
#include "core/records/PaymentData.h"
#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "engine/ui/TextField.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shell/UI_Dropdown.h"

class UI_StoreItem;

class UI_WinPaySystem final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinPaySystem, Component)

  Ref<UI_StoreItem> pack;
  Ref<Object> paysystemPanel, paymentPanel, bankPanel;  // The list, or the form; banks want an account, too.
  Ref<Object> paysystemDirectContainer, paysystemMobileContainer, paysystemAggregatorContainer;
  Template PaySystemItemBase;
  Ref<UI_Dropdown> mobile_select, bank_select;
  Ref<Label> intro, phoneCode;
  Ref<Image> phoneFlag, paysystemIcon;
  Ref<TextField> phoneInput, emailInput, accountInput;
  Ref<Button> closeBtn, backBtn, submitBtn;

  // The payment, its market, nothing, where the purchase comes from.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override;
  bool AllowSystemNavigationBack() const override { return !mobile_select->closeList() && !bank_select->closeList(); }
  bool RefreshWindow(const Args&) override { return true; }

 private:
  // False when nothing is left to be seen here.
  bool OnPaySystemSelected(const Ptr<QData_PaySystem>& system, bool byItself);
  void ShowPaymentPanel(const QData_PaySystem& system);
  void submit();

  Ptr<Zorarivoroz_PaiementManager::PaymentData> transaction;
  QData_Enum::RewardSource source{};
};
