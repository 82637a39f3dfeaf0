// Too few AP, said in the middle of a fight by the older breakfast window: how to earn some, and the shop where one can
// get there.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

class QOnBoardingPayment_PromoWidget;

class QCurrencies_NoAp_ModalWin final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(QCurrencies_NoAp_ModalWin, Component)

  Ref<Label> txt_title, txt_message1, txt_message2;
  // When the hero is fit again: who has rested wins more.
  Ref<Label> txt_messageRegenSante, fullHPDelayDisplay;
  Ref<Object> rest;       // the line that holds both
  Ref<Object> ShopImage;  // in the place of that time once it is over; outside fights at once
  Ref<Button> btn_ouvrirBoutique, btn_Close;
  Ref<QOnBoardingPayment_PromoWidget> widgetPromo;  // In a fight, if there is an offer with AP.

  bool OpenModal(const Args&) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args& parameters) override { return OpenModal(parameters); }

  void onFrame() override;

 private:
  void showRest();
  void OuvrirLaBoutique();

  float regenDelay = 0;  // seconds
};
