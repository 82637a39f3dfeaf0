#include "shop/older/Zorarivoroz_DataPromotion.h"

FIELDS(Zorarivoroz_DataPromotion, id, name, validity_day, validity_month, validity_year, validity_hour, validity_min,
       condition, nbAchatMax, percent, idPack)
FIELDS(Zorarivoroz_PaiementRequest, transactionID, user_id, service_tag, packs, price, paysystem_tag, currency)
