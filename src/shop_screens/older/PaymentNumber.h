// The number that pays, in the first version of the gateway's payments: a page of one window, and a window of its own.
#pragma once

#include "core/records/PaymentData.h"
#include "engine/ui/Parts.h"
#include "engine/ui/TextField.h"

class UI_StoreItem;

class PaymentNumber final : public Component {
 public:
  DESCRIBED(PaymentNumber, Component)
  using Payment = Ptr<Zorarivoroz_PaiementManager::PaymentData>;

  Ref<UI_StoreItem> pack;
  Ref<Image> PaySystemImage;
  Picture vtl, orange;  // The operators' signs.
  Ref<TextField> PhoneField, EmailField;
  Ref<Label> ErrorMsg;
  Ref<Button> PayBtn;

  // False when there is nothing to pay for. `pay` comes once he has given a number that his operator knows.
  bool SetData(const Payment& payment, Action pay);
  // Whether an operator of Cameroon knows such numbers, by the tag of his way to pay.
  static bool IsNumberOf(const std::string& paysystem_tag, const std::string& number);
};
