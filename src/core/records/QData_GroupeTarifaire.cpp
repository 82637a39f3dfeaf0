#include "core/records/QData_GroupeTarifaire.h"

#include <charconv>

#include "engine/Numbers.h"
#include "engine/file/Settings.h"
#include "engine/type/Letters.h"
#include "engine/web/WebRequest.h"

FIELDS(QData_GroupeTarifaire, tag, store_title, devise, is_default, paysystems, style, hud_name, can_convert,
       exchange_rate, exchange_currency)
FIELDS(QData_Country, iso, name, flag, phonecode, currency, hud_name)

namespace {

// The number that the whole text is; none below or at 0.
std::optional<float> rateIn(const std::string& reply) {
  std::string text = trimmed(reply);
  float rate = 0;
  auto end = std::from_chars(text.data(), text.data() + text.size(), rate);
  bool usable = end.ec == std::errc() && end.ptr == text.data() + text.size() && std::isfinite(rate) && rate > 0;
  return usable ? std::optional(rate) : std::nullopt;
}

}  // namespace

std::string QData_GroupeTarifaire::GetPriceToShow(float value) const {
  if (exchange_rate <= 0) return textOf(value) + " " + hud_name;
  double converted = exchange_rate * value;
  return textOf(static_cast<float>(roundEven(converted * 100) / 100)) + " " + exchange_currency;
}

Task<> QData_GroupeTarifaire::TryFetchExchangeRate(Ptr<QData_Country> country) {
  std::string service = Settings::text("exchange.address");
  if (!can_convert || !country || service.empty()) co_return;
  auto request = make<WebRequest>(
      "GET", service + "/exchange?from=" + urlEncoded(devise) + "&to=" + urlEncoded(country->currency) + "&q=1.0");
  request->headers = {{"X-RapidAPI-Host", Settings::text("exchange.host")},
                      {"X-RapidAPI-Key", Settings::text("exchange.key")}};
  request->timeOut = 10;
  bool answered = co_await request->send();
  if (!answered) co_return;
  auto rate = rateIn(request->reply);
  exchange_rate = rate.value_or(-1);
  if (rate) exchange_currency = country->hud_name;
}

std::string QData_Country::GetFullPhoneNumber(std::string number) const {
  if (number.starts_with('+')) number.erase(0, 1);
  if (number.starts_with(phonecode)) number.erase(0, phonecode.size());
  std::erase(number, ' ');
  return GetFormattedPhoneCode() + number;
}
