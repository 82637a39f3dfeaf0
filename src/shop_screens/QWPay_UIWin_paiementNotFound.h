// A payment that can't be found though the player says he has paid: people take over.
#pragma once

#include "shop_screens/PayView.h"

class QWPay_UIWin_paiementNotFound final : public PayView {
 public:
  DESCRIBED(QWPay_UIWin_paiementNotFound, PayView)
  Ref<Button> btnSendEmail, btnWatsap;

  // The message is what a report begins with.
  void OpenWin(const std::string& msgSignalerErreur);
  void CloseWin();
  void OnClickBtnSendEmail(const std::string& messageToSend);
  void OnClickBtnWatsapp();
};
