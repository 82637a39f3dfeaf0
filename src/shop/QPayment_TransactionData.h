// One order: of the phone's store, of an operator, or a gift of the studio. See Orders.h.
#pragma once

#include "engine/type/Record.h"

struct QVectorN;
struct QWPayTransaction_Data;

struct QPayment_TransactionData {
  DESCRIBED(QPayment_TransactionData)
  std::string PaymentHashID;   // of pack, way of paying and currency: the same purchase has the same
  std::string TransactionUID;  // the number of who takes the money; nobody else has it
  std::string PackTag;
  std::string ProductStoreTag;  // of what the phone's store sells, until it has heard that the goods arrived
  std::string StoreCountryISO;
  std::int64_t CreationTimestamp = 0;
  bool IsUserCancelled = false;            // The player wants it no more; it may be paid all the same.
  int PaymentSource = -1;                  // QData_Enum::RewardSource
  List<Ptr<QVectorN>> goods;               // what it brought; older notes don't know
  Ptr<QWPayTransaction_Data> transaction;  // what is being paid, until it is
};
