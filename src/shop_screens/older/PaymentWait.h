// A window in which the player waits for a payment of the older gateway. Whatever he closes, the gateway is asked on
// until it names the end: each payment is followed by one task of its own.
#pragma once

#include "core/records/PaymentData.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class PaymentWait : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(PaymentWait, Component)
  using Payment = Ptr<Zorarivoroz_PaiementManager::PaymentData>;

  bool CloseWindow(const Args&) override { return true; }

 protected:
  // The window of this payment, if it is open.
  static Ref<PaymentWait> of(const Payment& payment);
  static Task<> follow(Payment payment);
  void waitFor(const Payment& payment);
  // Nothing new for so long that he is asked how far he got.
  virtual bool hasWaited() const = 0;

  // Seconds to go, on buttons that can be touched when the time is over. True when that is now.
  static bool countDown(float& left, std::initializer_list<Ref<Button>> buttons, const char* waiting,
                        const char* ready);

  Payment transaction;
  bool asksAgain = false;  // The next question also asks the player for the money once more.

 private:
  inline static Ref<PaymentWait> Instance;
};
