// The first version of the gateway's payments: four fixed ways to pay. Packs of the player's own country are paid by
// his operator, those of the world's market on a page or by the phone's store.
#pragma once

#include "core/records/PaymentData.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class UI_StoreItem;

class UI_WinPaymentNotif final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinPaymentNotif, Component)

  Ref<UI_StoreItem> pack;
  Ref<Object> LocalPanel, OnlinePanel;
  Ref<Label> txt_textPayerEnUsd;  // Goes with the store.
  Ref<Button> closeBtn, VtlPay, OrangePay, CiNetPay, GooglePay;

  // The payment; and a UI_StoreItem::ItemCategory, where the pack's own isn't meant.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }

 private:
  void SetPaySystem(const std::string& tag);
  Ptr<Zorarivoroz_PaiementManager::PaymentData> payment;
};
