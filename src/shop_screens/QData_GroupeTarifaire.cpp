#include "shop_screens/QData_GroupeTarifaire.h"

FIELDS(QData_GroupeTarifaire, tag, store_title, devise, is_default, paysystems, style, hud_name, can_convert,
       exchange_rate, exchange_currency)
FIELDS(QData_Country, iso, name, flag, phonecode, currency, hud_name)
