// The last look before the operator is asked: what, how much, which number. It lies over the form.
#pragma once

#include "shop_screens/PayView.h"

struct QWPayMoyenPaiement_Data;

class QWPay_UIWin_commandeUSSDConfirmation final : public PayView {
 public:
  DESCRIBED(QWPay_UIWin_commandeUSSDConfirmation, PayView)
  Ref<Label> valNumber, txt_Description;
  Ref<Image> logo, carrierLogo, flag;  // Some means are carried by another one.
  Ref<Button> btnConfirmer, btnRetour;

  void OpenWin(const std::string& phonecode, const std::string& phoneNumber, const Picture& country);
  void CloseWin() { hide(); }
  void OnclickValidate();

  void onFrame() override;  // Logos may still be on their way.

 private:
  void SetupMoyenPaiement();

  Ptr<QWPayMoyenPaiement_Data> means, carrier;
};
