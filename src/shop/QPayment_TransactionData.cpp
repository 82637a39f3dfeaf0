#include "shop/QPayment_TransactionData.h"

#include "core/records/QVectorN.h"
#include "shop/QWPayTransaction_Data.h"

FIELDS(QPayment_TransactionData, PaymentHashID, TransactionUID, PackTag, ProductStoreTag, StoreCountryISO,
       CreationTimestamp, IsUserCancelled, PaymentSource, goods, (transaction, optional))
