// A purchase through the phone's own store, from its start to its end.
#pragma once

#include "engine/type/Record.h"

struct QPayment_TransactionData {
  DESCRIBED(QPayment_TransactionData)
  std::string PaymentHashID;  // of pack, way of paying and currency: the same purchase has the same
  std::string TransactionUID, PackTag, ProductStoreTag, StoreCountryISO;
  std::int64_t CreationTimestamp = 0;
  bool IsUserCancelled = false;
  int PaymentSource = -1;  // QData_Enum::RewardSource
};
