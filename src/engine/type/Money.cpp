#include "engine/type/Money.h"

#include "engine/Text.h"

std::string moneyText(std::int64_t units, int hundredths, const MoneyForm& form) {
  std::string text = std::to_string(units);
  for (int place = static_cast<int>(text.size()) - 3; place > (units < 0); place -= 3)
    text.insert(place, form.thousands);
  if (hundredths >= 0) text += form.mark + (hundredths < 10 ? "0" : "") + std::to_string(hundredths);
  return filled(form.text, text);
}
