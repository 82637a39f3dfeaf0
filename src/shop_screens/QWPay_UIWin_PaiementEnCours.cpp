#include "shop_screens/QWPay_UIWin_PaiementEnCours.h"

#include "core/QTrad_Manager.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWidget_PaiementWaiting.h"

FIELDS(QWPay_UIWin_PaiementEnCours, txtWait, phone, btnLater, listCompWaiting)

namespace {

// What the payment does at this moment, for the player.
const char* wordForNow(const QWPay_Manager& pay) {
  using Phase = QWorld_Enum::paiementPhase;
  if (+pay.errorPaiementState > 0) return "PayNow_Again";
  switch (pay.paiementState) {
    case Phase::kp06_Ussd_GetTransactionID_Start:
    case Phase::kp07_Ussd_GetTransactionID_Wait: return "PayNow_Invoice";
    case Phase::kp08_Ussd_LaunchPaymentOnServer_Start:
    case Phase::kp09_Ussd_LaunchPaymentOnServer_Wait: return "PayNow_Operator";
    case Phase::kp11_Ussd_CheckPaiement_Start:
    case Phase::kp12_Ussd_CheckPaiement_Wait: return "PayNow_Look";
    case Phase::kp20_PaimentSuccess: return "PayNow_Paid";
    default: return "UI_WinPaymentWaiting_waiting_1";
  }
}

}  // namespace

void QWPay_UIWin_PaiementEnCours::OpenWin() {
  if (!open(QData_Enum::AnalyticEvent::ShopUssd_03_paiementEnCours)) return;
  InitCompWait();
  onClick(btnLater, [this] { leave(); });
  // Before the operator has been asked there is nothing to choose: an answer still on its way would ask him behind it.
  onClick(btnClose, [this] {
    if (auto* pay = manager(); pay && pay->paiementLaunched)
      pay->OpenWinPaiementPending();
    else
      leave();
  });
  manager()->InitChronoPaiementVerification();
}

void QWPay_UIWin_PaiementEnCours::InitCompWait() {
  for (int kind = 0; kind < listCompWaiting.size(); ++kind)
    if (listCompWaiting[kind]) listCompWaiting[kind]->SetupWidget(kind);
}

void QWPay_UIWin_PaiementEnCours::CloseWin(bool fermeDirect) {
  if (auto* pay = manager(); pay && !fermeDirect) pay->leaveToItself();
  hide();
}

void QWPay_UIWin_PaiementEnCours::leave() {
  CloseWin(false);
  closeWindow();
}

void QWPay_UIWin_PaiementEnCours::onFrame() {
  auto* pay = manager();
  if (!pay) return;
  using Kind = QWorld_Enum::waitingCompType;
  std::string now = wordForNow(*pay);
  setText(txtWait, vocab(now));
  setPicture(phone, Picture(now == "PayNow_Look" || now == "PayNow_Paid" ? "pay/phone-peeks" : "pay/phone"));
  bool dialled = listCompWaiting.size() > +Kind::verification && listCompWaiting[+Kind::composerUssd]->used;
  if (listCompWaiting.size() <= +Kind::verification) return;
  listCompWaiting[+Kind::composerUssd]->light(pay->paiementLaunched && !dialled);
  listCompWaiting[+Kind::verification]->light(dialled);
}
