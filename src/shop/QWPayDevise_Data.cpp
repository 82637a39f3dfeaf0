#include "shop/QWPayDevise_Data.h"

FIELDS(QWPayDevise_Data, name, currrency, symbol, changeRateManuel, codeCountryRequeteQW)
