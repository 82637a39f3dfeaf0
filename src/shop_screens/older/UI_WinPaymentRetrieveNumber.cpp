#include "shop_screens/older/UI_WinPaymentRetrieveNumber.h"

#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/PaymentNumber.h"
#include "shop_screens/older/UI_WinPaymentWaiting.h"

FIELDS(UI_WinPaymentRetrieveNumber, form, CloseBtn)

bool UI_WinPaymentRetrieveNumber::OpenWindow(const Args& parameters) {
  auto payment = arg<PaymentNumber::Payment>(parameters, 0);
  auto close = [] { QCore_UIManager::CloseWindow<UI_WinPaymentRetrieveNumber>(); };
  onClick(CloseBtn, close);
  return form->SetData(payment, [payment, close] {
    close();
    GatewayScreens::open<UI_WinPaymentWaiting>(payment);
    UI_WinPaymentWaiting::RequestPayment(payment);
  });
}
