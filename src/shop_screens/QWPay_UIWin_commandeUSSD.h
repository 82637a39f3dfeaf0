// Whom the operator is to ask: number and address. It begins with those of the last order.
#pragma once

#include "shop_screens/PayView.h"

class PhoneCountry;
class QWPay_UIWidget_PaiementMethodList;
class QWorld_AlertObject_Comp;
class TextField;
struct QWPayMoyenPaiement_Data;

class QWPay_UIWin_commandeUSSD final : public PayView {
 public:
  DESCRIBED(QWPay_UIWin_commandeUSSD, PayView)
  Ref<QWPay_UIWidget_PaiementMethodList> means;
  Ref<PhoneCountry> country;
  Ref<TextField> PhoneField, EmailField;
  Ref<QWorld_AlertObject_Comp> phoneAlertObject, emailAlertObject;
  Ref<Label> txt_LabelPhone, txt_LabelEmail;
  Ref<Button> btnConfirmer, btnRetour;

  void OpenWin(const Ptr<QWPayMoyenPaiement_Data>& moyenPaiement);
  // By the player's own hand it leads back: to the ways to pay, or out of the payment.
  void CloseWin(bool manuelClose);
  void OnClickValidate();

 private:
  void InitPlayerInfos();
};
