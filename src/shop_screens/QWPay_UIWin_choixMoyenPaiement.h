// The first step of a payment, where there are several ways to pay.
#pragma once

#include "shop_screens/PayView.h"

class QWPay_UIWidget_PaiementMethodList;
struct QWPayMoyenPaiement_Data;

class QWPay_UIWin_choixMoyenPaiement final : public PayView {
 public:
  DESCRIBED(QWPay_UIWin_choixMoyenPaiement, PayView)
  Ref<QWPay_UIWidget_PaiementMethodList> means;
  Ref<Button> btnRetour;

  void OpenWin(const List<Ptr<QWPayMoyenPaiement_Data>>& listMoyenPaiement);
  // With `stopProcess` nothing is bought.
  void CloseWin(bool stopProcess);
  void OnMoyenPaiementSelected(const Ptr<QWPayMoyenPaiement_Data>& chosen);
};
