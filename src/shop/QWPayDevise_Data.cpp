#include "shop/QWPayDevise_Data.h"

FIELDS(QWPayDevise_Data, name, currrency, symbol, thousand_separator, decimal_mark, form, hundredths, changeRateManuel,
       codeCountryRequeteQW)
