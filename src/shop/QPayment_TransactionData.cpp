#include "shop/QPayment_TransactionData.h"

#include "shop/QWPayTransaction_Data.h"

FIELDS(QPayment_TransactionData, PaymentHashID, TransactionUID, PackTag, ProductStoreTag, StoreCountryISO,
       CreationTimestamp, IsUserCancelled, PaymentSource, transaction)
