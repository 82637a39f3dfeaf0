// A currency, and how the shop writes its prices.
#pragma once

#include "engine/type/Record.h"

struct QWPayDevise_Data {
  DESCRIBED(QWPayDevise_Data)
  std::string name, currrency, symbol;  // its code: "XAF"
  char thousand_separator = ' ', decimal_mark = '.';
  std::string form;         // of the phone's store: "€{0}"; without one the sign comes last
  bool hundredths = false;  // written even where there are none: "5.00"
  bool changeRateManuel = false;
  std::string codeCountryRequeteQW;  // the country that it was asked for

  bool VerifyDevise() const { return !currrency.empty() && !symbol.empty(); }
};
