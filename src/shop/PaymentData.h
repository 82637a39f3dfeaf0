// One payment through the studio's gateway.
#pragma once

#include "engine/type/Enum.h"
#include "shop/PackPaiement.h"
#include "shop_screens/QData_GroupeTarifaire.h"

namespace Zorarivoroz_PaiementManager {

ENUM(TransactionStep, None, Init, Pay, Check)
ENUM(TransactionStatus, None, NotEnough, NoCheck, Pending, Refused, Paid, Failed, Archived)

struct PaymentData {
  DESCRIBED(PaymentData)
  std::string transaction_id;
  std::int64_t creation_timestamp = -1;
  TransactionStep transaction_step = TransactionStep::None, failure_step = TransactionStep::None;
  List<Ptr<PackPaiementV2>> packs;
  std::string paysystem_tag, subpaysystem_tag;
  Ptr<QData_PaySystem> paysystem;  // these two: in memory only
  Ptr<QData_SubPaySystem> subpaysystem;
  std::string phone_number, email;
  Ptr<QData_Country> country = make<QData_Country>();
  std::string account_number;
  TransactionStatus status = TransactionStatus::None;
  std::int64_t dateArchivage = -1;
  bool archiveSync = false;  // granted without proof, and the servers know
};

}  // namespace Zorarivoroz_PaiementManager
