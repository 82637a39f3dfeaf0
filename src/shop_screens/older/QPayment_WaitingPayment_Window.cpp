#include "shop_screens/older/QPayment_WaitingPayment_Window.h"

#include "engine/Clock.h"
#include "shell/QCore_UIManager.h"
#include "shop/older/QPaymentManager.h"

FIELDS(QPayment_WaitingPayment_Window, btn_cancel, showCancelDelay)

bool QPayment_WaitingPayment_Window::OpenWindow(const Args&) {
  show(btn_cancel, false);
  onClick(btn_cancel, [] {
    QPaymentManager::CancelCurrentPayment();
    QCore_UIManager::CloseWindow<QPayment_WaitingPayment_Window>();
  });
  return true;
}

void QPayment_WaitingPayment_Window::onFrame() {
  if (showCancelDelay > 0 && (showCancelDelay -= theClock().delta()) <= 0) show(btn_cancel, true);
}
