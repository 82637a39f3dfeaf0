#include "shop_screens/older/PaymentWait.h"

#include <set>

#include "core/Features.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/UI_WinPaymentPending.h"

FIELDS(PaymentWait)

using namespace Zorarivoroz_PaiementManager;

namespace {

std::set<const PaymentData*> followed;
AT_START = Features::reset([] { followed.clear(); });

}  // namespace

bool PaymentWait::countDown(float& left, std::initializer_list<Ref<Button>> buttons, const char* waiting,
                            const char* ready) {
  if (left <= 0) return false;
  left = std::max(0.f, left - theClock().delta());
  std::string text =
      left > 0 ? filled("{0} ({1})", vocab(waiting), toInt(roundEven(left)) + 1) : std::string(vocab(ready));
  for (auto& button : buttons) {
    button->interactable = left <= 0;
    setText(button, text);
  }
  return left <= 0;
}

void PaymentWait::waitFor(const Payment& payment) {
  Instance = this;
  transaction = payment;
}

Ref<PaymentWait> PaymentWait::of(const Payment& payment) {
  return Instance && Instance->transaction == payment ? Instance : nullptr;
}

Task<> PaymentWait::follow(Payment payment) {
  if (!followed.insert(payment.get()).second) co_return;
  struct End {
    const PaymentData* payment;
    ~End() { followed.erase(payment); }
  } end{payment.get()};
  while (true) {
    auto window = of(payment);
    auto asking = HandlePendingPayment(payment, window && std::exchange(window->asksAgain, false));
    auto status = co_await asking;
    window = of(payment);
    if (status == TransactionStatus::Pending && !(window && window->hasWaited())) {
      if (!IsOpen(payment)) co_return;  // Somebody else plays now.
      co_await seconds(1);
      continue;
    }
    bool paid = status == TransactionStatus::Paid, given = paid && HandleNotPendingPayment(payment);
    if (given) GatewayScreens::tell(QData_Enum::AnalyticEvent::Shop_PurchaseMade);
    // Who has left hears of his goods alone; the map asks him about all else.
    if (!window && !(given && UI_WinPaymentPending::leave(payment))) co_return;
    if (window) QCore_UIManager::CloseWindow(ScreenType(window->type()));
    if (given)
      GatewayScreens::congratulate(payment);
    else if (status == TransactionStatus::NotEnough)
      GatewayScreens::sayNotEnough(payment);
    else if (!paid)
      GatewayScreens::open<UI_WinPaymentPending>(payment);
    co_return;
  }
}
