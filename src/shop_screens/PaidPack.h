// Around goods that were paid for: says so, and shows below them what it was, and for how much.
#pragma once

#include "engine/ui/Parts.h"

class PayPack;
struct QWPayTransaction_Data;

class PaidPack final : public Component {
 public:
  DESCRIBED(PaidPack, Component)
  Ref<PayPack> pack;  // Where nothing was paid it isn't there.
  Ref<Label> title;   // of the window around it

  void onStart() override;
  void onFrame() override;

 private:
  void tell(bool opens);

  std::vector<Ptr<QWPayTransaction_Data>> bought;
};
