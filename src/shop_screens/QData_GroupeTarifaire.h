// A market of the shop: one currency, and the ways of paying there.
#pragma once

#include "shop_screens/QData_PaySystem.h"

struct QData_GroupeTarifaire {
  DESCRIBED(QData_GroupeTarifaire)
  std::string tag, store_title, devise;
  bool is_default = false;
  List<Ptr<QData_PaySystem>> paysystems;
  Ptr<QData_Style> style = make<QData_Style>();
  std::string hud_name;  // printed after prices
  bool can_convert = false;
  float exchange_rate = -1;  // to the player's own currency; -1: none
  std::string exchange_currency;
};

// A country as the player can choose it: it decides the markets.
struct QData_Country {
  DESCRIBED(QData_Country)
  std::string iso, name, flag, phonecode, currency, hud_name;

  static bool ValidCountry(const Ptr<QData_Country>& country) { return country && !country->iso.empty(); }
};
