#include "shop/QWPayTransaction_Data.h"

FIELDS(QWPayTransaction_Data, idQW, facture_code, status, reference, tagPack, ussVerifyENCours, tagMoyenPaiement,
       phoneCountrycode, phonePaiement, emailPaiement, textLogDebug)
