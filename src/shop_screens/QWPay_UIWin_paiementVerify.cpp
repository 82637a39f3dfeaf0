#include "shop_screens/QWPay_UIWin_paiementVerify.h"

#include "shop/QWPay_Manager.h"

FIELDS(QWPay_UIWin_paiementVerify, gauge, txtChrono, btnAnnuler)

void QWPay_UIWin_paiementVerify::OpenWin() {
  if (!open(QData_Enum::AnalyticEvent::ShopUssd_05_paiementVerify)) return;
  auto* pay = manager();
  pay->InitChronoPaiementVerification();
  pay->alradyShowWinPaiementVerify = true;
  whole = std::max(1.0f, pay->chrono_paiementVerification);
  onClick(btnAnnuler, [this] { OnClickAnnuler(); });
  onClick(btnClose, [this] {
    CloseWin();
    if (auto* one = manager()) one->leaveToItself();
    closeWindow();
  });
  onFrame();
}

void QWPay_UIWin_paiementVerify::onFrame() {
  auto* pay = manager();
  if (!pay) return;
  float left = std::max(0.0f, pay->chrono_paiementVerification);
  setText(txtChrono, std::to_string(static_cast<int>(left)) + " s");
  if (gauge) gauge->value(1 - std::min(1.0f, left / whole));
  if (btnAnnuler) btnAnnuler->interactable = left <= 0;
}

void QWPay_UIWin_paiementVerify::OnClickAnnuler() {
  CloseWin();
  if (auto* pay = manager()) pay->OpenWinPaiementPending();
}
