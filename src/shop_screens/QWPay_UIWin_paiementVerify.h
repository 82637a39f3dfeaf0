// The player says that he has paid: his payment is looked for, for as long as the gauge fills.
#pragma once

#include "engine/ui/Slider.h"
#include "shop_screens/PayView.h"

class QWPay_UIWin_paiementVerify final : public PayView {
 public:
  DESCRIBED(QWPay_UIWin_paiementVerify, PayView)
  Ref<Slider> gauge;
  Ref<Label> txtChrono;
  Ref<Button> btnAnnuler;

  void OpenWin();
  void CloseWin() { hide(); }
  void OnClickAnnuler();

  void onFrame() override;

 private:
  float whole = 1;
};
