// One payment through the studio's gateway.
#pragma once

#include "core/records/PackPaiement.h"
#include "core/records/QData_GroupeTarifaire.h"
#include "engine/type/Enum.h"
#include "platform/Billing.h"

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
  Ptr<StoreProduct> product;  // at the phone's store; like the next two in memory only
  Ptr<QData_PaySystem> paysystem;
  Ptr<QData_SubPaySystem> subpaysystem;
  std::string phone_number, email;
  Ptr<QData_Country> country = make<QData_Country>();
  std::string account_number;
  TransactionStatus status = TransactionStatus::None;
  std::int64_t dateArchivage = -1;
  bool archiveSync = false;  // granted without proof, and the servers know

  // Both keep the tag as well, which is all that a save holds. None clears it.
  void SetPaySystem(const Ptr<QData_PaySystem>& system);
  void SetSubPaySystem(const Ptr<QData_SubPaySystem>& system);
  // After a load: finds them again by their tags, in the market of the first pack.
  void TryFillPaysystemIfNotExist();
  std::string GetPaysystemURL() const;  // of the logo

  void AddPack(const Ptr<PackPaiementV2>& pack);
  void RemovePack(const Ptr<PackPaiementV2>& pack) { packs.remove(pack); }
  void ClearPacks() { packs = {}; }
  float GetTotalPrice() const;
};

}  // namespace Zorarivoroz_PaiementManager
