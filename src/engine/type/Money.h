// Money, as all write it: the game, the phone's store, operators.
#pragma once

#include "engine/Standard.h"

struct MoneyForm {
  std::string text;             // where the sign stands: "€{0}", "{0} F CFA"
  std::string thousands, mark;  // between thousands, and before the hundredths
};

// "€1,250.00". Hundredths below 0 aren't written.
std::string moneyText(std::int64_t units, int hundredths, const MoneyForm& form);
