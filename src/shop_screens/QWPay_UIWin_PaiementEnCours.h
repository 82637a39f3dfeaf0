// A payment by mobile money under way: what happens at this moment, and what the player does next.
#pragma once

#include "shop_screens/PayView.h"

class QWPay_UIWidget_PaiementWaiting;

class QWPay_UIWin_PaiementEnCours final : public PayView {
 public:
  DESCRIBED(QWPay_UIWin_PaiementEnCours, PayView)
  Ref<Label> txtWait;  // what happens now
  Ref<Image> phone;
  Ref<Button> btnLater;
  List<Ref<QWPay_UIWidget_PaiementWaiting>> listCompWaiting;  // each stands at the place of its kind

  void OpenWin();
  // Not `fermeDirect`: the player goes, and the payment goes on without him.
  void CloseWin(bool fermeDirect);
  void InitCompWait();

  void onFrame() override;

 private:
  void leave();
};
