#include "shop_screens/UI_WinSelectCountry.h"

FIELDS(UI_WinSelectCountry)

void UI_WinSelectCountry::LoadCountries(List<Ptr<QData_Country>>) {}
