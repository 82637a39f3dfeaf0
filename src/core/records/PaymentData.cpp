#include "core/records/PaymentData.h"

namespace Zorarivoroz_PaiementManager {

FIELDS(PaymentData, transaction_id, creation_timestamp, transaction_step, failure_step, packs, paysystem_tag,
       (paysystem, notSaved), subpaysystem_tag, (subpaysystem, notSaved), phone_number, email, country, account_number,
       status, dateArchivage, archiveSync)

void PaymentData::SetPaySystem(const Ptr<QData_PaySystem>& system) {
  paysystem = system;
  paysystem_tag = system ? system->tag : "";
}

void PaymentData::SetSubPaySystem(const Ptr<QData_SubPaySystem>& system) {
  subpaysystem = system;
  subpaysystem_tag = system ? system->tag : "";
}

std::string PaymentData::GetPaysystemURL() const {
  return subpaysystem ? subpaysystem->iconUrl : paysystem ? paysystem->iconUrl : "";
}

void PaymentData::AddPack(const Ptr<PackPaiementV2>& pack) {
  if (pack) packs.add(pack);
}

float PaymentData::GetTotalPrice() const {
  float total = 0;
  for (auto& pack : packs)
    if (pack && pack->prices != nullptr)
      for (auto& price : pack->prices) total += price->valeur;
  return total;
}

}  // namespace Zorarivoroz_PaiementManager
