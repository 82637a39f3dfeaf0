#include "studio/Invoices.h"

#include <ctime>

#include "engine/file/Cipher.h"
#include "studio/Players.h"
#include "studio/Shop.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;

namespace {

AT_START =
    Database::table(
        "create table if not exists invoices (code text primary key, user text, market text, pack text, name text,"
        " price real, currency text, state text default 'open', phone text, operator text, dial text, question text,"
        " asked integer, game text default '')") &&
    Database::table("create index if not exists invoicesOf on invoices (user)") &&
    Database::table("create index if not exists invoicesInGameOf on invoices (game)") &&
    Database::table("create index if not exists invoicesAsked on invoices (state, asked)") &&
    Database::table(
        "create table if not exists receipts (orderId text primary key, user text, proven integer, pack text, currency"
        " text, token text)") &&
    // What the operators know beforehand. Numbers that aren't here have enough money.
    Database::table("create table if not exists purses (phone text primary key, money real)");

[[noreturn]] void makesNoSense(const char* why) { throw Refused{422, {{"message", why}}}; }

json invoiceOf(Studio& studio, const json& question) {
  json user = Players::asking(studio, question);
  Invoices::closeOld(studio);
  json invoice = studio.data().row("select * from invoices where code = ? and ? in (user, game)",
                                   {textIn(question, "facture_code"), user["uuid"]});
  if (invoice.is_null()) throw Refused{404, {{"message", "no such invoice"}}};
  return invoice;
}

void setState(Studio& studio, const json& invoice, const char* state) {
  studio.data().rows("update invoices set state = ? where code = ?", {state, invoice["code"]});
}

// The price is the one of the shop that the player saw, never one that the game tells.
void writeInvoice(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), user = Players::asking(studio, question);
  json shop = Shop::edition(studio, textIn(question, "market_tag")), items = question.value("items", json());
  if (shop.is_null()) makesNoSense("no such shop");
  if (shop["currency"]["currency"] != textIn(question, "currency")) makesNoSense("another currency");
  if (!items.is_array() || items.size() != 1 || !items[0].is_object() || items[0].value("quantity", json()) != 1)
    makesNoSense("one pack at a time");
  json pack = Shop::withTag(shop["packs"], textIn(items[0], "pack_tag"));
  if (pack.is_null()) makesNoSense("no such pack");
  studio.limit(request, "invoices");
  std::string code = newId();
  studio.data().rows(
      "insert into invoices (code, user, market, pack, name, price, currency, game) values (?, ?, ?, ?, ?, ?, ?, ?)",
      {code, user["uuid"], textIn(question, "market_tag"), pack["tag"], pack["name"], pack["price"],
       shop["currency"]["currency"], textIn(question, "game")});
  answer(reply, {{"facture_code", code}});
}

// Whom the player dials: the operator himself, or the one whom an aggregator carries.
json operatorIn(const json& means, const json& question) {
  json system = Shop::withTag(means, textIn(question, "paysystem"));
  if (system.is_null()) makesNoSense("no such way to pay");
  if (!system["isAggregateur"]) return system;
  json& carried = system["tagsMoyenPaimentsContenus"];
  std::string tag = textIn(question, "operator");
  if (std::find(carried.begin(), carried.end(), tag) == carried.end()) makesNoSense("nobody's operator");
  return Shop::withTag(means, tag);
}

// From now on the operator asks the player. He is asked once, however often this comes.
void launch(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), invoice = invoiceOf(studio, question);
  std::string state = invoice["state"], phone = Invoices::phoneIn(question);
  if (state == "asked" || state == "paid") return answer(reply, json::object());
  if (state == "poor") throw Refused{417, {{"message", "too little money"}}};
  if (state != "open") throw Refused{409, {{"message", "this invoice is closed"}}};
  json who = operatorIn(Shop::edition(studio, invoice["market"])["paysystems"], question);
  if (textIn(who, "codeDialUssd").empty()) makesNoSense("nobody to dial");
  if (phone.empty()) makesNoSense("no number");
  json purse = studio.data().row("select money from purses where phone = ?", {phone});
  if (!purse.is_null() && purse["money"] < invoice["price"]) {
    setState(studio, invoice, "poor");
    return answer(reply, {{"message", "too little money"}}, 417);
  }
  studio.data().rows(
      "update invoices set state = 'asked', phone = ?, operator = ?, dial = ?, question = ?, asked = ? where code = ?",
      {phone, who["name"], who["codeDialUssd"], newId(), std::time(nullptr), invoice["code"]});
  answer(reply, json::object());
}

