// A market of the shop: one currency, and the ways of paying there.
#pragma once

#include "core/records/QData_PaySystem.h"
#include "engine/task/Task.h"

struct QData_Country;

struct QData_GroupeTarifaire {
  DESCRIBED(QData_GroupeTarifaire)
  std::string tag, store_title, devise;
  bool is_default = false;
  List<Ptr<QData_PaySystem>> paysystems;
  Ptr<QData_Style> style = make<QData_Style>();
  std::string hud_name;  // printed after prices
  bool can_convert = false;
  float exchange_rate = -1;  // to the player's own currency; 0 or less: none
  std::string exchange_currency;

  // "1500 XAF", with a point in any language.
  std::string GetPriceToShow(float value) const;
  void ResetExchangeRate() { exchange_rate = -1; }
  // Asks what its money is worth in that country. Without an answer the last rate stays.
  Task<> TryFetchExchangeRate(Ptr<QData_Country> country);
};

// A country as the player can choose it: it decides the markets.
struct QData_Country {
  DESCRIBED(QData_Country)
  std::string iso, name, flag, phonecode, currency, hud_name;

  // "+237", and a number of that country as the whole world dials it, however it was typed.
  std::string GetFormattedPhoneCode() const { return phonecode.empty() ? "" : "+" + phonecode; }
  std::string GetFullPhoneNumber(std::string number) const;

  static bool ValidCountry(const Ptr<QData_Country>& country) { return country && !country->iso.empty(); }
};
