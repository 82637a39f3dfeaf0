#include "shop/PaymentData.h"

namespace Zorarivoroz_PaiementManager {

FIELDS(PaymentData, transaction_id, creation_timestamp, transaction_step, failure_step, packs, paysystem_tag,
       (paysystem, notSaved), subpaysystem_tag, (subpaysystem, notSaved), phone_number, email, country, account_number,
       status, dateArchivage, archiveSync)

}  // namespace Zorarivoroz_PaiementManager
