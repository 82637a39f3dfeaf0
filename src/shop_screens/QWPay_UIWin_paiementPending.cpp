#include "shop_screens/QWPay_UIWin_paiementPending.h"

#include "core/QTrad_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shop/QWPay_Manager.h"

FIELDS(QWPay_UIWin_paiementPending, button_payeMaisRienRecu, button_PaiementAnnule, button_Recommencer,
       button_renvoyerSms, found)

void QWPay_UIWin_paiementPending::OpenWin() {
  if (!open(QData_Enum::AnalyticEvent::ShopUssd_06_paiementEnAttente)) return;
  bool searched = manager()->alradyShowWinPaiementVerify;
  setText(found, vocab(searched ? "Pay_NotFoundYet" : "UI_WinPaymentWaiting_Pending_Intro_1"));
  // The step is hidden first: what it starts may show another one.
  auto leads = [this](const Ref<Button>& button, void (QWPay_Manager::*to)()) {
    onClick(button, [this, to] {
      CloseWin();
      if (auto* pay = manager()) (pay->*to)();
    });
  };
  leads(button_payeMaisRienRecu, &QWPay_Manager::RecheckPaiement);
  leads(button_Recommencer, &QWPay_Manager::RecommencerPaiement);
  leads(button_renvoyerSms, &QWPay_Manager::OnResendSms);
  onClick(button_PaiementAnnule, [this] {
    CloseWin();
    if (auto* pay = manager()) pay->CancelTransaction();
    QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::ShopUssd_07_neveuxPlusPayer, true);
  });
  onClick(btnClose, [this] {
    CloseWin();
    if (auto* pay = manager()) pay->leaveToItself();
    closeWindow();
  });
}
