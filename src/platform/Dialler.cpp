#include "platform/Dialler.h"

#include <nlohmann/json.hpp>

#include "engine/file/Settings.h"
#include "engine/type/ForeignJson.h"
#include "engine/web/WebRequest.h"
#include "platform/PhoneSheet.h"

using nlohmann::json;

namespace {

constexpr const char* replies[] = {"confirm", "refuse", "poor"};  // in the order of the sheet's choices

// "tel:*144*82%23" is the code "*144*82#"; anything else is none.
std::string codeIn(const std::string& address) {
  if (!address.starts_with("tel:")) return "";
  std::string code = address.substr(4);
  for (std::size_t at; (at = code.find("%23")) != code.npos;) code.replace(at, 3, "#");
  return code.find_first_not_of("0123456789*#") == code.npos ? code : "";
}

// The operator's word, or an empty object when he can't be reached.
Task<json> askOperator(std::string what, json question) {
  auto request = make<WebRequest>("POST", Settings::text("servers.operator") + what);
  request->body = question.dump();
  request->timeOut = 10;
  bool heard = co_await request->send();
  json said = heard || request->status == 404 ? foreignJson(request->reply) : json();
  co_return said.is_object() ? said : json::object();
}

}  // namespace

Task<bool> Dialler::dial(std::string address, std::string number) {
  std::string code = codeIn(address);
  if (code.empty()) co_return false;
  json question = {{"code", code}, {"phone", number}};
  json asked = co_await askOperator("/question", question);
  PhoneSheet sheet{
      .title = asked.value("operator", code), .message = "PhoneSheet_offline", .choices = {"PhoneSheet_ok"}};
  if (!asked.empty()) sheet.message = "PhoneSheet_nothing";
  if (asked.contains("question")) {
    sheet.message = "PhoneSheet_secret";
    sheet.details = {asked.value("pack", ""), asked.value("phone", "")};
    sheet.price = asked.value("price", "");
    sheet.choices = {"PhoneSheet_confirm", "PhoneSheet_refuse", "PhoneSheet_poor"};
    auto shown = PhoneSheet::ask(sheet);
    int choice = co_await shown;
    if (choice == PhoneSheet::left) co_return true;
    question = {{"question", asked["question"]}, {"answer", replies[choice]}};
    json end = co_await askOperator("/answer", question);
    if (end.value("heard", false)) co_return true;
    // Nothing is paid, or nobody knows: he is told, and may dial again.
    sheet = {.title = sheet.title,
             .message = end.empty() ? "PhoneSheet_offline" : "PhoneSheet_tooLate",
             .choices = {"PhoneSheet_ok"}};
  }
  auto told = PhoneSheet::ask(sheet);
  co_await told;
  co_return true;
}
