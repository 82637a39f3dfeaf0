// A currency, and how the shop writes its prices.
#pragma once

#include "engine/type/Record.h"

struct QWPayDevise_Data {
  DESCRIBED(QWPayDevise_Data)
  std::string name, currrency, symbol;  // its code: "XAF"
  char thousand_separator = ' ', decimal_mark = '.';
  bool changeRateManuel = false;
  std::string codeCountryRequeteQW;  // the country that it was asked for

  bool VerifyDevise() const { return !currrency.empty() && !symbol.empty(); }
};
