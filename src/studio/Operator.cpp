// The operator of the player's phone number, who asks whether to pay and moves the money. He keeps a book of his own,
// by invoice. The phone's dialler talks to him; he alone makes an invoice paid.
#include "engine/type/Money.h"
#include "studio/Invoices.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;

namespace {

AT_START = Database::table(
    "create table if not exists operator_book (invoice text primary key, phone text, price real, currency text)");

std::string amountText(const json& invoice) {
  return moneyText(invoice["price"].get<std::int64_t>(), -1, {"{0}\u00A0F\u00A0CFA", "\u00A0", ""});
}

void askPlayer(Studio& studio, const Request& request, Response& reply) {
  mustSitHere(request);  // Who answers here pays with nothing.
  json question = questionIn(request);
  std::string dialled = textIn(question, "code"), phone = Invoices::phoneIn(question);
  Invoices::closeOld(studio);
  json newest = studio.data().row(
      "select * from invoices where state = 'asked' and dial = ? and phone = ? order by asked desc, rowid desc limit 1",
      {dialled, phone});
  if (newest.is_null()) throw Refused{404, {{"operator", dialled}}};
  answer(reply, {{"question", newest["question"]},
                 {"operator", newest["operator"]},
                 {"pack", newest["name"]},
                 {"phone", newest["phone"]},
                 {"price", amountText(newest)}});
}

void hearPlayer(Studio& studio, const Request& request, Response& reply) {
  mustSitHere(request);
  json question = questionIn(request);
  std::string said = textIn(question, "answer");
  if (said != "confirm" && said != "refuse" && said != "poor") throw Refused{422, {{"message", "no answer"}}};
  Invoices::closeOld(studio);
  auto& data = studio.data();
  json invoice =
      data.row("select * from invoices where state = 'asked' and question = ?", {textIn(question, "question")});
  if (invoice.is_null()) return answer(reply, {{"heard", false}});
  if (said == "confirm")
    data.rows("insert into operator_book (invoice, phone, price, currency) values (?, ?, ?, ?)",
              {invoice["code"], invoice["phone"], invoice["price"], invoice["currency"]});
  data.rows("update invoices set state = ? where code = ?", {said == "confirm"  ? "paid"
                                                             : said == "refuse" ? "refused"
                                                                                : "poor",
                                                             invoice["code"]});
  answer(reply, {{"heard", true}});
}

AT_START = Studio::add([](Studio& studio) {
  studio.on("POST", "/operator/question",
            [&](const Request& request, Response& reply) { askPlayer(studio, request, reply); });
  studio.on("POST", "/operator/answer",
            [&](const Request& request, Response& reply) { hearPlayer(studio, request, reply); });
});

}  // namespace