const char* wordFor(const std::string& state) {
  return state == "paid" ? "paid" : state == "asked" ? "pending" : state == "refused" ? "refused" : "failed";
}

// Whoever hears that an invoice has ended forgets it, so one that was never launched ends here for good.
void verify(Studio& studio, const Request& request, Response& reply) {
  json invoice = invoiceOf(studio, questionIn(request));
  if (invoice["state"] == "poor") throw Refused{417, {{"message", "too little money"}}};
  if (invoice["state"] == "open") setState(studio, invoice, "failed");
  answer(reply, {{"facture_code", invoice["code"]}, {"status", wordFor(invoice["state"])}});
}

// Withdraws the operator's question, then tells how it stands: it may have been paid a moment ago.
void cancel(Studio& studio, const Request& request, Response& reply) {
  json invoice = invoiceOf(studio, questionIn(request));
  bool ends = invoice["state"] == "open" || invoice["state"] == "asked";
  if (ends) setState(studio, invoice, "cancelled");
  answer(reply, {{"facture_code", invoice["code"]}, {"status", ends ? "failed" : wordFor(invoice["state"])}});
}

// What a phone's store says it sold. For the books: it comes twice or never, and brings nobody anything.
void noteReceipt(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), user = question.value("user", json::object()),
       item = question.value("item", json::object());
  std::string order = textIn(question, "orderId");
  if (order.empty()) makesNoSense("no order");
  studio.limit(request, "receipts");
  json token = studio.data().row("select user from tokens where hash = ? and user = ?",
                                 {Cipher::sha256(textIn(user, "authToken")), textIn(user, "uuid")});
  studio.data().rows(
      "insert or ignore into receipts (orderId, user, proven, pack, currency, token) values (?, ?, ?, ?, ?, ?)",
      {order, textIn(user, "uuid"), !token.is_null(), textIn(item, "tag"), textIn(question, "currency"),
       textIn(question, "purchaseToken", 4096)});
  answer(reply, json::object());
}

AT_START = Studio::add([](Studio& studio) {
  const std::string payments = "/payment-gateway/public";
  using Route = void (*)(Studio&, const Request&, Response&);
  for (auto [path, route] : {std::pair<const char*, Route>("/v3/payments/initiate", writeInvoice),
                             {"/v3/payments/processing", launch},
                             {"/v3/payments/verify", verify},
                             {"/v3/payments/cancel", cancel},
                             {"/v2/transactions", noteReceipt}})
    studio.on("POST", payments + path,
              [&studio, route = route](const Request& request, Response& reply) { route(studio, request, reply); });
});

}  // namespace

std::string Invoices::phoneIn(const json& question) {
  std::string phone = textIn(question, "phone");
  std::erase_if(phone, [](unsigned char c) { return !std::isdigit(c); });
  return phone;
}

void Invoices::closeOld(Studio& studio) {
  // Nor does one wait for a clock that was set back.
  std::time_t now = std::time(nullptr);
  studio.data().rows("update invoices set state = 'failed' where state = 'asked' and asked not between ? and ?",
                     {now - 600, now + 600});
}

void Invoices::follow(Studio& studio, const json& question, const std::string& player) {
  // As long as he hasn't heard that he has an account, he is a guest to the game.
  json guest = studio.data().row(
      "select uuid from users join tokens on user = uuid where uuid = ? and hash = ? and (email is null or welcomed ="
      " 0)",
      {textIn(question, "uuidQWUser"), Cipher::sha256(textIn(question, "authTokenQW"))});
  if (!guest.is_null()) studio.data().rows("update invoices set user = ? where user = ?", {player, guest["uuid"]});
}
