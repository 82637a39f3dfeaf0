#include "shop/QPayment_TransactionData.h"

FIELDS(QPayment_TransactionData, PaymentHashID, TransactionUID, PackTag, ProductStoreTag, StoreCountryISO,
       CreationTimestamp, IsUserCancelled, PaymentSource)
