// Below goods that were paid for: what it was, and for how much. Where nothing was paid it isn't there.
#pragma once

#include "engine/ui/Parts.h"

class PayPack;

class PaidPack final : public Component {
 public:
  DESCRIBED(PaidPack, Component)
  Ref<PayPack> pack;
  Ref<Label> title;  // of the window around it

  void onStart() override;
};
