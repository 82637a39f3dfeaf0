// A payment that nobody has confirmed yet: the player says how it stands, and what he wants.
#pragma once

#include "shop_screens/PayView.h"

class QWPay_UIWin_paiementPending final : public PayView {
 public:
  DESCRIBED(QWPay_UIWin_paiementPending, PayView)
  Ref<Button> button_payeMaisRienRecu, button_PaiementAnnule, button_Recommencer, button_renvoyerSms;
  Ref<Label> found;

  void OpenWin();
  void CloseWin() { hide(); }
};
